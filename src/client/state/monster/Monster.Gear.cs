/*
 * Keeps what a monster wears and tells the attribute code when that changes. Every source, whether
 * sent data or ids of the player's own gear, ends in one of the two wear methods. They empty all
 * slots, fill those that are given and set extraDirty, so the bonuses are computed again on the
 * next read.
 */
using commdef;
using runtime.relic;
using runtime.rune;

namespace runtime.monster;

/// <summary>Runes and relics by slot. Every slot is there; an empty one holds null.</summary>
public sealed partial class Monster
{
    public Dictionary<RUNE_SLOT, Rune?> runes = Enumerable.Range(1, 6).ToDictionary(static slot => (RUNE_SLOT)slot, static _ => (Rune?)null);
    public Dictionary<RELIC_SLOT, Relic?> relics = new() { [RELIC_SLOT.RLS_SCHOOL] = null, [RELIC_SLOT.RLS_TAG] = null };

    public bool hasRune => runes.Values.Any(static rune => rune != null);
    public bool hasGear => hasRune || relics.Values.Any(static relic => relic != null);
    /// <summary>
    /// A non-zero serverFullyRuned overrides the slots, for monsters whose runes are not sent: 1
    /// gives true even with six empty slots, -1 gives false. At 0 the slots decide.
    /// </summary>
    public bool fullyRuned => serverFullyRuned != 0 ? serverFullyRuned > 0 : runes.Values.All(static rune => rune != null);

    public void clearRunes()
    {
        // Overwriting the value of an existing key does not disturb the enumeration of Keys;
        // adding a key would.
        foreach (var slot in runes.Keys) runes[slot] = null;
    }

    public void clearRelics()
    {
        foreach (var slot in relics.Keys) relics[slot] = null;
    }

    public void initRunes(IReadOnlyList<pb_common.RuneData> sent) => wear(Received.read(sent, static data =>
    {
        var rune = new Rune();
        rune.updateData(data);
        return rune;
    }));

    public void initRelics(IReadOnlyList<pb_common.RelicData> sent) => wear(Received.read(sent, static data =>
    {
        var relic = new Relic();
        relic.updateData(data);
        return relic;
    }));

    /// <summary>The player's own runes; ids that the player does not hold are passed over.</summary>
    public void updateRuneIds(IEnumerable<int> ids) => wear(ids.Select(Runtime.rune.all.get).OfType<Rune>());
    public void updateRelicIds(IEnumerable<int> ids) => wear(ids.Select(Runtime.relic.all.get).OfType<Relic>());

    /// <summary>
    /// The sequence is read after the clearing, so it must not be drawn lazily from this monster's
    /// own slots. If two runes share a slot, the later one stays.
    /// </summary>
    void wear(IEnumerable<Rune> worn)
    {
        clearRunes();
        foreach (var rune in worn)
            if (runes.ContainsKey(rune.slot)) runes[rune.slot] = rune;
        extraDirty = true;
    }

    void wear(IEnumerable<Relic> worn)
    {
        clearRelics();
        foreach (var relic in worn)
            if (relics.ContainsKey(relic.slot)) relics[relic.slot] = relic;
        extraDirty = true;
    }
}
