using pb_kept;
using pb_siege;
using server.game;
using server.modules.guild;
using Guild = server.game.Guild;

namespace server.modules.siege;

/// <summary>How guilds stand among each other. What a siege brings or costs stays for good.</summary>
static class SiegeRanks
{
    public static int scoreOf(Guild guild) => Math.Max(0, GuildLadder.firstScore(guild, "siege") + guild.get<SiegeSeason>().Gain);

    /// <summary>Guilds of residents have other scores to begin with. What a guild has reached stays with it under a new leader.</summary>
    public static void keepScore(Guild guild, Action change)
    {
        int score = scoreOf(guild);
        change();
        guild.set(guild.get<SiegeSeason>().ToBuilder().SetGain(score - GuildLadder.firstScore(guild, "siege")).Build());
    }

    public static GuildHistory history(Guilds guilds, Guild guild)
    {
        var (season, score) = (guild.get<SiegeSeason>(), scoreOf(guild));
        var (rank, rate) = GuildLadder.place(guilds, guild, score, scoreOf);
        var tier = GuildLadder.tierOf(DBC.siegeTiers.Values.Select(static row => (row.tier, row.rank, row.rankRate)), rank, rate);
        return GuildHistory.CreateBuilder().SetScore(score).SetRank(rank).SetRankRate10000(rate).SetTier(tier).SetPlace1Count(season.Place1)
            .SetPlace2Count(season.Place2).SetPlace3Count(season.Place3).Build();
    }

    public static List<GuildRank> ranks(Guilds guilds) => [.. guilds.all.Select(guild => (guild, history: history(guilds, guild)))
        .OrderBy(static one => one.history.Rank).ThenBy(static one => one.guild.id)
        .Select(static one => GuildRank.CreateBuilder().SetId(one.guild.id).SetGuildName(one.guild.info.Name).SetRank(one.history.Rank).SetTier(one.history.Tier)
            .SetScore(one.history.Score).Build())];
}
