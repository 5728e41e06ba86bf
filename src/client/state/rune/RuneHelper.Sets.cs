/*
 * Works out what a group of runes amounts to: the sets it completes on a monster, and the gold and
 * essences it sells for. Sets are found in two passes, first counting ordinary and almighty runes
 * apart, then spending the almighty ones on unfinished sets. The selling methods share gold and
 * getEssences, and the list version merges essences of the same id.
 */
using commdef;
using dbc;
using runtime.rune;
using runtime.user;

public static partial class RuneHelper
{
    /// <summary>The sets that a monster's runes complete, one entry for each time. Almighty runes stand in for others of their school.</summary>
    public static RuneTemplate[] getRuneSets(IReadOnlyDictionary<RUNE_SLOT, Rune?> runes)
    {
        Dictionary<int, int> counts = [];
        Dictionary<SCHOOL, int> spare = [];
        List<int> open = [];
        foreach (var rune in runes.Values)
        {
            if (rune == null) continue;
            if (rune.template.isAlmighty)
            {
                spare[rune.school] = spare.GetValueOrDefault(rune.school) + 1;
                continue;
            }
            // A kind is open while its count is no multiple of the set size. One that completes a
            // set and then begins another goes to the end of the queue.
            int count = counts[rune.type] = counts.GetValueOrDefault(rune.type) + 1;
            if (count % rune.template.setCount == 0) open.Remove(rune.type);
            else if (!open.Contains(rune.type)) open.Add(rune.type);
        }
        // The set that was begun first takes what it needs first.
        foreach (int type in open)
        {
            var (school, size) = (DBC.getRuneSchool(type), DBC.runes[type].setCount);
            // With a set size of 4 and 3 runes, 4 - 3 % 4 = 1 almighty rune is missing; with 5
            // runes it is 3.
            int missing = size - counts[type] % size;
            // A set that can't be finished takes nothing, so the spare runes stay for later kinds
            // of the same school.
            if (spare.GetValueOrDefault(school) < missing) continue;
            counts[type] += missing;
            spare[school] -= missing;
        }
        // Whole division drops what is left over: 5 runes of a set of 4 give one entry.
        return [.. counts.SelectMany(static kind => Enumerable.Repeat(DBC.runes[kind.Key], kind.Value / DBC.runes[kind.Key].setCount))];
    }

    /// <summary>What selling brings: gold, then essences. Runes that are worn or gone bring nothing.</summary>
    public static List<object> getSoldItems(int[] runeIds) => getSoldItems([.. runeIds.Select(Runtime.rune.bag.get).OfType<Rune>()]);

    public static List<object> getSoldItems(List<Rune> runes)
    {
        Dictionary<int, EssenceEntity> essences = [];
        foreach (var essence in runes.SelectMany(getEssences))
            if (essences.TryGetValue(essence.id, out var sum)) sum.count += essence.count;
            else essences[essence.id] = new() { id = essence.id, count = essence.count };
        return [gold(Received.sum(runes.Select(static rune => rune.price))), .. essences.Values];
    }

    public static List<object> getSoldItems(Rune rune) => [gold(rune.price), .. getEssences(rune)];

    static UserCurrency gold(int count) => new() { type = CURRENCY_TYPE.GOLD, count = count };
    static EssenceEntity[] getEssences(Rune rune) => DBC.getRuneEssence(rune.type, rune.star, rune.quality)?.essences ?? [];
}
