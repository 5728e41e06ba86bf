using commdef;
using pb_common;

namespace server.modules.gear;

/// <summary>How stones come about.</summary>
static class StoneRules
{
    /// <summary>Amplifiers and converters are for one attribute, any if none is given.</summary>
    public static Stone create(Random random, STONE_TYPE type, int runeType, RUNE_QUALITY quality, RUNE_ATTR attr = RUNE_ATTR.RA_NONE, int count = 1)
    {
        var stats = type switch { STONE_TYPE.STONE_AMPLIFIER => DBC.amplifierStats, STONE_TYPE.STONE_CONVERTER => DBC.converterStats, _ => null };
        if (attr == RUNE_ATTR.RA_NONE && stats != null) attr = stats.Keys.ElementAt(random.Next(stats.Count));
        return Stone.CreateBuilder().SetType(type).SetRuneType(runeType).SetQuality(quality).SetAttr(attr).SetPosition(RUNE_SLOT.RS_NONE).SetCount(count).Build();
    }
}
