/*
 * Keeps the player's progress, records, focus and opening times for each school in
 * Runtime.attrgeon, and takes him into battles there. S_INIT builds that data anew and S_UPDATE
 * changes single parts of it, announcing them after they are stored. A battle is first asked for
 * with a start message; it begins only when S_ENTER_BATTLE arrives, where getPlace turns school
 * and floor into a Place for ModeService. The result messages then hand over to the shared methods
 * that show or keep the outcome.
 */
using commdef;
using dbc;
using op;
using pb_attrgeon;
using runtime.battle;

namespace module.service;

/// <summary>Dungeons for monsters of one school, which are open at certain times.</summary>
public sealed class AttrgeonService : ModeService
{
    /// <summary>
    /// Read from Runtime on every use, because initHandler replaces the object; a kept reference
    /// would go on pointing to the old one.
    /// </summary>
    static runtime.attrgeon.Data dungeons => Runtime.attrgeon;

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
        // The new data must be in place first, since everything below, keep included, writes
        // through dungeons.
        Runtime.attrgeon = new() { multiLevel = message.MultibattleLevel };
        foreach (var progress in message.ProgressList) dungeons.progresses[progress.School] = progress.Floor;
        foreach (var time in message.BestTimeList) dungeons.setRecord(time.School, time.Floor, time.ClearMs);
        foreach (var focus in message.EnemyFocusList) keep(focus);
        foreach (var focus in message.AllyFocusList) keep(focus);
        foreach (var schedule in message.ScheduleList)
        {
            // Only schools that already have an entry are filled in. Both times may be set here
            // and an absent one is left alone, whereas change sets the other one to zero.
            if (!dungeons.schedules.TryGetValue(schedule.School, out var kept)) continue;
            if (schedule.HasCloseUtc) kept.remainTime = Runtime.time.until(schedule.CloseUtc);
            if (schedule.HasOpenUtc) kept.nextTime = Runtime.time.until(schedule.OpenUtc);
        }
    }

    /// <summary>
    /// Each part is optional and one message may carry several. Every part is stored before its
    /// notification, so that listeners read the new values.
    /// </summary>
    static void updateHandler(S_UPDATE message)
    {
        if (message.HasProgress)
        {
            dungeons.progresses[message.Progress.School] = message.Progress.Floor;
            dungeons.setProgressUpdated(message.Progress);
            announceProgress();
        }
        if (message.HasMultibattleLevel) dungeons.multiLevel = message.MultibattleLevel;
        if (message.HasSchedule)
        {
            change(message.Schedule);
            sys.dispatch(DungeonNotification.PROGRESS_UPDATE);
        }
        if (message.HasEnemyFocus)
        {
            keep(message.EnemyFocus);
            announceFocus(BattleNotification.ENEMY_FOCUS_UPDATE);
        }
        // The method ends here when no ally focus was sent, so the handling of any further part
        // belongs above this line.
        if (!message.HasAllyFocus) return;
        keep(message.AllyFocus);
        announceFocus(BattleNotification.ALLY_FOCUS_UPDATE);
    }

    /// <summary>It has just opened or closed, so only one of the times counts.</summary>
    static void change(Schedule schedule)
    {
        // With a closing time the school is open: remainTime counts down to it and nextTime
        // becomes 0. With an opening time it is the other way round. Without the zero, the time of
        // the previous phase would still stand. A school without an entry is ignored.
        if (!dungeons.schedules.TryGetValue(schedule.School, out var kept)) return;
        if (schedule.HasCloseUtc) (kept.remainTime, kept.nextTime) = (Runtime.time.until(schedule.CloseUtc), new(0));
        if (schedule.HasOpenUtc) (kept.remainTime, kept.nextTime) = (new(0), Runtime.time.until(schedule.OpenUtc));
    }

    /// <summary>
    /// The list is replaced as a whole, not merged, so an empty one removes every earlier choice.
    /// </summary>
    static void keep(EnemyFocus focus) => dungeons.getTactic(focus.School).final = [.. focus.BossFocusList];
    static void keep(AllyFocus focus) => dungeons.getTactic(focus.School).focusAlly = focus.MonsterId;

    /// <summary>
    /// Nothing begins here. The school's own formation is sent, and the battle starts when the
    /// server answers with S_ENTER_BATTLE.
    /// </summary>
    public void enter(SCHOOL school, int floor) =>
        send(OPCODE.ATTRGEON_C_SINGLE_START, C_SINGLE_START.CreateBuilder().SetSchool(school).SetFloor(floor).AddRangeMonster(getTeam(school)).Build());

    /// <summary>
    /// The number of battles is not a parameter but comes from the repeat settings at the moment of
    /// sending.
    /// </summary>
    public void continuousStart(SCHOOL school, int floor, bool isBackground) => send(OPCODE.ATTRGEON_C_CONTINUOUS_START, C_CONTINUOUS_START.CreateBuilder()
        .SetSchool(school).SetFloor(floor).SetCount(Setting.repeat.getAttrgeonCount()).SetIsBackground(isBackground).AddRangeMonster(getTeam(school)).Build());

    static pb_common.FormationMonster[] getTeam(SCHOOL school) => parseFormation(Setting.attrgeon.getFormation(school), dungeons.aidInfo);

    /// <summary>
    /// The school is that of the current battle, so battle.info must describe a battle of this
    /// mode. Of the tactic only the final list is sent. The stored tactic is written by keep, when
    /// a focus comes from the server.
    /// </summary>
    public void setEnemyFocus(AutoTactic tactic) => send(OPCODE.ATTRGEON_C_SET_ENEMY_FOCUS, C_SET_ENEMY_FOCUS.CreateBuilder().SetEnemyFocus(
        EnemyFocus.CreateBuilder().SetSchool(battle.info.attrgeonSchool).AddRangeBossFocus(tactic.final)).Build());

    public void setAllyFocus(int allyId) => send(OPCODE.ATTRGEON_C_SET_ALLY_FOCUS, C_SET_ALLY_FOCUS.CreateBuilder().SetAllyFocus(
        AllyFocus.CreateBuilder().SetSchool(battle.info.attrgeonSchool).SetMonsterId(allyId)).Build());

    static void singleStartHandler(S_SINGLE_START answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void continuousStartHandler(S_CONTINUOUS_START answer) => checkEntry(answer, answer.Result, answer.FormationError);
    static void setEnemyFocusHandler(S_SET_ENEMY_FOCUS answer) => succeeded(answer, answer.Result);
    static void setAllyFocusHandler(S_SET_ALLY_FOCUS answer) => succeeded(answer, answer.Result);

    /// <summary>
    /// A school or floor that is missing from the table gives null instead of an exception, and
    /// begin then reports the failed entry. The enemies of all stages are gathered from the row, so
    /// that they can be loaded beforehand.
    /// </summary>
    static Place? getPlace(SCHOOL school, int floor) => DBC.attrgeonFloors.GetValueOrDefault(school)?.GetValueOrDefault(floor) is { } row
        ? new(new() { battleType = BATTLE_TYPE.BTL_ATTRGEON, attrgeonSchool = school, floor = floor }, row.sceneId, AttrgeonFloor.stages, getEnemies(row.enemyIds))
        : null;

    /// <summary>
    /// Single and repeated battles both arrive here. While Runtime.continuous is running,
    /// enterRepeatable switches the battle to automatic play.
    /// </summary>
    static void enterHandler(S_ENTER_BATTLE message) => enterRepeatable(getPlace(message.School, message.Floor), message.MonsterTemplateList);
    static void spectateHandler(S_ENTER_SPECTATE message) => spectate(getPlace(message.School, message.Floor), message.MonsterTemplateList, message.Common);
    static void replayHandler(S_ENTER_REPLAY message) => replay(getPlace(message.School, message.Floor), message.MonsterTemplateList, message.UserId);

    static void singleResultHandler(S_SINGLE_RESULT message) => showResult(message.Result, createUsingMonsters(message.MonsterList));
    /// <summary>
    /// The message only marks the end. The results come from Runtime.continuous, where they were
    /// collected, and the monsters shown are those of the first result that has any.
    /// </summary>
    static void continuousFinishHandler(S_CONTINUOUS_RESULT message) => showRepeatedResults(firstWithMonsters);
    /// <summary>
    /// The outcome is only stored here and no notification is sent, unlike at the end of a replay.
    /// </summary>
    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(message.Result);
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
