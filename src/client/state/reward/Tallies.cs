using commdef;

namespace runtime.reward;

// How the player, or the guild, stood when the last season ended. The next one begins by showing it.

public sealed class ArenaTally(pb_reward.ArenaTally message)
{
    public int score = message.Score, rank = message.Rank;
    public TIER tier = message.Tier;
}

public sealed class RtaTally(pb_reward.RtaTally message)
{
    public int score = message.Score, rank = message.Rank;
    public TIER tier = message.Tier;
}

public sealed class GwarTally(pb_reward.GuildwarTally message)
{
    public int rank = message.Rank;
    public TIER tier = message.Tier;
    /// <summary>The player's share in what the guild has reached.</summary>
    public float contriPct = message.ContributionRate10000 / 100f;
    public int scrollCount = message.ScrollCount, guildpoint = message.Guildpoint;
}

public sealed class SiegeTally(pb_reward.SiegeTally message)
{
    public TIER tier = message.Tier;
    public float contriPct = message.ContributionRate10000 / 100f;
    public int rank = message.Rank, diamond = message.Diamond, guildpoint = message.Guildpoint, resource = message.Point;
}

/// <summary>Every boss is there, also one that nobody has fought.</summary>
public sealed class GbossTally
{
    public readonly Dictionary<int, GuildbossTallyData> bosses = DBC.guildbosses.Keys.ToDictionary(static id => id, static id => new GuildbossTallyData(id));

    public GbossTally(pb_reward.GuildbossTally message)
    {
        foreach (var fought in message.BossList) bosses.GetValueOrDefault(fought.BossId)?.update(fought);
    }
}

public sealed class GuildbossTallyData(int bossId)
{
    public int bossId = bossId, guildDamage, myDamage;

    public void update(pb_reward.GuildbossData message) => (guildDamage, myDamage) = (message.GuildDamage, message.MyDamage);
}
