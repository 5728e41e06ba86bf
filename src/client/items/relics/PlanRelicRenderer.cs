using commdef;
using runtime.relic;

/// <summary>A relic in the row of a plan, in the colour of its quality; an empty place shows nothing.</summary>
public sealed class PlanRelicRenderer : ListItem
{
    [Part] Image icon;

    public override void refresh()
    {
        icon.node.active = data is Relic;
        if (data is not Relic relic) return;
        icon.sprite = relic.slot == RELIC_SLOT.RLS_SCHOOL
            ? Config.sprite.getSchoolSimpleIcon(relic.template.school)
            : Atlas.symbol?.get(DBC.montags[relic.template.tag].icon);
        icon.color = Config.color.qualities[(int)relic.quality];
    }
}
