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
    public static Formation getOrAdd<K>(this SerializableDict<K, Formation> formations, K key, int slots)
    {
        var formation = formations[key] ??= new();
        // A mode may have got more room since the team was saved.
        Array.Resize(ref formation.monsters, slots);
        return formation;
    }
}
