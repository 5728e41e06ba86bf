namespace setting.battle;

/// <summary>A team: the monsters by slot, 0 for an empty one.</summary>
public sealed class Formation
{
    /// <summary>Picked by hand; -1 for none.</summary>
    public int leaderIndex;
    public int[] monsters = [];
}

static class StoredFormations
{
    /// <summary>The team under this key, or a new one without monsters. Whoever fills it saves it.</summary>
    public static Formation getOrAdd<K>(this SerializableDict<K, Formation> formations, K key, int slots) =>
        formations[key] ??= new() { monsters = new int[slots] };
}
