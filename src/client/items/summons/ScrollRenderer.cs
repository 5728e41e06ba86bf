/*
 * Fills one row of a scroll list: name, stars and icon come from the template in data, the count
 * from the player's summon data, and the five school signs from the scope that the scroll names.
 */
using commdef;
using dbc;

/// <summary>A kind of scroll, who may answer it, and how many the player has.</summary>
public sealed class ScrollRenderer : ChoiceItem
{
    [Part] Text nameLabel, starLabel, countLabel;
    [Part] Image iconImage;
    [Part] Node fireIcon, waterIcon, woodIcon, lightIcon, darkIcon;

    public override void refresh()
    {
        if (data is not ScrollTemplate scroll) return;
        nameLabel.text = scroll.name;
        starLabel.text = scroll.starDesc;
        iconImage.sprite = Atlas.symbol?.get(scroll.icon);
        countLabel.text = strutil.times(Runtime.summon.getScrollCount(scroll.id));
        // A scroll whose scope has no entry gets an empty list, which hides all five signs.
        var schools = DBC.summonScopes.GetValueOrDefault(scroll.scope)?.schools ?? [];
        foreach (var (icon, school) in ((Node, SCHOOL)[])[(fireIcon, SCHOOL.SCH_FIRE), (waterIcon, SCHOOL.SCH_WATER), (woodIcon, SCHOOL.SCH_WOOD),
            (lightIcon, SCHOOL.SCH_LIGHT), (darkIcon, SCHOOL.SCH_DARK)])
            icon.active = schools.Contains(school);
        updateSelect(selected);
    }
}
