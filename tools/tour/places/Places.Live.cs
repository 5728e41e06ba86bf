/*
 * Lists the live duels, with their profiles, replays and lobbies, all behind the third row of the
 * arena list. Practice presses nothing on arrival, since its path already ends with the challenge,
 * and just waits for the window where monsters are chosen.
 */
namespace tour;

/// <summary>Duels between people who are awake, and those who watch them.</summary>
static partial class Places
{
    /// <summary>
    /// The blank at the end keeps the names apart: without it "list/2" and "infoBtn" would become
    /// one button.
    /// </summary>
    const string hall = "mapBtn arenaBtn list/2 ";

    static readonly Place[] live =
    [
        new("live duels", hall + "infoBtn", static me => me.press("tabArea/list/1")),
        new("live profile", hall + "infoBtn tabArea/list/2", static me => me.open(WINDOW_ID.PROFILE, "playerList/0/infoBtn")),
        new("duelist", hall + "watchBtn tabArea/list/1", static me => me.open(WINDOW_ID.RTAPROFILE, "replayList/0/userBtn1")),
        new("replays", hall + "watchBtn tabArea/list/1", static me => me.open(WINDOW_ID.BANPICK, "replayList/0/playBtn")),
        new("practice", hall + "lobbyBtn lobbyList/0/joinBtn playerList/1/battleBtn",
            static me => me.reach("the choice of monsters", static () => View.isAnimateOpen(WINDOW_ID.PRERTA))),
        new("lobbies", hall + "lobbyBtn", static me => me.press("lobbyList/0/infoBtn")),
        new("live stage", hall + "watchBtn", static me => me.press("broadcastList/0/enterBtn")),
    ];
}
