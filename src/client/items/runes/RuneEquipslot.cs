/*
 * Shows the rune worn in one place, or an empty place that can invite the player to fill it. The
 * owner sets slot, which selectEmpty sends along when an empty place is clicked.
 */
using commdef;
using runtime.rune;

/// <summary>One of the six places for runes on a monster.</summary>
public sealed class RuneEquipslot : ChoiceItem
{
    /// <summary>Set by the owner.</summary>
    public RUNE_SLOT slot;

    [Part] RuneSymbol symbol;
    [Part] Text levelLabel;
    [Part] Image bgLight, starBar;
    [Part] Box plusObj;

    Rune? _data;

    protected override void onAwake() => plusObj.active = false;

    public override void refresh()
    {
        _data = data as Rune;
        bool any = _data != null;
        levelLabel.node.active = bgLight.node.active = starBar.node.active = any;
        symbol.setRune(_data);
        GearCell.showTrial(button, _data);
        if (_data == null) return;
        levelLabel.text = RuneCell.levelOf(_data);
        starBar.sprite = Config.sprite.stars[_data.star];
    }

    /// <summary>Invites the player to fill it.</summary>
    public void setHasPlus(bool value)
    {
        plusObj.active = value;
        if (button == null) return;
        // Hangs on the click of a disabled button, so the invitation answers even while the button
        // is disabled.
        button.onDisableClick = value ? selectEmpty : null;
        // Reads _data, so refresh has to run first when the rune changes.
        if (!value && _data == null) button.disabled = true;
    }

    void selectEmpty() => sys.dispatch(RuneEvent.SELECT_EMPTY_SYMBOL, slot);
}
