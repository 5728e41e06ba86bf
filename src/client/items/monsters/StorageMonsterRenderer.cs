/*
 * Draws a stored monster and its build, with a check taken from the bank's selection state or from
 * the cell's own. refresh, updateSelect and decorate all end in showState, so the check follows
 * whichever changed last.
 */
using runtime.monster;

/// <summary>A monster in the bank and its build.</summary>
public sealed class StorageMonsterRenderer : ChoiceItem
{
    [Part] MonsterFace face;
    [Part] PhysiqueRect physique;
    [Part] Image checkImage;

    MONPLACE _status;

    StoredMonster? stored => data as StoredMonster;

    public override void refresh()
    {
        if (stored == null) return;
        face.show(stored.template);
        physique.setPhysique(stored.physique);
        showState();
    }

    public override bool canSelect() => data != null;

    protected override void updateSelect(bool value)
    {
        base.updateSelect(value);
        showState();
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater != ITEM_DECORATER.STATUS) return;
        _status = (MONPLACE)value;
        showState();
    }

    void showState()
    {
        var choice = _status == MONPLACE.SELECT ? stored?.selectData : null;
        // Outside SELECT, or without selectData, choice is null and the cell's own selection
        // counts.
        checkImage.node.active = choice?.isChecked ?? selected;
        // A checked monster keeps its button active even when it is not available.
        if (button != null) button.inactive = choice is { isChecked: false, isNotavailable: true };
    }
}
