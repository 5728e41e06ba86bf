namespace runtime.battle;

/// <summary>What keeps a fighter alive. The linked bodies of one boss share it.</summary>
public sealed class UnitHp(int cur, int max, int destroyed, int bfshield, int spshield)
{
    /// <summary><c>destroyed</c> is the part of the maximum that is lost until the battle ends.</summary>
    public int cur = Math.Max(0, cur), max = max, destroyed = destroyed, bfshield = bfshield, spshield = spshield;

    public void setHp(int value) => cur = Math.Max(0, value);

    public int shield => bfshield + spshield;
    /// <summary>The length of the whole bar.</summary>
    public int bar => max + shield - destroyed;

    public float percentage => part(cur, max - destroyed);
    public float hpOfTotal => part(cur, bar);
    public float emptyOfTotal => part(max - destroyed - cur, bar);
    public float shieldOfTotal => part(shield, bar);

    /// <summary>A fighter without any points has an empty bar.</summary>
    static float part(int value, int whole) => whole > 0 ? (float)value / whole : 0;
}
