/*
 * Stands for one kind of enemy in an order kept elsewhere: setOrder gives it the kind, setIndex
 * its place, and a click only reports the kind by an event.
 */
using System.Globalization;
using commdef;

/// <summary>One kind of enemy in the order of automatic play.</summary>
[Templated]
public sealed class AtkOrderBtn : Component
{
    [Part] Text namelabel, numLabel;
    [Part] Node? lineObj;

    public bool isFinal { get; private set; }
    public FOCUS_TARGET_TYPE order { get; private set; }

    protected override void onStart() => node.get<Button>()!.onClick = onClicked;

    public void setOrder(FOCUS_TARGET_TYPE order, bool isFinalStage)
    {
        (this.order, isFinal) = (order, isFinalStage);
        namelabel.text = DBC.getDefname(DEFNAMES.FOCUS_TARGET_TYPE_NAME, order);
        // A button that is used again must not keep its old place. setIndex(0) then writes 1, and
        // setIndex(-1) leaves it empty.
        numLabel.text = "";
    }

    /// <summary>-1 for one that is not in the order.</summary>
    public void setIndex(int number) => numLabel.text = number < 0 ? "" : (number + 1).ToString(CultureInfo.InvariantCulture);

    public bool visible
    {
        get => node.active;
        set
        {
            node.active = value;
            if (lineObj != null) lineObj.active = value;
        }
    }

    void onClicked() => sys.dispatch(BattleEvent.ORDER_CHANGE, order, isFinal);
}
