/*
 * Carries the talk of each camp in a siege and mixes it with the news that the camps share. A
 * spoken line is only stored in its camp's room; delivery is the work of follow, which speak sets
 * off for those present in that camp. There a summary of the player's room is made, and difference
 * turns the step from the former summary into messages.
 */
using pb_chat;
using pb_kept;
using protocol;
using server.game;
using server.modules.siege;

namespace server.modules.chat;

/// <summary>
/// The war council of a guild in a siege. All three hear the criers, but only their own people talk. It comes after the siege itself,
/// whose names and colours its lines have.
/// </summary>
sealed class SiegeRoomModule(Players players, Sieges sieges, Talk talk) : IServerModule
{
    const int linesKept = 50;

    readonly Rooms<SiegeMessage> councils = new();

    public void register(Router router) => router.on<C_SIEGE_SPEAK>(speak);

    (Siege? siege, int camp) councilOf(Player player) =>
        sieges.runningOf(player) is { status: not pb_siege.WAR_STATUS.WS_END } siege ? (siege, sieges.campOf(player, siege)) : default;
    /// <summary>
    /// Camp 0 means no camp, hence the one room more: with three camps, siege 7 and camp 2 give 7 *
    /// 4 + 2 = 30, and siege 8 begins at 32.
    /// </summary>
    static long room(Siege siege, int camp) => siege.number * (long)(Siege.camps + 1) + camp;

    Message? speak(Player player, C_SIEGE_SPEAK request)
    {
        var (siege, camp) = councilOf(player);
        // The council is checked before talk.hear, so a line without one does not count against
        // the player's pace.
        if (siege == null || camp == 0 || talk.hear(player, request.Content, request.Emoji) is not { } words) return null;
        councils.say(room(siege, camp), SiegeMessage.CreateBuilder().SetCampId(camp).SetSpeaking(words).SetTime(Now.seconds).Build());
        foreach (var listener in players.present.Where(other => councilOf(other) == (siege, camp))) listener.followAtOnce();
        return null;
    }

    public void follow(Player player)
    {
        var (siege, camp) = councilOf(player);
        var now = SiegeRoom.CreateBuilder().SetWar(siege?.number ?? 0).SetCamp(camp).SetNews(siege?.news.Count ?? 0)
            .SetLine(siege == null ? 0 : councils.lastOf(room(siege, camp))).Build();
        player.follow(now, (before, now) => difference(siege, before, now));
    }

    IEnumerable<Message> difference(Siege? siege, SiegeRoom before, SiegeRoom now)
    {
        bool isSame = (before.War, before.Camp) == (now.War, now.Camp);
        if (!isSame && before.War != 0) yield return S_LEAVE_SIEGE.DefaultInstance;
        if (siege == null) yield break;
        // In the same room only what is new goes out: with 3 news seen of 5, the last 2. The sort
        // is stable, so news come before talk of the same time.
        var lines = siege.news.Skip(isSame ? before.News : 0).Concat(councils.after(room(siege, now.Camp), isSame ? before.Line : 0))
            .OrderBy(static line => line.Time).TakeLast(linesKept);
        yield return isSame ? S_SIEGE_MESSAGE.CreateBuilder().AddRangeMessage(lines).Build() : S_ENTER_SIEGE.CreateBuilder().AddRangeHistory(lines).Build();
    }
}
