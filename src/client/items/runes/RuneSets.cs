using dbc;

// Rows for a kind of rune. They differ in what they are given and in what they have room for.

/// <summary>The sign of a kind.</summary>
public sealed class RunesetIcon : ListItem
{
    [Part] Image iconImage;

    public override void refresh()
    {
        if (data is RuneTemplate kind) iconImage.sprite = Atlas.rune?.get(kind.icon);
    }
}

/// <summary>The same for the number of a kind.</summary>
public sealed class RuneiconRenderer : ListItem
{
    [Part] Image typeIcon;

    public override void refresh()
    {
        if (data is int type) typeIcon.sprite = ThingIcons.runeSet(type);
    }
}

/// <summary>A kind to choose, by its sign and name. Some lists only ask for its school.</summary>
public sealed class RuneTypeRenderer : ChoiceItem
{
    [Part] Image iconImage;
    [Part] Text nameLabel;

    bool isSchoolForm;

    public override void refresh()
    {
        if (data is not RuneTemplate kind) return;
        iconImage.sprite = Atlas.rune?.get(kind.icon);
        nameLabel.text = isSchoolForm ? strutil.param(DBC.text.n_school, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, kind.school)) : kind.name;
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater == "inactive" && button != null) button.inactive = value > 0;
        if (decorater != "form") return;
        isSchoolForm = value > 0;
        refresh();
    }

    public override void reset() => isSchoolForm = false;
}

/// <summary>A kind by its number, where runes are won or offered.</summary>
public abstract class RuneKindRow : ListItem
{
    [Part] Image typeIcon;
    [Part] Text nameLabel;

    public override void refresh()
    {
        if (data is not int type || !DBC.runes.TryGetValue(type, out var kind)) return;
        (typeIcon.sprite, nameLabel.text) = (Atlas.rune?.get(kind.icon), kind.name);
    }
}

public sealed class RunepickTypeRenderer : RuneKindRow;
public sealed class RunedropRenderer : RuneKindRow;
