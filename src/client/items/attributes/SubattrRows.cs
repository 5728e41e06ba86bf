/*
 * Lets the player edit the numbers of a rune filter, either one lowest value or a lower and an
 * upper bound. Buttons and text inputs both end in change, which lets a small method of the row
 * write into the record, then redraws the numbers and dispatches SET_SUBATTR. The record in data
 * is itself altered, so whoever holds it sees the new bounds without a copy back. Numbers are
 * visible only while the row is selected.
 */
using System.Globalization;
using runtime.rune;

/// <summary>
/// A value that a filter asks of runes. Its bounds are typed or stepped while the row is chosen; they are written into the
/// record that the window has given, which then hears of it.
/// </summary>
public abstract class SubattrRow : ChoiceItem
{
    /// <summary>
    /// Typed text takes effect when the input ends, not with each key, and passes through numberIn
    /// first.
    /// </summary>
    protected void listen(TextInput input, Callback<int> onEnd)
    {
        input.kind = InputKind.integer;
        input.ended += text => change(() => onEnd(numberIn(text)));
    }

    /// <summary>
    /// The record is written before the event goes out, so listeners read the new value. The null
    /// check stands here for the small methods, which use their record without asking.
    /// </summary>
    protected void change(Callback apply)
    {
        if (data == null) return;
        apply();
        showValues();
        sys.dispatch(RuneFilterEvent.SET_SUBATTR);
    }

    protected abstract void showValues();

    /// <summary>
    /// Zero is shown as an empty field, as is every value of a row that is not selected.
    /// </summary>
    protected string write(int value) => selected && value != 0 ? value.ToString(CultureInfo.InvariantCulture) : "";

    /// <summary>
    /// Negative, empty, unreadable and overflowing input all become 0: "-7" and "99999999999" give
    /// the same as "".
    /// </summary>
    static int numberIn(string text) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? Math.Max(0, number) : 0;
}

/// <summary>A value between two bounds, and the place that it has among those that were chosen.</summary>
public sealed class SubattrRangeRenderer : SubattrRow
{
    [Part] Text indexLabel, nameLabel;
    [Part] TextInput value1Label, value2Label;
    [Part] Button add1Btn, remove1Btn, add2Btn, remove2Btn;
    [Part] Node block1Image, block2Image;

    RuneAttrRange? _attrRange => data as RuneAttrRange;

    protected override void onAwake()
    {
        (add1Btn.onClick, remove1Btn.onClick) = (() => change(onAdd1Value), () => change(onRemove1Value));
        (add2Btn.onClick, remove2Btn.onClick) = (() => change(onAdd2Value), () => change(onRemove2Value));
        listen(value1Label, onEnd1Edit);
        listen(value2Label, onEnd2Edit);
    }

    public override void refresh()
    {
        if (_attrRange is not { } range) return;
        // A number of 0 or less means that the range has no place among the chosen ones.
        indexLabel.text = range.number > 0 ? range.number.ToString(CultureInfo.InvariantCulture) : "";
        nameLabel.text = RuneHelper.getAttrName(range.min.type);
        showValues();
    }

    protected override void updateSelect(bool value)
    {
        base.updateSelect(value);
        block1Image.active = block2Image.active = !value;
        add1Btn.disabled = remove1Btn.disabled = add2Btn.disabled = remove2Btn.disabled = !value;
        // Needed at each change of selection, because write blanks the numbers of an unselected
        // row.
        showValues();
    }

    protected override void showValues() => (value1Label.text, value2Label.text) = (write(_attrRange?.min.value ?? 0), write(_attrRange?.max.value ?? 0));

    /// <summary>Amounts are large numbers.</summary>
    int getValueStep() => _attrRange!.max.type switch
    {
        commdef.RUNE_ATTR.RA_ATTACK_VALUE or commdef.RUNE_ATTR.RA_DEFENSE_VALUE => 25,
        commdef.RUNE_ATTR.RA_HP_VALUE => 250,
        _ => 5,
    };

    /// <summary>To the next step above or below, whatever was typed.</summary>
    int stepped(RuneAttr bound, int way) => Math.Max(0, (bound.value / getValueStep() + way) * getValueStep());

    /// <summary>
    /// Raising the lower bound pushes the upper one along if it would be passed: with a step of 5,
    /// a lower bound of 12 goes to 15, and an upper one of 13 follows to 15.
    /// </summary>
    void onAdd1Value()
    {
        var (min, max) = (_attrRange!.min, _attrRange.max);
        min.value = stepped(min, 1);
        max.value = Math.Max(max.value, min.value);
    }

    /// <summary>
    /// A lower bound that falls, or an upper one that rises, cannot cross the other, so neither
    /// method needs to look at it.
    /// </summary>
    void onRemove1Value() => _attrRange!.min.value = stepped(_attrRange.min, -1);
    void onAdd2Value() => _attrRange!.max.value = stepped(_attrRange.max, 1);

    /// <summary>
    /// The upper bound stops at the lower one: with both at 10 and a step of 5, it stays at 10.
    /// </summary>
    void onRemove2Value()
    {
        var (min, max) = (_attrRange!.min, _attrRange.max);
        max.value = Math.Max(min.value, stepped(max, -1));
    }

    void onEnd1Edit(int value) => _attrRange!.min.value = value;
    void onEnd2Edit(int value) => _attrRange!.max.value = value;
}

/// <summary>A value that must be at least so high.</summary>
public sealed class SubattrValueRenderer : SubattrRow
{
    const int step = 5;

    [Part] Text nameLabel;
    [Part] TextInput valueLabel;
    [Part] Button addBtn, removeBtn;
    [Part] Node blockImage;

    /// <summary>
    /// Null when data is empty or of another type; refresh then leaves the row as it was.
    /// </summary>
    RuneAttr? _attr => data as RuneAttr;

    protected override void onAwake()
    {
        (addBtn.onClick, removeBtn.onClick) = (() => change(onAddValue), () => change(onRemoveValue));
        listen(valueLabel, onEndEdit);
    }

    public override void refresh()
    {
        if (_attr is not { } attr) return;
        nameLabel.text = RuneHelper.getAttrName(attr.type);
        showValues();
    }

    protected override void updateSelect(bool value)
    {
        base.updateSelect(value);
        blockImage.active = !value;
        addBtn.node.active = removeBtn.node.active = value;
        showValues();
    }

    protected override void showValues() => valueLabel.text = write(_attr?.value ?? 0);

    /// <summary>
    /// The first tap on an empty value gives 1, the next ones 6 and 11.
    /// </summary>
    void onAddValue() => _attr!.value = _attr.value == 0 ? 1 : _attr.value + step;
    /// <summary>
    /// Stops at 1, so the button cannot empty the value; typing 0 or clearing the text does.
    /// </summary>
    void onRemoveValue() => _attr!.value = Math.Max(1, _attr.value - step);
    void onEndEdit(int value) => _attr!.value = value;
}
