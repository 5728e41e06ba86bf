/*
 * Keeps the story's progress by chapter and its best times by battle, and runs the story's
 * battles. S_INIT rebuilds Runtime.scenario; later progress comes by S_UPDATE and goes through
 * advance, which also handles the end of a chapter. A start request sends the battle id and the
 * story team, and S_ENTER_BATTLE then enters the place that getPlace finds in the tables.
 * Spectating and replaying use the same lookup.
 */
using commdef;
using op;
using pb_scenario;

namespace module.service;

/// <summary>The story. A stage is named by its battle: chapter, difficulty and floor follow from it.</summary>
public sealed class ScenarioService : ModeService
{
    static runtime.scenario.Data story => Runtime.scenario;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_SINGLE_START>(singleStartHandler);
        recv<S_SINGLE_RESULT>(singleResultHandler);
        recv<S_CONTINUOUS_START>(continuousStartHandler);
        recv<S_CONTINUOUS_RESULT>(continuousResultHandler);
        recv<S_ENTER_BATTLE>(enterHandler);
        recv<S_ENTER_SPECTATE>(spectateHandler);
        recv<S_SPECTATE_RESULT>(spectateResultHandler);
        recv<S_ENTER_REPLAY>(replayHandler);
        recv<S_REPLAY_RESULT>(replayResultHandler);
    }

    static void initHandler(S_INIT message)
    {
        // There is one multibattle level for the whole story, where dungeons and rifts keep one
        // for each id.
        Runtime.scenario = new() { multiLevel = message.MultibattleLevel };
        // Written directly and not through advance, so loading sends out no notifications. The
        // whole message is kept as the value, since difficulty and floor are both needed later.
        foreach (var progress in message.ProgressList) story.progresses[progress.ScenarioId] = progress;
        foreach (var time in message.BestTimeList) story.records[time.BattleId] = time.ClearMs;
    }

    static void updateHandler(S_UPDATE message)
    {
        // Has to run before the dispatch below, so that the missions are checked against the new
        // progress.
        if (message.HasProgress) advance(message.Progress);
        if (message.HasMultibattleLevel) story.multiLevel = message.MultibattleLevel;
        // Goes out for each update, even one that brings only a multibattle level.
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.SCENARIO_TOWER);
    }

    /// <summary>
    /// Stores the progress of a chapter and stops there unless the floor is the last one. When
    /// chapter 3 reaches the last floor on DIFF_NORMAL, difficultyUnlocks[3] becomes DIFF_NORMAL
    /// and scenarioCleared becomes 3; on a lower floor only the progress changes.
    /// </summary>
    static void advance(Progress progress)
    {
        int chapter = progress.ScenarioId;
        story.progresses[chapter] = progress;
        story.setProgressUpdated(progress);
        if (progress.Floor != runtime.scenario.Data.lastFloor) return;
        // Holds the difficulty that was just finished, not the one that opens after it.
        story.difficultyUnlocks[chapter] = progress.Difficulty;
        if (progress.Difficulty == DIFFICULTY.DIFF_NORMAL) story.scenarioCleared = chapter;
        sys.dispatch(PaymentNotification.RECHECK_CONDITION_PACK, PROGRESS_PACK_CONDITION.PPC_CLEAR_SCENARIO_HELL_ANY_LAST_FLOOR);
    }

    public void singleStart(int battleId) =>
        send(OPCODE.SCENARIO_C_SINGLE_START, C_SINGLE_START.CreateBuilder().SetBattleId(battleId).AddRangeMonster(getTeam()).Build());

    /// <summary>
    /// The number of runs is one setting for the whole story, so getScenarioCount takes no battle
    /// id.
    /// </summary>
    public void continuousStart(int battleId, bool isBackground) => send(OPCODE.SCENARIO_C_CONTINUOUS_START, C_CONTINUOUS_START.CreateBuilder()
        .SetBattleId(battleId).SetCount(Setting.repeat.getScenarioCount()).SetIsBackground(isBackground).AddRangeMonster(getTeam()).Build());

    /// <summary>
    /// All stages share one saved team, so neither way of starting passes the battle id on to here.
    /// </summary>
    static pb_common.FormationMonster[] getTeam() => parseFormation(Setting.formation.getFormation(BATTLE_SCENE.SCENARIO), story.aidInfo);

    /// <summary>Who is still in a battle may go back to it.</summary>
    static void singleStartHandler(S_SINGLE_START answer)
    {
        // Taken out before checkEntry, because this answer leads back to the running battle and is
        // not treated as a failed entry. All other results, success among them, go to checkEntry.
        if (answer.Result == S_SINGLE_START.Types.ERROR_CODE.ALREADY_IN_BATTLE) sys.dispatch(GameEvent.DUPLICATE_BATTLE);
        else checkEntry(answer, answer.Result, answer.FormationError);
    }

    static void continuousStartHandler(S_CONTINUOUS_START answer) => checkEntry(answer, answer.Result, answer.FormationError);

    /// <summary>
    /// Goes from the battle id to the floor's row, and from the row's enemyId to the enemies. If
    /// either is missing it gives null, and nothing is logged.
    /// </summary>
    static Place? getPlace(int battleId)
    {
        if (DBC.scenarioFloors.GetValueOrDefault(battleId) is not { } row || DBC.scenarioEnemies.GetValueOrDefault(row.enemyId) is not { } enemies) return null;
        Log.print($"scenarioId:{battleId}");
        Log.print($"sceneId:{row.sceneId}");
        // The boss comes first, then the elite, then the creeps: boss 10, elite 20 and creeps 30
        // and 31 give [10, 20, 30, 31]. Boss and elite are read without a null check, so each row
        // of enemies needs both.
        return new(new() { battleType = BATTLE_TYPE.BTL_SCENARIO, scenarioFloorId = battleId }, row.sceneId, enemies.maxWave,
            [enemies.boss.template, enemies.elite.template, .. enemies.creeps.Select(static creep => creep.template)]);
    }

    static void enterHandler(S_ENTER_BATTLE message) => enterRepeatable(getPlace(message.BattleId), message.MonsterTemplateList);
    static void spectateHandler(S_ENTER_SPECTATE message) => spectate(getPlace(message.BattleId), message.MonsterTemplateList, message.Common);
    static void replayHandler(S_ENTER_REPLAY message) => replay(getPlace(message.BattleId), message.MonsterTemplateList, message.UserId);

    static void singleResultHandler(S_SINGLE_RESULT message)
    {
        // These are the monsters as they were before the battle. A bottle is optional and joins
        // them as one more entry, which has to happen before showResult gets the list.
        var monsters = createUsingMonsters(message.BeforeMonsterList);
        if (message.HasBeforeBottle) monsters.Add(new(message.BeforeBottle));
        showResult(message.Result, monsters);
    }

    /// <summary>The last battle knows what the team has become.</summary>
    static void continuousResultHandler(S_CONTINUOUS_RESULT message) => showRepeatedResults(static results => results.LastOrDefault());
    static void spectateResultHandler(S_SPECTATE_RESULT message) => keepSpectated(message.Result);
    static void replayResultHandler(S_REPLAY_RESULT message) => showReplayed();
}
