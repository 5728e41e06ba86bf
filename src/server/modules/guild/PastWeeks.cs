using pb_kept;
using protocol;
using server.game;
using Guild = server.game.Guild;

namespace server.modules.guild;

/// <summary>What guilds remember of past weeks, by the numbers of those. Each week stays until all who have a share in it have come for theirs.</summary>
sealed class PastWeeks(Players players, Guilds guilds) : IServerModule
{
    int tidied;

    public void register(Router router) { }

    public void tick(Player player)
    {
        if (tidied == Now.week) return;
        tidied = Now.week;
        var all = players.everybody().ToList();
        foreach (var guild in guilds.all)
        {
            forget<ErrandWeek>(guild, (week, _) => all.Exists(one => one.get<ErrandWeek>() is var own && own.Week == week && own.GuildId == guild.id));
            forget<Hunt>(guild, (week, hunt) => all.Exists(one => one.get<HuntWeek>().Shared < week && hunt.SummaryList.Any(summary => summary.UserId == one.id)));
            forget<WarSeason>(guild, (week, _) => all.Exists(one => guild.officeOf(one.id) != null && one.get<WarWeek>().Week <= week));
        }
    }

    /// <summary>The last week is shown to everybody.</summary>
    static void forget<T>(Guild guild, Func<int, T, bool> isOwed) where T : Message, new()
    {
        foreach (var (week, past) in guild.all<T>().Where(static week => week.Key > 0 && week.Key < Now.week - 1).ToList())
            if (!isOwed(week, past)) guild.all<T>().remove(week);
    }
}
