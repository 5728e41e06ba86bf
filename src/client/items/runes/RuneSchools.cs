using commdef;

/// <summary>A school to choose, with the kinds of runes that belong to it.</summary>
public sealed class RuneSchoolRenderer : ChoiceItem
{
    [Part] Image iconImage;
    [Part] Text nameLabel;
    [Part] DataListVirtual runeList;

    public override void refresh()
    {
        if (data is not SCHOOL school || !DBC.runeSchools.TryGetValue(school, out var row)) return;
        nameLabel.text = strutil.param(DBC.text.n_school, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, school));
        (iconImage.sprite, iconImage.color) = (ThingIcons.runeSet(row.typeAlmighty), Config.color.getSchoolColor(school));
        runeList.fill([.. row.types]);
    }
}

/// <summary>One of these kinds.</summary>
public sealed class RuneSchoolTypeRenderer : RuneKindRow;
