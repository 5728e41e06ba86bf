/*
 * Works out guild standings on demand from scores and stores nothing. scoreOf gives a guild's
 * points, history turns them into rank, rate and tier through tierOf, and ranks builds the sorted
 * list by calling history for each guild.
 */
using commdef;
using pb_kept;
using pb_siege;
using server.game;
using Guild = server.game.Guild;

namespace server.modules.sieges;

/// <summary>How guilds stand among each other. What a siege brings or costs stays for good.</summary>
static class SiegeRanks
{
    const int whole = 10000;
    /// <summary>
    /// A resident guild third by id with no gain and a roll of -30 scores 1000 + 2 * 50 - 30 =
    /// 1070.
    /// </summary>
    const int beginnersScore = 1000, scoreOfPlace = 50, stride = 150;

    /// <summary>Guilds of residents do better or worse from week to week, for nobody sees their sieges.</summary>
    public static int scoreOf(Guild guild) => Math.Max(0, beginnersScore + guild.get<SiegeSeason>().Gain + (Residents.find(guild.leader) is not { } leader ? 0
        : scoreOfPlace * DBC.residentGuilds.Keys.Order().ToList().IndexOf((int)guild.id) + Residents.chance("siege", Now.week, leader).Next(-stride, stride + 1)));

    public static GuildHistory history(Guilds guilds, Guild guild)
    {
        var (season, score) = (guild.get<SiegeSeason>(), scoreOf(guild));
        // Equal scores share a rank, since just higher ones count. Rank 3 of 40 gives 3 * 10000 /
        // 40 = 750.
        int rank = 1 + guilds.all.Count(other => other != guild && scoreOf(other) > score), rate = rank * whole / guilds.all.Count;
        return GuildHistory.CreateBuilder().SetScore(score).SetRank(rank).SetRankRate10000(rate).SetTier(tierOf(rank, rate)).SetPlace1Count(season.Place1)
            .SetPlace2Count(season.Place2).SetPlace3Count(season.Place3).Build();
    }

    static TIER tierOf(int rank, int rate)
    {
        var tiers = DBC.siegeTiers.Values.ToList();
        tiers.Sort(dbc.SiegeTier.comparer);
        // The first match wins, so the sorting matters. A rankRate of 10 admits rates up to 1000;
        // whoever fits nowhere gets the last tier.
        return (tiers.Find(tier => tier.rank > 0 ? rank <= tier.rank : rate <= tier.rankRate * (whole / 100)) ?? tiers[^1]).tier;
    }

    public static List<GuildRank> ranks(Guilds guilds) => [.. guilds.all.Select(guild => (guild, history: history(guilds, guild)))
            .OrderBy(static one => one.history.Rank).ThenBy(static one => one.guild.id)
        .Select(static one => GuildRank.CreateBuilder().SetId(one.guild.id).SetGuildName(one.guild.info.Name).SetRank(one.history.Rank).SetTier(one.history.Tier)
            .SetScore(one.history.Score).Build())];
}
