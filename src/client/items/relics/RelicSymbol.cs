using commdef;
using dbc;
using runtime.relic;

/// <summary>A relic in the border of its quality. Those for a school are square, those for a role have six sides.</summary>
[Templated]
public sealed class RelicSymbol : Component
{
    [Part] Image border, icon;

    public void update(Relic relic) => draw(relic.template.slot, relic.quality, relic.template.icon);

    public void update(FixedRelic fixedRelic)
    {
        if (DBC.relics.TryGetValue(fixedRelic.relicId, out var template)) draw(template.slot, fixedRelic.quality, template.icon);
    }

    /// <summary>At the lowest quality that it may have.</summary>
    public void update(ShopRelic shopRelic) => draw(shopRelic.slot, shopRelic.minQuality, shopRelic.icon);

    void draw(RELIC_SLOT slot, RUNE_QUALITY quality, string picture)
    {
        node.active = true;
        ((Box)node).fitAround();
        border.sprite = (slot == RELIC_SLOT.RLS_SCHOOL ? Config.sprite.schoolRelicBorders : Config.sprite.tagRelicBorders)[(int)quality];
        icon.sprite = string.IsNullOrEmpty(picture) ? null : Atlas.relic?.get(picture);
        icon.node.active = icon.sprite != null;
    }
}
