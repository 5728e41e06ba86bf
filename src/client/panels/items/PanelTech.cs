/*
 * Shows a tech at the player's present level beside the next one, and sells it. showTech takes the
 * level from Runtime.tech and the rows from the guild or the glory table, and keeps the tech in
 * _data. The buy button sends whatever _data holds when it is clicked, so showTech has to run
 * before that.
 */
using dbc;

/// <summary>A tech of the arena or of the guild: what it does now, and what it would do one level higher.</summary>
public sealed class PanelTech : PanelBase
{
    [Part] Text titleLabel, descLabel, valueLabel, levelLabel;
    [Part] Image iconImage;
    [Part] Button buyBtn;

    TechTemplate? _data;

    protected override void onAwake()
    {
        base.onAwake();
        buyBtn.onClick = () => sys.dispatch(ShopEvent.BUY_ITEM, (object)_data!);
    }

    public void showTech(TechTemplate tech)
    {
        _data = tech;
        titleLabel.text = tech.name;
        descLabel.text = tech.description;
        iconImage.sprite = Atlas.shop?.get(tech.icon);
        var (me, techs) = (Runtime.user.id, Runtime.tech);
        int level = tech.isGuild ? techs.getGuildTechLevel(me, tech.id) : techs.getTechLevel(me, tech.id);
        var levels = (tech.isGuild ? DBC.techLevelGuild : DBC.techLevelGlory)[tech.effect];
        // One of the two rows must exist. A level without a row reads as +0, with the type taken
        // from next; no next row means the top level, which hides the button and the arrows. At
        // level 2 of 3 the label tells 2, the arrow and 3.
        var (current, next) = (levels.GetValueOrDefault(level), levels.GetValueOrDefault(level + 1));
        string school = tech.school == 0 ? "" : strutil.param(DBC.text.n_school, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, tech.school)) + " ";
        string now = $"{school}{DBC.getDefname(DEFNAMES.TECH_TYPE, (current ?? next)!.type)} +{current?.value ?? "0"}";
        buyBtn.node.active = next != null;
        levelLabel.text = next == null ? $"{level}" : strutil.directed($"{level} {strutil.arrow} {next.level}");
        valueLabel.text = next == null ? now : $"{now} {strutil.arrow} {next.value}";
    }
}
