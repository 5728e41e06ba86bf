using commdef;
using pb_common;

namespace server.modules.gear;

/// <summary>How relics come about.</summary>
static class RelicRules
{
    /// <summary>The better it is, the more affixes it has and the higher its own attribute.</summary>
    public static RelicData create(Random random, int template, RUNE_QUALITY quality)
    {
        var range = DBC.relicCategories[DBC.relics[template].category].attr;
        int step = (range.max - range.min) / DBC.relicQualities.Count, least = range.min + step * (int)quality;
        var relic = RelicData.CreateBuilder().SetTemplateId(template).SetQuality(quality).SetAttrValue(random.Next(least, least + step + 1));
        dbc.RelicAffixTemplate[] usual = [.. DBC.relicAffixes.Values.Where(static affix => !affix.isNegative && !affix.isPrefix)];
        random.Shuffle(usual);
        foreach (var affix in usual.Take(DBC.relicQualities[quality].totalAffixCount))
            relic.AddAffix(RelicAffix.CreateBuilder().SetId(affix.id).SetValue(random.Next(affix.valueMin, affix.valueMax + 1)));
        return relic.Build();
    }
}
