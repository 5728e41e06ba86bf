/*
 * Draws one row of a chapter, either a battle floor or a training, and opens its preparation
 * window. refresh picks the show overload by the type of data; it fills floor or train and clears
 * the other, and the click handlers rely on that. The static fields are shared by the rows and
 * decide difficulty and locks, so they must be set before a row refreshes. Starting goes through
 * StageButtons, which refuses while battles repeat.
 */
using commdef;
using dbc;

/// <summary>A stage of a chapter, or a training that stands between two stages.</summary>
public sealed class ScenarioFloorRenderer : ListItem
{
    /// <summary>
    /// A floor with number 7 puts its enemies in the boss list. A training shows at most three
    /// enemies.
    /// </summary>
    const int bossFloor = 7, shownEnemies = 3;

    /// <summary>What the chapter that is open tells its rows, before it refreshes them.</summary>
    public static DIFFICULTY curDifficulty = DIFFICULTY.DIFF_NORMAL;
    public static int maxUnlockFloor, unclearedTrainFloor;

    [Part] Text nameLabel, rewardLabel;
    [Part] DataListVirtual enemiyList, bossList;
    [Part] Box enableObj, disableObj;
    [Part] Button battleBtn, trainBtn;

    public Button battleButton => battleBtn;
    [Part] Image lockIcon;
    [Part] ItemCell rewardCell;

    ScenarioFloor? floor;
    TrainTemplate? train;

    protected override void onAwake()
    {
        battleBtn.onClick = openPrepareBattle;
        battleBtn.onDisableClick = StageButtons.explainBusy;
        trainBtn.onClick = openPrepareTrain;
        rewardCell.button!.onClick = onRewardClick;
        rewardCell.decorate("active", 1);
    }

    public override void refresh()
    {
        if (data is ScenarioBattle battle) show(battle);
        else if (data is TrainTemplate training) show(training);
        battleBtn.disabled = StageButtons.isBusy;
    }

    void show(ScenarioBattle battle)
    {
        train = null;
        // A battle has one floor id per difficulty. If the table lacks the id, floor is null: the
        // row then has no enemies and no reward, and StageButtons.open does nothing with a null
        // stage.
        floor = DBC.scenarioFloors.GetValueOrDefault(curDifficulty switch
        {
            DIFFICULTY.DIFF_NORMAL => battle.normalId,
            DIFFICULTY.DIFF_HARD => battle.hardId,
            DIFFICULTY.DIFF_HELL => battle.hellId,
            _ => 0,
        });
        (battleBtn.node.active, trainBtn.node.active) = (true, false);
        nameLabel.text = strutil.param(DBC.text.n_floor, battle.floor);
        bool isDone = Runtime.scenario?.isComplete(battle.chapterId, curDifficulty, battle.floor) == true;
        // The reward is shown only until the floor is complete on this difficulty, and only if its
        // row is marked visible.
        showReward(floor != null && !isDone && DBC.scenarioRewards.GetValueOrDefault(floor.id) is { visible: true } reward ? reward : null);
        Enemy[] enemies = floor == null ? [] : DBC.scenarioEnemies[floor.enemyId].getList();
        bool isBoss = floor?.floor == bossFloor;
        fill(isBoss ? [] : enemies, isBoss ? enemies : []);
        // With maxUnlockFloor 4, floor 5 is locked and floor 4 is open. If unclearedTrainFloor is
        // 4 as well, floor 4 stays locked until the training is done.
        showLock(battle.floor > maxUnlockFloor || battle.floor == unclearedTrainFloor);
    }

    void show(TrainTemplate training)
    {
        (floor, train) = (null, training);
        (battleBtn.node.active, trainBtn.node.active) = (false, true);
        nameLabel.text = strutil.param(DBC.text.labelled, DBC.getDefname(DEFNAMES.BATTLE_TYPE, BATTLE_TYPE.BTL_TRAIN), training.name);
        // The enemies come from the wave whose key equals waveCount, so that key must exist in the
        // stages of the training.
        fill([.. DBC.trainStages[training.id][training.waveCount].enemies.Take(shownEnemies).Select(static enemy => enemy.getEnemy())], []);
        showReward(Runtime.train?.clearedIds.Contains(training.id) == true ? null : training);
        // A training opens together with the floor it is tied to: insertFloor 4 is locked at
        // maxUnlockFloor 3 and open at 4.
        showLock(maxUnlockFloor < training.insertFloor);
    }

    void fill(Enemy[] enemies, Enemy[] bosses)
    {
        (enemiyList.datas, bossList.datas) = (enemies, bosses);
        // Both lists are refreshed, the empty one too, so that a row which showed a boss before
        // doesn't keep it.
        enemiyList.refresh();
        bossList.refresh();
        // The name gives way to the boss list and comes back when there is no boss.
        nameLabel.node.active = bosses.Length == 0;
    }

    void showLock(bool isLocked)
    {
        enableObj.active = !isLocked;
        disableObj.active = isLocked;
        lockIcon.node.active = isLocked;
    }

    void showReward(object? reward)
    {
        rewardLabel.node.active = rewardCell.node.active = reward != null;
        if (reward == null) return;
        rewardCell.data = reward;
        rewardCell.refresh();
    }

    void openPrepareBattle() => StageButtons.open(WINDOW_ID.PREPARE, floor);
    void openPrepareTrain() => StageButtons.open(WINDOW_ID.PRETRAIN, train);

    void onRewardClick()
    {
        // For a training floor is null, so the next check ends the method after this call.
        if (train != null) StageButtons.showReward(train);
        if (floor == null || DBC.scenarioRewards.GetValueOrDefault(floor.id) is not { } reward) return;
        // A scroll is described by the reward itself, but the rainbowmon comes from the chapter of
        // the floor.
        if (reward.type == SCENARIO_FIRST_DROP.SFD_SCROLL) StageButtons.showScroll(reward.param, reward.count);
        else if (reward.type == SCENARIO_FIRST_DROP.SFD_RAINBOWMON) View.open(WINDOW_ID.MONSTER_BRIEF, DBC.monsters[DBC.scenarios[floor.chapterId].lootRainbowmon]);
    }
}
