/*
 * Keeps the client's data on the relic dungeons in step with the server and sends the requests to
 * fight there. start binds each message to a handler; S_INIT builds Runtime.religeon afresh and
 * S_UPDATE changes parts of it. A fight takes two steps: enter or continuousStart sends the team,
 * the answer goes through checkEntry, and the battle is entered when S_ENTER_BATTLE arrives.
 * getPlace turns a dungeon id and floor into the scene and enemies for playing, spectating and
 * replaying alike. Results go on to helpers of the base class.
 */
using commdef;
using dbc;
using op;
using pb_religeon;
using runtime.battle;

namespace module.service;

/// <summary>The dungeons where relics drop.</summary>
public sealed class ReligeonService : ModeService
{
    /// <summary>
    /// Read anew at each use, because initHandler replaces the object; a copy kept in a field would
    /// go on pointing at the old data.
    /// </summary>
    static runtime.religeon.Data dungeons => Runtime.religeon;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_SINGLE_START>(singleStartHandler);
        recv<S_SINGLE_RESULT>(singleResultHandler);
        recv<S_CONTINUOUS_START>(continuousStartHandler);
        recv<S_CONTINUOUS_RESULT>(continuousFinishHandler);
        recv<S_ENTER_BATTLE>(enterHandler);
        recv<S_ENTER_SPECTATE>(spectateHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
        recv<S_ENTER_REPLAY>(replayHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
        recv<S_SET_ENEMY_FOCUS>(setEnemyFocusHandler);
        recv<S_SET_ALLY_FOCUS>(setAllyFocusHandler);
    }

    static void initHandler(S_INIT message)
    {
        // Must come before the loops, which write through dungeons and would otherwise fill the
        // object that is being replaced.
        Runtime.religeon = new();
        foreach (var progress in message.ProgressList) dungeons.progresses[progress.Id] = progress.Floor;
        foreach (var level in message.MultibattleLevelList) dungeons.multiLevels[level.Id] = level.Level;
        foreach (var time in message.BestTimeList) dungeons.setRecord(time.Id, time.Floor, time.ClearMs);
        foreach (var focus in message.EnemyFocusList) keep(focus);
        foreach (var focus in message.AllyFocusList) keep(focus);
    }

    static void updateHandler(S_UPDATE message)
    {
        // Each part of the update is optional and checked by itself, so one message may bring
        // several, and a part that is absent leaves the stored value as it was.
        if (message.HasProgress)
        {
            // Stored before PROGRESS_UPDATE goes out, so that whoever reacts to it reads the new
            // floor.
            dungeons.progresses[message.Progress.Id] = message.Progress.Floor;
            dungeons.setProgressUpdated(message.Progress);
            sys.dispatch(ReligeonNotification.PROGRESS_UPDATE);
        }
        if (message.HasMultibattleLevel) dungeons.multiLevels[message.MultibattleLevel.Id] = message.MultibattleLevel.Level;
        if (message.HasEnemyFocus)
        {
            keep(message.EnemyFocus);
            announceFocus(BattleNotification.ENEMY_FOCUS_UPDATE);
        }
        // The ally focus is the last part, so this may return early; a further part added below
        // would be skipped whenever no ally focus is sent.
        if (!message.HasAllyFocus) return;
        keep(message.AllyFocus);
        sys.dispatch(BattleNotification.ALLY_FOCUS_UPDATE);
    }

    /// <summary>
    /// Replaces both lists of the dungeon's tactic whole, so an empty list in the message clears
    /// that focus. The spreads make new collections, so the tactic does not hold on to the lists of
    /// the message.
    /// </summary>
    static void keep(EnemyFocus focus)
    {
        var tactic = dungeons.getTactic(focus.Id);
        (tactic.final, tactic.mid) = ([.. focus.BossFocusList], [.. focus.MidbossFocusList]);
    }

    /// <summary>
    /// Writes the ally alone, so the boss lists kept by the other overload stay as they are.
    /// </summary>
    static void keep(AllyFocus focus) => dungeons.getTactic(focus.Id).focusAlly = focus.MonsterId;

    /// <param name="useCharm">A charm brings better loot.</param>
    public void enter(int type, int floor, bool useCharm) => send(OPCODE.RELIGEON_C_SINGLE_START, C_SINGLE_START.CreateBuilder()
        .SetId(type).SetFloor(floor).SetUseLuckycharm(useCharm).AddRangeMonster(getTeam(type)).Build());

    /// <summary>
    /// Sends the same team as enter would, together with the number of runs, which is read from the
    /// settings for this dungeon at the moment of sending.
    /// </summary>
    public void continuousStart(int type, int floor, bool useCharm, bool isBackground) => send(OPCODE.RELIGEON_C_CONTINUOUS_START,
        C_CONTINUOUS_START.CreateBuilder().SetId(type).SetFloor(floor).SetUseLuckycharm(useCharm).SetCount(Setting.repeat.getReligeonCount(type))
            .SetIsBackground(isBackground).AddRangeMonster(getTeam(type)).Build());

    /// <summary>
    /// Both ways of starting take their team from here, so a single and a repeated fight in the
    /// same dungeon use the same saved formation.
    /// </summary>
    static pb_common.FormationMonster[] getTeam(int type) => parseFormation(Setting.religeon.getFormation(type), dungeons.aidInfo);

    /// <summary>
    /// The dungeon comes from the running battle and not from the caller, so battle.info must be
    /// that of a relic dungeon. Nothing is stored here: keep writes the tactic when the server
    /// sends the focus back in S_UPDATE.
    /// </summary>
    public void setEnemyFocus(AutoTactic tactic) => send(OPCODE.RELIGEON_C_SET_ENEMY_FOCUS, C_SET_ENEMY_FOCUS.CreateBuilder().SetEnemyFocus(
        EnemyFocus.CreateBuilder().SetId(battle.info.religeonId).AddRangeMidbossFocus(tactic.mid).AddRangeBossFocus(tactic.final)).Build());

    public void setAllyFocus(int allyId) => send(OPCODE.RELIGEON_C_SET_ALLY_FOCUS, C_SET_ALLY_FOCUS.CreateBuilder().SetAllyFocus(
        AllyFocus.CreateBuilder().SetId(battle.info.religeonId).SetMonsterId(allyId)).Build());

    /// <summary>
    /// Checks the answer to the request only; the battle itself waits for enterHandler.
    /// </summary>
    static void singleStartHandler(S_SINGLE_START answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void continuousStartHandler(S_CONTINUOUS_START answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void setEnemyFocusHandler(S_SET_ENEMY_FOCUS answer) => succeeded(answer, answer.Result);
    static void setAllyFocusHandler(S_SET_ALLY_FOCUS answer) => succeeded(answer, answer.Result);

    /// <summary>
    /// Looks up the dungeon first and the floor within it, and gives null when either is unknown,
    /// so callers hand on a place that may be null. The stage count is read from the type and not
    /// from the row, so it is the same for each floor.
    /// </summary>
    static Place? getPlace(int id, int floor) => DBC.religeonFloors.GetValueOrDefault(id)?.GetValueOrDefault(floor) is { } row
        ? new(new() { battleType = BATTLE_TYPE.BTL_RELIGEON, religeonId = id, floor = floor }, row.sceneId, ReligeonFloor.stages, getEnemies(row.enemyIds), id)
        : null;

    static void enterHandler(S_ENTER_BATTLE message) => enterRepeatable(getPlace(message.Id, message.Floor), message.MonsterTemplateList);
    static void spectateHandler(S_ENTER_SPECTATE message) => spectate(getPlace(message.Id, message.Floor), message.MonsterTemplateList, message.Common);
    static void replayHandler(S_ENTER_REPLAY message) => replay(getPlace(message.Id, message.Floor), message.MonsterTemplateList, message.UserId);

    static void singleResultHandler(S_SINGLE_RESULT message) => showResult(message.Result, createUsingMonsters(message.MonsterList));
    /// <summary>
    /// None of the message's fields are read: it only tells that the runs are over.
    /// firstWithMonsters is handed over as the function that chooses one of the collected results,
    /// where the story chooses the last.
    /// </summary>
    static void continuousFinishHandler(S_CONTINUOUS_RESULT message) => showRepeatedResults(firstWithMonsters);
    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(message.Result);
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
