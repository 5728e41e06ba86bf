/*
 * Passes what the share window dispatches on to ChatService. start subscribes one handler for each
 * kind of share, and the handler calls the service with the id or monsters and the text. The
 * receivers do not come through here; WindowShare has stored them in the settings before.
 */
using module.service;
using pb_chat;

namespace module.listener;

public sealed class WindowShareListener : ListenerBase
{
    [Inject] readonly ChatService service = null!;
    [Inject] readonly WindowShare view = null!;

    public override void start()
    {
        // The handler's parameters must match what WindowShare.share dispatches in number, order
        // and type: here a long replayId, then the text.
        sys.listen(ChatEvent.SHARE_REPLAY, onShareReplay);
        sys.listen(ChatEvent.SHARE_LAST_BATTLE, onShareLastBattle);
        sys.listen(ChatEvent.SHARE_ARENA_DEFENSE, onShareArenaDefense);
        sys.listen(ChatEvent.SHARE_SIEGE_DEFENSE, onShareSiegeDefense);
        sys.listen(ChatEvent.SHARE_MONSTER, onShareMonster);
        sys.listen(ChatEvent.SHARE_AIARENA_DEFENSE, onShareAiarenaDefense);
        sys.listen(ChatEvent.SHARE_LOBBY, onShareLobby);
        sys.listen(ChatEvent.SHARE_RUNE, onShareRune);
        sys.listen(ChatEvent.SHARE_RELIC, onShareRelic);
        // The chosen player comes back from the selection window by this event. WindowChatListener
        // hears it too, but stands aside while the share window is open.
        sys.listen(SocialEvent.SELECT_PLAYER, view.selectPlayer);
    }

    void onShareReplay(long replayId, string text) => service.shareReplay(replayId, text);
    /// <summary>
    /// No id is sent along, only the words; which battle is meant is left to the service.
    /// </summary>
    void onShareLastBattle(string text) => service.shareLastReplay(text);
    /// <summary>
    /// The three defenses share one call and differ only in the DEFENSE_SHARE_TYPE, so a mix-up
    /// here would send the monsters under the wrong kind.
    /// </summary>
    void onShareArenaDefense(int[] monsters, string text) => service.shareDefense(DEFENSE_SHARE_TYPE.DST_ARENA, monsters, text);
    void onShareSiegeDefense(int[] monsters, string text) => service.shareDefense(DEFENSE_SHARE_TYPE.DST_SIEGE, monsters, text);
    void onShareAiarenaDefense(int[] monsters, string text) => service.shareDefense(DEFENSE_SHARE_TYPE.DST_AIARENA, monsters, text);
    void onShareMonster(int monsterId, string text) => service.shareMonster(monsterId, text);
    void onShareLobby(int lobbyId, string text) => service.shareLobby(lobbyId, text);
    void onShareRune(int runeId, string text) => service.shareRune(runeId, text);
    void onShareRelic(int relicId, string text) => service.shareRelic(relicId, text);
}
