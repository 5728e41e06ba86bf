using commdef;
using server.game;

namespace server.modules.guild;

/// <summary>How guilds stand among each other, in wars as in sieges.</summary>
static class GuildLadder
{
    const int beginnersScore = 1000, scoreOfPlace = 50, stride = 150;

    /// <summary>Guilds of residents do better or worse from week to week, for nobody sees their fights.</summary>
    /// <param name="contest">In each they do differently.</param>
    public static int firstScore(Guild guild, string contest) => Residents.find(guild.leader) is not { } leader ? beginnersScore
        : beginnersScore + scoreOfPlace * DBC.residentGuilds.Keys.Order().ToList().IndexOf((int)guild.id)
            + Residents.chance(contest, Now.week, leader).Next(-stride, stride + 1);

    /// <returns>The rank, and at which part of all guilds that is.</returns>
    public static (int rank, int rate) place(Guilds guilds, Guild guild, int score, Func<Guild, int> scoreOf)
    {
        int rank = 1 + guilds.all.Count(other => other != guild && scoreOf(other) > score);
        return (rank, Rate.of(rank, guilds.all.Count));
    }

    /// <summary>The best tiers are for certain ranks, the others for so many percent of all guilds, and the last one for the rest.</summary>
    public static TIER tierOf(IEnumerable<(TIER tier, int rank, int percent)> tiers, int rank, int rate)
    {
        (TIER tier, int rank, int percent)[] sorted = [.. tiers.OrderBy(static row => row.rank == 0).ThenBy(static row => row.rank).ThenBy(static row => row.percent)];
        int found = Array.FindIndex(sorted, row => row.rank > 0 ? rank <= row.rank : rate <= row.percent * (Rate.whole / 100));
        return sorted[found < 0 ? ^1 : found].tier;
    }
}
