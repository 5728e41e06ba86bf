using commdef;
using dbc;
using op;
using pb_rta;
using runtime.reward;

namespace module.service;

/// <summary>The way into the battle of a live duel, and out of it with a result.</summary>
public sealed partial class RTAService
{
    public void loadComplete() => send(OPCODE.RTA_C_LOAD_COMPLETED, C_LOAD_COMPLETED.DefaultInstance);
    public void turnEnd(int turn) => send(OPCODE.RTA_C_ANIMATION_COMPLETED, C_ANIMATION_COMPLETED.CreateBuilder().SetTurn(turn).Build());
    public void spectate(long userId) => send(OPCODE.RTA_C_SPECTATE, C_SPECTATE.CreateBuilder().SetTargetUser(userId).Build());
    public void spectateQuit() => send(OPCODE.RTA_C_SPECTATE_QUIT, C_SPECTATE_QUIT.DefaultInstance);

    static void spectateHandler(S_SPECTATE answer)
    {
        if (!isDone(answer, answer.Result)) failEntry(answer.resultIsUnknown ? unknownResult : answer.Result);
    }

    static void enterBattleHandler(S_ENTER_BATTLE message)
    {
        sys.dispatch(RTANotification.BATTLE_START);
        createRtaBattleData(Runtime.user.id, BATTLE_TYPE.BTL_RTA_LADDER);
        battle.speedIndex = DBC.rtaConstants.battleSpeedIndex;
        enter(message.MonsterTemplateList, withMask: true);
    }

    /// <summary>From the side from which the choice of the monsters was shown.</summary>
    static void enterReplayHandler(S_ENTER_REPLAY message)
    {
        long viewer = rta.match is { replayId: not 0 } match ? match.viewerId : message.UserId;
        createRtaBattleData(viewer, BATTLE_TYPE.BTL_RTA_LADDER);
        updateReplayData(viewer);
        enter(message.MonsterTemplateList, withMask: false);
    }

    /// <summary>Whoever watches sees the battle as fast as those who fight.</summary>
    static void enterSpectateHandler(S_ENTER_SPECTATE message)
    {
        createRtaBattleData(message.Common.UserId, BATTLE_TYPE.BTL_RTA_LADDER);
        updateSpectateData(message.Common);
        battle.speedIndex = DBC.rtaConstants.battleSpeedIndex;
        enter(message.MonsterTemplateList, withMask: false);
    }

    static void createRtaBattleData(long allySideId, BATTLE_TYPE battleType)
    {
        battle.clear();
        (battle.myUserId, battle.info) = (allySideId, new() { battleType = battleType });
        battle.stageMax = 1;
        battle.sceneId = DBC.arenaConstants.battleScene;
        battle.isAuto = false;
        battle.isRealtime = true;
    }

    static void enter(IEnumerable<int> figures, bool withMask)
    {
        battle.preloadItems = collectPreloadResources(rta.theme, figures, out var terrain);
        doEnterBattle(terrain, withMask);
    }

    /// <summary>Each theme has a place of its own; there is always one to fight in.</summary>
    static PreloadItem[] collectPreloadResources(RTA_SEASON_THEME theme, IEnumerable<int> monsterTemplates, out SceneTemplate terrain)
    {
        terrain = DBC.scenes[(DBC.rtaThemes.GetValueOrDefault(theme) ?? DBC.rtaThemes.Values.First()).scene];
        return collectPreloadResources(monsterTemplates);
    }

    static void doEnterBattle(SceneTemplate terrain, bool withMask)
    {
        if (withMask)
        {
            View.closeFrom(WINDOW_ID.PRERTA);
            View.saveStack();
        }
        View.loadingScreen.setLoading(BATTLE_TYPE.BTL_RTA_LADDER, 0);
        LevelManager.loadBattle(terrain, battle.preloadItems);
        if (withMask) View.masker.opening(0.5f);
    }

    static void resultHandler(S_LADDER_RESULT message) => conclude(message.Reason, message.WinnerUser, viewer => battle.rtaResult = new(message, viewer));
    static void spectateResultHandler(S_SPECTATE_RESULT message)
    {
        if (rta.match is { isSpectate: true }) conclude(message.Reason, message.WinnerUser, viewer => battle.rtaResult = new(message, viewer));
    }

    static void friendlyResultHandler(S_FRIENDLY_RESULT message) => concludeFriendly(message.Reason, message.WinnerUser);

    /// <summary>Also for practice in a lobby.</summary>
    internal static void concludeFriendly(RESULT_REASON reason, long winner) => conclude(reason, winner, viewer => battle.friendlyResult =
        new(winner == 0 ? BATTLE_RESULT.BR_NONE : winner == viewer ? BATTLE_RESULT.BR_WIN : BATTLE_RESULT.BR_LOSE));

    /// <summary>Without a match nobody could say who has won for the player.</summary>
    static void conclude(RESULT_REASON reason, long winner, Action<long> keep)
    {
        if (rta.match is not { } match)
        {
            // Whoever left the game meanwhile learns it when he is back.
            rta.news = describe(reason == RESULT_REASON.RR_BP_GIVE_UP, winner);
            sys.dispatch(GameEvent.CHECK_SCHEDULE);
            return;
        }
        if (!match.isSpectate) sys.dispatch(UserEvent.SETTING_SAVE, Seen.setting, nameof(WINDOW_ID.RTA));
        if (reason == RESULT_REASON.RR_BP_GIVE_UP) sys.dispatch(RTABPNotification.ABANDON_NOTIFY, winner);
        else
        {
            keep(match.viewerId);
            if (!isStillShown) sys.dispatch(BattleNotification.SHOW_RESULT);
        }
        if (rta.match == match) rta.match = null;
    }

    /// <param name="isGivenUp">During the choice of the monsters.</param>
    static string describe(bool isGivenUp, long winner) => winner == 0 ? DBC.text.left_duel_drawn
        : winner == Runtime.user.id ? isGivenUp ? DBC.text.enemy_abandon_alert : DBC.text.left_duel_won
        : isGivenUp ? DBC.text.left_banpick_alert : DBC.text.left_duel_lost;

    /// <summary>Whoever watches may be behind. At the end of what he sees he finds the result.</summary>
    static bool isStillShown => battle.isSpectate && battle.frameQueues.GetValueOrDefault(battle.myStageId)?.frames.Exists(static frame => frame.battleEnd) == true;

    static void replayResultHandler(S_REPLAY_RESULT message)
    {
        // The player's own duel has begun meanwhile.
        if (rta.isInDuel) return;
        if (rta.match is { } match) battle.rtaResult = new(match, message.WinnerUser);
        else battle.replayResult = new();
        sys.dispatch(BattleNotification.SHOW_RESULT);
        rta.match = null;
    }
}
