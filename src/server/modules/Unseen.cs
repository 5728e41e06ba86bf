using pb_loot;
using pb_reward;
using protocol;
using runtime.reward;
using server.game;
using server.modules.quests;

namespace server.modules;

/// <summary>What is shown once is told at each login until the client has shown it. <see cref="Seen"/></summary>
static class Unseen
{
    static readonly Dictionary<string, Action<Player, int>> shown = new()
    {
        [nameof(WINDOW_ID.PUNCHIN)] = static (player, _) => VisitModule.seen(player),
        [nameof(WINDOW_ID.MAIL)] = static (player, _) => MailModule.seen(player),
        [nameof(WINDOW_ID.NEWTROPHY)] = TrophyModule.seen,
        [nameof(WINDOW_ID.LEVELUP)] = forget<pb_kept.NewLevel>,
        [nameof(WINDOW_ID.LOOT)] = forget<S_PACK>,
        [nameof(WINDOW_ID.RTA)] = forget<pb_rta.S_LADDER_RESULT>,
        [nameof(WINDOW_ID.TALLYARENA)] = forget<S_ARENA_TALLY>,
        [nameof(WINDOW_ID.TALLYGWAR)] = forget<S_GUILDWAR_TALLY>,
        [nameof(WINDOW_ID.TALLYSIEGE)] = forget<S_SIEGE_TALLY>,
        [nameof(WINDOW_ID.TALLYGUILDBOSS)] = forget<S_GUILDBOSS_TALLY>,
        [nameof(WINDOW_ID.TALLYRTA)] = forget<S_RTA_TALLY>,
    };

    static void forget<T>(Player player, int number) where T : Message, new() => player.all<T>().remove(number);

    /// <param name="what">The window, and which one it was of several.</param>
    public static void see(Player player, string what)
    {
        string[] words = what.Split(' ');
        shown.GetValueOrDefault(words[0])?.Invoke(player, words.Length > 1 && int.TryParse(words[1], out int number) ? number : 0);
    }
}
