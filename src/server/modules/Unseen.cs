using pb_reward;
using protocol;
using runtime.reward;
using server.game;
using server.modules.quests;

namespace server.modules;

/// <summary>What is shown once is told at each login until the client has shown it. <see cref="Seen"/></summary>
static class Unseen
{
    static readonly Dictionary<string, Action<Player>> shown = new()
    {
        [nameof(WINDOW_ID.PUNCHIN)] = VisitModule.seen,
        [nameof(WINDOW_ID.MAIL)] = MailModule.seen,
        [nameof(WINDOW_ID.NEWTROPHY)] = TrophyModule.seen,
        [nameof(WINDOW_ID.TALLYARENA)] = forget<S_ARENA_TALLY>,
        [nameof(WINDOW_ID.TALLYGWAR)] = forget<S_GUILDWAR_TALLY>,
        [nameof(WINDOW_ID.TALLYSIEGE)] = forget<S_SIEGE_TALLY>,
        [nameof(WINDOW_ID.TALLYGUILDBOSS)] = forget<S_GUILDBOSS_TALLY>,
        [nameof(WINDOW_ID.TALLYRTA)] = forget<S_RTA_TALLY>,
    };

    static void forget<T>(Player player) where T : Message, new() => player.all<T>().remove(0);

    public static void see(Player player, string window) => shown.GetValueOrDefault(window)?.Invoke(player);
}
