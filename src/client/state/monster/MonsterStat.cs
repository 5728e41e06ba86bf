namespace runtime.monster;

/// <summary>How far a monster has come. Copies of it in a formation share the record.</summary>
public sealed class MonsterStat
{
    /// <summary>With the sixth star it is awakened.</summary>
    public int level, star, exp;
    /// <summary>Each brings a point for talents.</summary>
    public int soulLevel;
    public Physique physique = new();
    public int version = 1;

    /// <summary>Whoever changes the record or the talents says so, and the attributes are computed anew.</summary>
    public void setDirty() => version++;
}
