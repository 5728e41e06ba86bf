/*
 * Keeps the player's essence counts by template id; a sent count replaces the held one, and an
 * essence without an entry counts as 0.
 */
using dbc;

namespace runtime.craft;

/// <summary>The player's essences.</summary>
public sealed class Data
{
    public readonly Dictionary<int, EssenceEntity> essenceDict = [];

    public int getEssenceCount(int id) => essenceDict.GetValueOrDefault(id)?.count ?? 0;

    public void update(IReadOnlyList<pb_common.Essence> essences) => Received.read(essences, sent =>
    {
        var template = DBC.essences[sent.Id];
        // The entry is made when its essence is first sent.
        if (!essenceDict.TryGetValue(template.id, out var held)) essenceDict[template.id] = held = new() { id = template.id };
        return held.count = Received.count(sent.Count);
    });
}
