using runtime.monster;

/// <summary>All values of a monster, and the sets that its runes complete.</summary>
public sealed class StatsTooltip : BaseTooltip
{
    [Part] DataList attr1List, attr2List, attr3List;
    [Part] Text setLabel, setNameLabel;

    public void setMonster(Monster monster, TOOLTIP_POSITION position)
    {
        setArrow(position);
        show(attr1List, MonsterHelper.getMainAttrs(monster, null, null));
        show(attr2List, MonsterHelper.getSub1Attrs(monster, false, null, null));
        show(attr3List, MonsterHelper.getSub2Attrs(monster, false, null, null));
        var sets = RuneHelper.getRuneSets(monster.runes);
        setLabel.text = sets.Length > 0 ? DBC.text.rune_set : DBC.text.no_active_set;
        setNameLabel.text = string.Concat(sets.Select(static set => $"[{set.name}]"));
    }

    static void show(DataList list, DisplayAttr[] rows)
    {
        list.fill(rows);
    }
}
