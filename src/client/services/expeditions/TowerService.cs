/*
 * Keeps the progress, themes and next reset time of the tower for both difficulties, and runs its
 * battles. S_INIT builds Runtime.tower, S_PROGRESS_UPDATE moves the climb on, and S_RESET brings
 * new themes. enter sends the tower team, and S_ENTER_BATTLE then opens the floor that getPlace
 * describes. The scene of a floor comes from its row in the tables, but its enemies come from the
 * theme, so they change with a reset.
 */
using commdef;
using dbc;
using op;
using pb_tower;

namespace module.service;

/// <summary>The tower. From time to time it gets other enemies, and the climb begins anew.</summary>
public sealed class TowerService : ModeService
{
    static runtime.tower.Data tower => Runtime.tower;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_PROGRESS_UPDATE>(progressUpdateHandler);
        recv<S_RESET>(resetHandler);
        recv<S_FIGHT>(fightHandler);
        recv<S_ENTER_BATTLE>(enterHandler);
        recv<S_BATTLE_RESULT>(resultHandler);
        recv<S_ENTER_SPECTATE>(spectateHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
        recv<S_ENTER_REPLAY>(replayHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
    }

    /// <summary>
    /// The object is filled completely before it is assigned, and the theme lists are copied out of
    /// the message.
    /// </summary>
    static void initHandler(S_INIT message) => Runtime.tower = new()
    {
        normalProgress = message.NormalProgress,
        hardProgress = message.HardProgress,
        normalProgressHistory = message.NormalProgressHistory,
        hardProgressHistory = message.HardProgressHistory,
        normalThemes = [.. message.NormalThemeList],
        hardThemes = [.. message.HardThemeList],
        resetUTC = message.NextResetTime,
    };

    static void progressUpdateHandler(S_PROGRESS_UPDATE message)
    {
        // The assignment inside yields its value, so this sets the current progress and raises the
        // history together. With a history of 80, a progress of 5 sets hardProgress to 5 and
        // leaves the history at 80; a progress of 81 sets both to 81.
        if (message.HasHardProgress) tower.hardProgressHistory = Math.Max(tower.hardProgressHistory, tower.hardProgress = message.HardProgress);
        if (message.HasNormalProgress) tower.normalProgressHistory = Math.Max(tower.normalProgressHistory, tower.normalProgress = message.NormalProgress);
        // Sent after both difficulties are stored, so listeners see them together; all three go
        // out whichever of the two has changed.
        sys.dispatch(TowerNotification.PROGRESS_UPDATE);
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.SCENARIO_TOWER);
        sys.dispatch(PaymentNotification.RECHECK_CONDITION_PACK, PROGRESS_PACK_CONDITION.PPC_CLEAR_NORMAL_TOWER);
    }

    /// <summary>
    /// Replaces the themes of both difficulties whole, then sends REFRESH, so views that redraw
    /// already find the new enemies. Progress is not written here: S_PROGRESS_UPDATE carries it.
    /// </summary>
    static void resetHandler(S_RESET message)
    {
        tower.normalThemes = [.. message.NormalThemeList];
        tower.hardThemes = [.. message.HardThemeList];
        tower.resetUTC = message.NextResetTime;
        sys.dispatch(TowerNotification.REFRESH);
    }

    /// <summary>
    /// Both difficulties use the one team saved for the tower.
    /// </summary>
    public void enter(TOWER_DIFFICULTY diff, int floor) => send(OPCODE.TOWER_C_FIGHT, C_FIGHT.CreateBuilder()
        .SetDifficulty(diff).SetFloor(floor).AddRangeMonster(parseFormation(Setting.formation.getFormation(BATTLE_SCENE.TOWER), tower.aidInfo)).Build());

    static void fightHandler(S_FIGHT answer) => checkEntry(answer, answer.Result, answer.FormationError);

    /// <summary>
    /// Gives null when the difficulty or the floor within it has no row. The number of battle
    /// groups is a constant of the tower, not of the floor.
    /// </summary>
    static Place? getPlace(TOWER_DIFFICULTY difficulty, int floor) => DBC.towerFloors.GetValueOrDefault(difficulty)?.GetValueOrDefault(floor) is { } row
        ? new(new() { battleType = BATTLE_TYPE.BTL_TOWER, towerDifficulty = difficulty, floor = floor }, row.sceneId, DBC.towerConstants.battleGroupCount,
            getEnemies(tower.getTheme(difficulty, floor)))
        : null;

    /// <summary>
    /// Lists the templates stage by stage, bosses before creeps: a stage with boss 1 and creeps 2
    /// and 3, followed by one with boss 4, gives 1, 2, 3, 4. A missing theme gives an empty list,
    /// and ids without a row become null in the lookup and are dropped by OfType. Templates that
    /// occur twice stay twice.
    /// </summary>
    static IEnumerable<int> getEnemies(TowerTheme? theme) => (theme?.enemies ?? []).Select(DBC.towerEnemies.GetValueOrDefault).OfType<TowerEnemy>()
        .SelectMany(static stage => stage.bosses.Concat(stage.creeps)).Select(static enemy => enemy.template);

    /// <summary>Nobody has to play while floors follow each other, not even on the last of them.</summary>
    static void enterHandler(S_ENTER_BATTLE message) => enter(getPlace(message.Difficulty, message.Floor), message.MonsterTemplateList, static () =>
    {
        // Looked at when the callback runs. Without repeatInfo both flags are left alone, so this
        // never switches auto play off.
        if (tower.repeatInfo != null) battle.isAuto = battle.isForceAuto = true;
    });

    static void spectateHandler(S_ENTER_SPECTATE message) => spectate(getPlace(message.Difficulty, message.Floor), message.MonsterTemplateList, message.Common);
    static void replayHandler(S_ENTER_REPLAY message) => replay(getPlace(message.Difficulty, message.Floor), message.MonsterTemplateList, message.UserId);

    static void resultHandler(S_BATTLE_RESULT message) => showResult(message.Result, createUsingMonsters(message.MonsterList));
    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(message.Result);
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
