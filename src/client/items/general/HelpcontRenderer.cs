using commdef;
using dbc;

/// <summary>A section of a help page, with the buffs or runes that it explains.</summary>
public sealed class HelpcontRenderer : ListItem
{
    [Part] Text titleLabel, descLabel;
    [Part] DataList buffList;

    public override void refresh()
    {
        var content = (HelpContent)data!;
        titleLabel.text = content.name ?? "";
        descLabel.text = strutil.format(content.description);
        var rows = findRows(content);
        buffList.node.active = rows != null;
        if (rows == null) return;
        buffList.fill(rows);
    }

    static IReadOnlyList<object>? findRows(HelpContent content)
    {
        if (content.showBuffCategory is BUFF_CATEGORY.BFC_SPECIAL or BUFF_CATEGORY.BFC_BUFF or BUFF_CATEGORY.BFC_DEBUFF)
            return sorted(DBC.buffs.Values.Where(buff => buff.category == content.showBuffCategory && !buff.unaccessable), BuffTemplate.compare);
        if (content.showRuneSchool != 0) return sorted(DBC.runeSchools[content.showRuneSchool].types.Select(DBC.runes.GetValueOrDefault).OfType<RuneTemplate>(), RuneTemplate.compare);
        return content.showAlmightyRune ? sorted(DBC.runes.Values.Where(static rune => rune.isAlmighty), RuneTemplate.compare) : null;
    }

    static List<T> sorted<T>(IEnumerable<T> rows, Comparison<T> order)
    {
        var list = rows.ToList();
        list.Sort(order);
        return list;
    }
}
