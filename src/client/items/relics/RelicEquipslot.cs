using commdef;
using runtime.relic;

/// <summary>One of the two places for relics on a monster: that for its school and that for what it is.</summary>
public sealed class RelicEquipslot : ChoiceItem
{
    /// <summary>What stands in the rows of a list of them.</summary>
    public static readonly RELIC_SLOT[] places = [RELIC_SLOT.RLS_SCHOOL, RELIC_SLOT.RLS_TAG];

    [Part] RelicSymbol symbol;
    /// <summary>There is a relic that would fit.</summary>
    [Part] Image typeIcon;
    [Part] Image bgImage;

    Relic? _data;
    RELIC_SLOT _slot;

    protected override void onAwake() => typeIcon.node.active = false;

    public override void refresh()
    {
        _data = data as Relic;
        symbol.node.active = _data != null;
        GearCell.showTrial(button, _data);
        setSlot(_data?.slot ?? places[index]);
        if (_data != null) symbol.update(_data);
    }

    public void setSlot(RELIC_SLOT slot)
    {
        _slot = slot;
        bgImage.sprite = slot switch
        {
            RELIC_SLOT.RLS_SCHOOL => Config.sprite.iconRelicBgSchool,
            RELIC_SLOT.RLS_TAG => Config.sprite.iconRelicBgTag,
            _ => bgImage.sprite,
        };
    }

    public void setHasPlus(bool value)
    {
        typeIcon.node.active = value;
        if (button == null) return;
        button.onDisableClick = value ? selectEmpty : null;
        if (!value && _data == null) button.disabled = true;
    }

    void selectEmpty() => sys.dispatch(RelicEvent.SELECT_EMPTY_SLOT, _slot);
}
