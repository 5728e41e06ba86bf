/*
 * Shows a rune set's icon and a line made of its name and description, with the two values of its
 * attribute put into the description.
 */
using dbc;

/// <summary>A complete set of runes, and what it gives.</summary>
public sealed class RunesetShortRenderer : ListItem
{
    [Part] Image? iconImage = null;
    [Part] Text? descLabel = null;

    public override void refresh()
    {
        if (data is not RuneTemplate set) return;
        iconImage?.sprite = ThingIcons.runeSet(set.type);
        descLabel?.text = strutil.param(DBC.text.labelled, set.name, strutil.param(set.description, set.setAttr.value1, set.setAttr.value2));
    }
}
