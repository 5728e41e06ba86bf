using commdef;

namespace runtime.gwar;

/// <summary>The running war against another guild.</summary>
public sealed class WarSituation
{
    public int number;
    public GwarGuild opponent, self;
    /// <summary>The opponent's keeps that the player has attacked, by owner.</summary>
    public List<long> attackedKeeps = [];
}

public sealed class GwarGuild(long gid, int number)
{
    public long id = gid;
    public string name;
    public TIER tier;
    public int warNumber = number;
    /// <summary>By owner. The opponent's are whole <see cref="Keep"/>s.</summary>
    public readonly Dictionary<long, KeepBase> keeps = [];

    public void initKeeps(IReadOnlyList<pb_guildwar.Keep> enemies)
    {
        for (int i = 0; i < enemies.Count; i++) keeps[enemies[i].UserId] = new Keep(warNumber, i + 1, enemies[i]);
    }

    public void initKeeps(IReadOnlyList<pb_guildwar.AllyKeep> allies)
    {
        for (int i = 0; i < allies.Count; i++) keeps[allies[i].UserId] = new(allies[i].UserId, allies[i].Hp, i + 1);
    }

    public KeepBase? getKeep(long userId) => keeps.GetValueOrDefault(userId);

    /// <summary>A fallen keep is left alone while others still stand.</summary>
    public bool isSpared(KeepBase keep) => keep.hp == 0 && hp > 0;

    public int hp => Received.sum(keeps.Values.Select(static keep => keep.hp));
    public int maxHp => keeps.Count * DBC.gwarConstants.keepMaxHp;
    /// <summary>Up to 1; 0 for a guild without keeps.</summary>
    public float getHpPct() => maxHp == 0 ? 0 : (float)hp / maxHp;
}
