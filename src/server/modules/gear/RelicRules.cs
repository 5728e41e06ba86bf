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
        var row = DBC.relicQualities[quality];
        // What there is only one of has a weakness too.
        int weaknesses = DBC.relics[template].isUnique ? 1 : 0;
        foreach (var affix in choose(isPrefix: true, row.prefixMinCount).Concat(choose(isPrefix: false, row.totalAffixCount - row.prefixMinCount))
            .Concat(choose(isPrefix: false, weaknesses, isNegative: true)))
            relic.AddAffix(RelicAffix.CreateBuilder().SetId(affix.id).SetValue(random.Next(Math.Max(1, affix.valueMin), affix.max + 1)));
        return relic.Build();

        IEnumerable<dbc.RelicAffixTemplate> choose(bool isPrefix, int count, bool isNegative = false)
        {
            dbc.RelicAffixTemplate[] rows = [.. DBC.relicAffixes.Values.Where(affix => affix.isNegative == isNegative && affix.isPrefix == isPrefix)];
            random.Shuffle(rows);
            return rows.Take(count);
        }
    }
}
