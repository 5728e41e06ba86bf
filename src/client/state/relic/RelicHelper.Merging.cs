using commdef;
using runtime.relic;

public static partial class RelicHelper
{
    /// <summary>
    /// Adds up affixes of the same type. Where a type has an opposite, only the stronger of both remains. Spells stay apart.
    /// </summary>
    public static List<RelicAffix> mergeAffixes(List<RelicAffix> affixes, bool ignoreAttr)
    {
        List<RelicAffix> merged = [];
        OrderedDictionary<RELIC_AFFIX_TYPE, List<int>> values = [];
        foreach (var affix in affixes)
            if (ignoreAttr && affix.info?.isAttr == true) continue;
            else if (affix.type == RELIC_AFFIX_TYPE.RAT_SPELL) merged.Add(affix);
            else if (values.TryGetValue(affix.type, out var sameType)) sameType.Add(affix.value);
            else values.Add(affix.type, [affix.value]);
        foreach (var (type, negative) in values)
            if (DBC.relicAffixInfoes.GetValueOrDefault(type)?.positiveType is { } opposite && values.TryGetValue(opposite, out var positive))
                if (positive.Sum() >= negative.Sum()) move(negative, positive);
                else move(positive, negative);
        foreach (var (type, sameType) in values)
            if (sameType.Count > 0) merged.Add(new(type, sameType));
        merged.Sort(RelicAffix.comparer);
        return merged;
    }

    /// <summary>Of all relics of a monster together.</summary>
    public static List<RelicAffix> mergeAffixes(IReadOnlyDictionary<RELIC_SLOT, Relic?> relics, bool ignoreAttr) =>
        mergeAffixes([.. relics.Values.OfType<Relic>().SelectMany(static relic => relic.affixesOrigin)], ignoreAttr);

    static void move(List<int> weaker, List<int> stronger)
    {
        stronger.AddRange(weaker.Select(static value => -value));
        weaker.Clear();
    }
}
