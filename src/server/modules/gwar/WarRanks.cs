using commdef;
using pb_guildwar;
using pb_kept;
using server.game;
using server.modules.guild;
using Guild = server.game.Guild;

namespace server.modules.gwar;

/// <summary>How guilds stand among each other in this week's wars. The wars of others change it too, so it is found out whenever somebody asks.</summary>
static class WarRanks
{
    /// <summary>With what a guild begins the week.</summary>
    public static History first(Guild guild) => History.CreateBuilder().SetScore(GuildLadder.firstScore(guild, "guildwar")).Build();

    static History own(Guild guild) => guild.get<WarSeason>() is var season && season.Week == Now.week ? season.Current : first(guild);
    public static int scoreOf(Guild guild) => own(guild).Score;

    public static History history(Guilds guilds, Guild guild)
    {
        var own = WarRanks.own(guild);
        var (rank, rate) = GuildLadder.place(guilds, guild, own.Score, scoreOf);
        return own.ToBuilder().SetRank(rank).SetRankRate10000(rate).SetTier(tierOf(rank, rate)).Build();
    }

    static TIER tierOf(int rank, int rate) => GuildLadder.tierOf(DBC.gwarTiers.Values.Select(static row => (row.tier, row.rank, row.rankRate)), rank, rate);

    public static List<GuildRank> ranks(Guilds guilds) => [.. guilds.all.Select(guild => (guild, history: history(guilds, guild)))
        .OrderBy(static one => one.history.Rank).ThenBy(static one => one.guild.id)
        .Select(static one => GuildRank.CreateBuilder().SetId(one.guild.id).SetRank(one.history.Rank).SetGuildName(one.guild.info.Name).SetTier(one.history.Tier)
            .SetScore(one.history.Score).Build())];
}
