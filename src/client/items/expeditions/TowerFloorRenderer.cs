/*
 * Draws one tower floor for WindowTower.curDifficulty, with its enemies, rewards and the button
 * that fits the player's progress. data is just the floor number; refresh looks up the rest and
 * keeps the TowerFloor for the click handlers. Progress decides between cleared, next and locked,
 * while the first reward follows a separate history value.
 */
using System.Globalization;
using commdef;
using dbc;

/// <summary>A floor of the tower.</summary>
public sealed class TowerFloorRenderer : ListItem
{
    public int normalEnemySize = 76, bossEnemySize = 92, normalFloorSize = 40, bossFloorSize = 52;

    [Part] Image lockIcon;
    [Part] Text nameLabel;
    [Part] DataList enemyList;
    [Part] Button battleBtn, testBtn, recordBtn;
    [Part] ItemCell rewardCell, firstCell;
    [Part] Box clearBgImage, firstGroup;

    TowerFloor floor;

    protected override void onAwake()
    {
        // Both buttons open the same window. refresh shows testBtn on cleared floors and battleBtn
        // on the next one, so they are not seen together.
        battleBtn.onClick = testBtn.onClick = openPrepareBattle;
        recordBtn.onClick = onRecordClick;
        rewardCell.button!.onClick = onRewardClick;
        firstCell.button!.onClick = onFirstClick;
        enemyList.registerDeco(["size"]);
    }

    public override void refresh()
    {
        // data must be a boxed int, and the table of the current difficulty must hold that floor.
        int number = (int)data!;
        floor = DBC.towerFloors[WindowTower.curDifficulty][number];
        // Floors whose number is a multiple of TowerTheme.floors count as boss floors and get a
        // larger, coloured number.
        bool isBoss = number % TowerTheme.floors == 0;
        nameLabel.text = number.ToString("00", CultureInfo.InvariantCulture);
        nameLabel.style = nameLabel.style with { size = isBoss ? bossFloorSize : normalFloorSize };
        nameLabel.color = isBoss ? Config.color.fontFull : Config.color.white;
        showEnemies(Runtime.tower.getTheme(WindowTower.curDifficulty, number));

        int progress = Runtime.tower.getFloor(WindowTower.curDifficulty);
        bool isCleared = progress >= number;
        var drop = DBC.towerDrops.GetValueOrDefault(number);
        show(rewardCell, rewardCell.node, drop?.normalReward, !isCleared);
        // History and progress can differ: with history 20 and progress 5, floor 10 is not
        // cleared, yet its first reward is no longer shown.
        show(firstCell, firstGroup, Runtime.tower.getHistory(WindowTower.curDifficulty) < number ? drop?.firstReward : null, !isCleared);
        clearBgImage.active = testBtn.node.active = isCleared;
        // With progress 12, floors up to 12 are cleared, 13 can be fought and 14 onwards are
        // locked.
        lockIcon.node.active = number > progress + 1;
        battleBtn.node.active = number == progress + 1;
    }

    void showEnemies(TowerTheme? theme)
    {
        // An id of 0 is an empty slot, and the last filled one is what the row shows. At least one
        // must be filled, for Last throws when it finds none.
        Enemy[] enemies = theme == null ? [] : DBC.towerEnemies[theme.enemies.Last(static id => id != 0)].getList();
        enemyList.fill(enemies);
        // Sizes go to the enemies just filled in, so this has to follow fill.
        foreach (var enemy in enemies) enemyList.decorate(enemy, "size", enemy.type == UNIT_TYPE.UNIT_BOSS ? bossEnemySize : normalEnemySize);
    }

    static void show(ItemCell cell, Node around, TowerReward? reward, bool isActive)
    {
        // around is what vanishes without a reward: the cell itself for the normal one, the whole
        // group for the first one.
        around.active = reward != null;
        if (reward == null) return;
        cell.data = reward;
        cell.refresh();
        cell.decorate("active", isActive ? 1 : 0);
    }

    void openPrepareBattle() => View.open(WINDOW_ID.PRETOWER, floor);
    void onRecordClick() => View.open(WINDOW_ID.STRATEGY, floor);
    void onRewardClick() => showHelp(DBC.towerDrops.GetValueOrDefault(floor.floor)?.normalReward);
    void onFirstClick() => showHelp(DBC.towerDrops.GetValueOrDefault(floor.floor)?.firstReward);

    static void showHelp(TowerReward? reward)
    {
        if (reward != null) View.open(WINDOW_ID.ITEMHELP, reward);
    }
}
