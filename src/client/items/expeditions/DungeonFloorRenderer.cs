/*
 * Shows one row of a dungeon list, which is a dungeon, school or religeon floor or a training, and
 * opens the matching preparation window. refresh casts data to each of the four types, keeps the
 * results in fields and draws the first that fits; the click handlers read the same fields later.
 * Floors go through showBoss, showBattle and showReward in turn, while showTrain borrows a floor's
 * boss and sets the buttons and the lock itself.
 */
using System.Globalization;
using dbc;
using runtime.dungeon;
using runtime.religeon;
using runtime.user;

/// <summary>A floor of a dungeon with its guardian, or a training that stands between two floors.</summary>
public sealed class DungeonFloorRenderer : ListItem
{
    [Part] Box infoGroup, titleGroup, rewardObj;
    [Part] DataListVirtual monsterList;
    [Part] Box normalBg, heroicBg;
    [Part] Image attrImage, heroicIcon, lockIcon;
    [Part] Text levelLabel, nameLabel, titleLabel, floorLabel, rewardLabel;
    [Part] CountBar starbar;
    [Part] Button battleBtn, trainBtn;
    [Part] ItemCell rewardItem;

    DungeonFloorInfo? dungeon;
    TrainTemplate? train;
    AttrdungeonFloorInfo? attrdungeon;
    ReligeonFloorInfo? religeon;

    protected override void onAwake()
    {
        battleBtn.onClick = openPrepareBattle;
        battleBtn.onDisableClick = StageButtons.explainBusy;
        trainBtn.onClick = openPrepareTrain;
        rewardItem.button!.onClick = onRewardClick;
        rewardItem.decorate("active", 1);
    }

    public override void refresh()
    {
        dungeon = data as DungeonFloorInfo;
        train = data as TrainTemplate;
        attrdungeon = data as AttrdungeonFloorInfo;
        religeon = data as ReligeonFloorInfo;
        if (dungeon != null) showDungeon(dungeon);
        else if (train != null) showTrain(train);
        else if (attrdungeon != null) showAttrdungeon(attrdungeon);
        else if (religeon != null)
        {
            showBoss(DBC.religeonFloors[religeon.id][religeon.floor].enemyIds, religeon.floor, isHeroic: false);
            // Here clearOffset alone decides, whereas the other two kinds of floor also ask
            // whether their dungeon or school is open.
            showBattle(religeon.clearOffset <= 1);
            showReward(null, "");
        }
        // While StageButtons is busy the battle button is disabled, and a click on it goes to
        // explainBusy instead.
        battleBtn.disabled = StageButtons.isBusy;
    }

    void showDungeon(DungeonFloorInfo info)
    {
        var floor = DBC.dungeonFloors[info.dungeonType][info.floor];
        showBoss(floor.enemyIds, info.floor, info.floor >= DBC.dungeonConstants.heroicFloor);
        showBattle(info.clearOffset <= 1 && Runtime.dungeon.isOpen(info.dungeonType));
        // The reward is passed on if the floor has a rune star and it was not yet collected.
        // Otherwise null hides the reward box, while the loot text is set either way.
        showReward(floor.clearRuneStar >= 1 && !info.clearRewardGetted ? floor : null, floor.lootDesc);
    }

    /// <summary>Each school has its hours.</summary>
    void showAttrdungeon(AttrdungeonFloorInfo info)
    {
        showBoss(DBC.attrgeonFloors[info.school][info.floor].enemyIds, info.floor, isHeroic: false);
        var schedule = Runtime.attrgeon?.schedules.GetValueOrDefault(info.school);
        // Open means that nextTime has run down to 0 and remainTime still has seconds left. A
        // missing schedule fails the pattern and counts as closed.
        showBattle(info.clearOffset <= 1 && schedule is { nextTime.remainSecond: 0, remainTime.remainSecond: > 0 });
        showReward(null, "");
    }

    void showTrain(TrainTemplate training)
    {
        // The 0 leaves the floor label empty. This call must come before the two group switches
        // below, because showBoss turns infoGroup on and titleGroup off.
        showBoss(DBC.dungeonFloors[training.dungeonType][training.insertFloor].enemyIds, 0, isHeroic: false);
        infoGroup.active = false;
        titleGroup.active = true;
        titleLabel.text = training.name;
        // A training placed at floor 5 opens as soon as getFloor returns 4, provided the dungeon
        // itself is open.
        bool isOpen = Runtime.dungeon.isOpen(training.dungeonType) && Runtime.dungeon.getFloor(training.dungeonType) >= training.insertFloor - 1;
        battleBtn.node.active = false;
        trainBtn.node.active = isOpen;
        lockIcon.node.active = !isOpen;
        showReward(training, "");
    }

    void showBattle(bool isOpen)
    {
        trainBtn.node.active = false;
        battleBtn.node.active = isOpen;
        lockIcon.node.active = !isOpen;
    }

    /// <summary>The guardian of the last wave.</summary>
    /// <param name="number">0 for none.</param>
    void showBoss(int[] waves, int number, bool isHeroic)
    {
        // Zero ids are passed over: waves of 11, 12 and 0 give the boss of 12. At least one id
        // must be non-zero, since Last throws when nothing matches.
        var boss = DBC.dungeonEnemies[waves.Last(static id => id != 0)].boss;
        var template = DBC.monsters[boss.template];
        (infoGroup.active, titleGroup.active) = (true, false);
        monsterList.fill([boss]);
        attrImage.sprite = Config.sprite.getSchoolIcon(template.school);
        levelLabel.text = strutil.param(DBC.text.lv_n, boss.level);
        nameLabel.text = template.name;
        starbar.count = boss.star;
        normalBg.active = !isHeroic;
        heroicBg.active = isHeroic;
        heroicIcon.node.active = isHeroic;
        // Floor 7 reads as 07; a heroic floor or number 0 leaves the label blank.
        floorLabel.text = number > 0 && !isHeroic ? number.ToString("00", CultureInfo.InvariantCulture) : "";
    }

    void showReward(object? reward, string loot)
    {
        rewardLabel.text = loot;
        rewardObj.active = reward != null;
        if (reward == null) return;
        rewardItem.data = reward;
        rewardItem.refresh();
    }

    /// <summary>
    /// The window receives the floor's template row, looked up again from the ids, and not the info
    /// object that the list holds.
    /// </summary>
    void openPrepareBattle() => StageButtons.open(WINDOW_ID.PREPARE,
        dungeon != null ? DBC.dungeonFloors[dungeon.dungeonType][dungeon.floor]
        : attrdungeon != null ? DBC.attrgeonFloors[attrdungeon.school][attrdungeon.floor]
        : religeon != null ? DBC.religeonFloors[religeon.id][religeon.floor] : null);

    void openPrepareTrain() => View.open(WINDOW_ID.PRETRAIN, train);

    void onRewardClick()
    {
        if (train != null) StageButtons.showReward(train);
        // A training leaves here after its own help was opened. School and religeon floors have
        // neither field set, and refresh hides their reward box anyway.
        if (dungeon == null) return;
        var floor = DBC.dungeonFloors[dungeon.dungeonType][dungeon.floor];
        // Builds a rune just for the help window, from the quality and star in the floor's row.
        View.open(WINDOW_ID.ITEMHELP, new UserRune { quality = floor.clearRuneQuality, star = floor.clearRuneStar, count = 1 });
    }
}
