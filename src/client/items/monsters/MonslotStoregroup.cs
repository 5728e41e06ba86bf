/*
 * Shows a group of stored monsters with its template, its size and the number of picked members.
 * Null empties the cell, while data of another type changes nothing.
 */
using System.Globalization;
using runtime.monster;

/// <summary>All monsters of a kind in the bank, and how many of them are picked.</summary>
public sealed class MonslotStoregroup : ListItem
{
    [Part] MonsterFace face;
    [Part] Text countLabel, selectLabel;
    [Part] Box selectObj;

    public override void refresh()
    {
        if (data != null && data is not StoredMonsterGroup) return;
        var group = data as StoredMonsterGroup;
        face.shown = group != null;
        countLabel.text = group == null ? "" : "x" + group.list.Count.ToString(CultureInfo.InvariantCulture);
        // Members without selectData count as not picked: 5 members, 2 of them checked, read "x5"
        // and "2".
        int picked = group?.list.Count(static stored => stored.selectData is { isChecked: true }) ?? 0;
        selectObj.active = picked >= 1;
        selectLabel.text = picked.ToString(CultureInfo.InvariantCulture);
        if (group != null) face.show(group.template);
    }

    public override bool canSelect() => data != null;
}
