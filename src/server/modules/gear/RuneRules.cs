using commdef;
using pb_common;

namespace server.modules.gear;

/// <summary>How runes come about and how they grow.</summary>
static class RuneRules
{
    const int prefixChance = 20;

    public static RuneData create(Random random, int type, int star, RUNE_QUALITY quality, RUNE_SLOT slot = RUNE_SLOT.RS_NONE, RUNE_ATTR main = RUNE_ATTR.RA_NONE)
    {
        if (slot == RUNE_SLOT.RS_NONE) slot = (RUNE_SLOT)random.Next(1, 7);
        if (main == RUNE_ATTR.RA_NONE) main = pick(random, DBC.runeMainAttrs[slot].attrs.Where(static attr => attr != RUNE_ATTR.RA_NONE));
        var attrs = born(random, star, quality, main);
        var rune = withBorn(RuneData.CreateBuilder().SetType(type).SetPosition(slot).SetStar(star).SetLevel(0).SetMainAttr(main), attrs);
        if (quality >= RUNE_QUALITY.RQ_RARE && random.Next(100) < prefixChance)
            rune.SetPrefixAttr(newAttr(random, star, attrs.Select(static attr => attr.AttrType).Append(main)));
        return rune.Build();
    }

    /// <summary>The attributes of a rune's birth; how many there are is its quality.</summary>
    /// <param name="taken">What the rune has beside them.</param>
    public static List<RuneBaseAttr> born(Random random, int star, RUNE_QUALITY quality, params IReadOnlyList<RUNE_ATTR> taken)
    {
        var attrs = new List<RuneBaseAttr>();
        while (attrs.Count < (int)quality) attrs.Add(newAttr(random, star, attrs.Select(static attr => attr.AttrType).Concat(taken)));
        return attrs;
    }

    static RuneBaseAttr newAttr(Random random, int star, IEnumerable<RUNE_ATTR> taken)
    {
        var type = pick(random, DBC.runeAttrs.Keys.Except(taken));
        return RuneBaseAttr.CreateBuilder().SetAttrType(type).SetValue(roll(random, type, star)).Build();
    }

    public static RuneData.Builder withBorn(RuneData.Builder rune, IReadOnlyList<RuneBaseAttr> attrs) =>
        rune.ClearOriginalAttr().AddRangeOriginalAttr(attrs).ClearExtraAttr()
            .AddRangeExtraAttr(attrs.Select(static attr => RuneAttr.CreateBuilder().SetAttrType(attr.AttrType).SetValue(attr.Value).Build()));

    /// <summary>One level up. At each third one an attribute rises, or a new one comes once the quality is used up.</summary>
    /// <param name="held">Attributes that stay as they are.</param>
    /// <returns>The place of that attribute; null at all other levels.</returns>
    public static int? raise(Random random, ref RuneData rune, params IReadOnlyList<RUNE_ATTR> held)
    {
        var raised = rune.ToBuilder().SetLevel(rune.Level + 1);
        int? place = null;
        int step = DBC.runeConstants.qualityLevelSection;
        if (raised.Level % step == 0)
        {
            if (raised.Level > step * rune.OriginalAttrCount)
            {
                var attr = newAttr(random, rune.Star, [.. rune.ExtraAttrList.Select(static attr => attr.AttrType), rune.MainAttr, rune.PrefixAttr.AttrType]);
                place = rune.ExtraAttrCount;
                raised.AddExtraAttr(RuneAttr.CreateBuilder().SetAttrType(attr.AttrType).SetValue(attr.Value));
            }
            else
            {
                var attrs = rune.ExtraAttrList;
                int[] free = [.. Enumerable.Range(0, attrs.Count).Where(i => !held.Contains(attrs[i].AttrType))];
                if (free.Length > 0)
                {
                    place = free[random.Next(free.Length)];
                    var attr = attrs[place.Value];
                    raised.SetExtraAttr(place.Value, attr.ToBuilder().SetValue(attr.Value + roll(random, attr.AttrType, rune.Star)));
                }
            }
        }
        rune = raised.Build();
        return place;
    }

    /// <summary>Runes of few stars only reach the lower part of the range.</summary>
    static int roll(Random random, RUNE_ATTR type, int star)
    {
        var range = DBC.runeAttrs[type];
        return random.Next(range.minValue, range.minValue + (range.maxValue - range.minValue) * star / DBC.runeStars.Count + 1);
    }

    static T pick<T>(Random random, IEnumerable<T> from) => from.ToArray() is var all ? all[random.Next(all.Length)] : default!;

    /// <summary>A stone is for one kind of rune, or for all of a school.</summary>
    public static bool fits(int stoneType, int runeType) =>
        stoneType == runeType || DBC.runes.ContainsKey(stoneType) && DBC.getRuneSchool(stoneType) == DBC.getRuneSchool(runeType)
            && (DBC.runes[stoneType].isAlmighty || DBC.runes[runeType].isAlmighty);
}
