using module.service;
using runtime.rtawatch;

namespace module.handler;

/// <summary>Leads the player into battles of others and out of every battle, and passes on what he wants while one is fought.</summary>
public sealed partial class BattleHandler : HandlerBase
{
    /// <summary>The screen is covered before it changes, and what a scene needed is kept until it is gone.</summary>
    const float pause = 1;

    [Inject] readonly BattleService service;
    [Inject] readonly ReplayService replayService;
    [Inject] readonly ContinuousService bgService;
    [Inject] readonly TowerService towerService;

    static runtime.battle.Data battle => Runtime.battle;

    public override void start()
    {
        sys.listen(BattleNotification.END_BATTLE, onEndBattle);
        sys.listen(BattleNotification.SHOW_RESULT, onShowResult);
        sys.listen(BattleNotification.FORCE_STOP, onForceStop);
        sys.listen(BattleNotification.CRASHED, onCrashed);
        sys.listen(BattleEvent.UNLOAD_PREFAB, onDelayUnload);
        sys.listen(BattleEvent.ABANDON, onAbandonBattle);
        sys.listen(BattleEvent.RECOVER, onRecoverBattle);
        sys.listen(BattleEvent.INTERRUPT_END, onInterruptEnd);
        sys.listen(BattleEvent.SPECTATE, onSpectateBattle);
        sys.listen(BattleEvent.SPECTATE_QUIT, onSpectateQuit);
        sys.listen(BattleEvent.SET_BATTLE_SPEED, onSpectateSpeed);
        sys.listen(BattleEvent.PLAYBACK_START, onPlaybackStart);
        sys.listen(BattleEvent.PLAYBACK_STOP, onPlaybackStop);
        sys.listen(BattleEvent.PUSH_BACKGROUND, onPushBackground);
        sys.listen(BattleEvent.BRING_FOREGROUND, onBringForeground);
        sys.listen(ReplayEvent.ENTER, onReplay);
        sys.listen(ReplayEvent.ENTER_RTA, onReplayRta);
        sys.listen(GameEvent.ENTER_BATTLE_FAILED, onEnterBattleFailed);
        listenToTactics();
    }

    void onAbandonBattle() => service.abandon();
    void onRecoverBattle() => service.recover();
    void onInterruptEnd() => service.interruptEnd();
    void onSpectateSpeed() => service.setSpectateSpeed(Setting.battle.speedIndex);
    void onPlaybackStart() => service.playback();
    void onPushBackground() => bgService.pushBackground();
    void onBringForeground() => bgService.bringForeground();

    void onSpectateBattle(long playerId) => View.masker.cover(pause, () => service.spectate(playerId));

    void onSpectateQuit()
    {
        service.spectateQuit();
        leave();
    }

    /// <summary>Goes to the end of the round if the battle has two, else to the result.</summary>
    void onPlaybackStop()
    {
        if (battle.isStageDivide) StagePlayer.deleteToStageEnd();
        else StagePlayer.deleteToBattleEnd();
        sys.dispatch(BattleNotification.RESUME);
    }

    static bool isBusy => LevelManager.curScene == SCENE.BATTLE || Runtime.rta.isInDuel;

    void onReplay(long replayId)
    {
        if (replayId == 0) View.open(WINDOW_ID.ALERT, DBC.text.replay_expired);
        else if (isBusy) View.prompt(DBC.text.cannot_during_battle);
        else replayService.play(replayId);
    }

    /// <summary>A live match is shown from the choice of the monsters on.</summary>
    void onReplayRta(RTAReplay replay)
    {
        if (replay.replayId == 0) View.open(WINDOW_ID.ALERT, DBC.text.replay_expired);
        else if (isBusy) View.open(WINDOW_ID.ALERT, DBC.text.cannot_during_battle);
        else if (View.isOpen(WINDOW_ID.LIVEROOM)) sys.dispatch(RTAWatchEvent.REPLAY_MATCH, replay);
        else View.open(WINDOW_ID.BANPICK, replay);
    }
}
