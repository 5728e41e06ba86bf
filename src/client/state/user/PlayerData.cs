using commdef;

namespace runtime.user;

/// <summary>Another player, as lists of friends and members show them.</summary>
public class PlayerData
{
    public long id;
    public string name;
    public int level;
    public TIER arenaTier;
    public bool isOnline;
    /// <summary>The server's second of the last login.</summary>
    public long loginTime;
    public BATTLE_TYPE curBattle;
    public int repMonsterId;
    /// <summary>Lists show a marker while it is above 0.</summary>
    public int hint;

    /// <summary>Who is there comes first, then the better ones.</summary>
    public static int compare(PlayerData a, PlayerData b) =>
        a.isOnline != b.isOnline ? (a.isOnline ? -1 : 1)
        : a.arenaTier != b.arenaTier ? b.arenaTier - a.arenaTier
        : a.level != b.level ? b.level - a.level
        : string.CompareOrdinal(a.name, b.name) is not 0 and var order ? order
        : a.id.CompareTo(b.id);
}
