/*
 * Finds the talk for a moment of the battle: entering a stage, enemies appearing, a turn or a
 * victory. The on... methods choose trigger and key by battle type, and find or the private open
 * searches the dialog table, leaving out talks already completed. The caller hands the result,
 * null included, to the public open with the step that comes next.
 */
using commdef;
using dbc;
using runtime.battle;
using runtime.common;
using static commdef.DIALOG_TRIGGER_TYPE;

/// <summary>The talks that belong to moments of a battle.</summary>
static class StageDialogs
{
    static Data battle => Runtime.battle;

    /// <summary>Shows the talk and goes on afterwards; without one it goes on at once.</summary>
    public static void open(DialogTemplate? dialog, Callback then)
    {
        if (dialog == null) then();
        else View.open(WINDOW_ID.DIALOG, new DialogSession { dialogId = dialog.id, onComplete = Handler.make(then) });
    }

    /// <summary>
    /// Scenario talks appear only while the floor is not yet complete; after that the guard fails
    /// and the result is null.
    /// </summary>
    public static DialogTemplate? onEnter() => battle.info.battleType switch
    {
        BATTLE_TYPE.BTL_TRAIN => find(DTT_TRAIN_SRART, battle.info.trainId, inThisStage),
        BATTLE_TYPE.BTL_SCENARIO when isNewFloor => find(DTT_SCENARIO_SRART, battle.info.scenarioFloorId, inThisStage),
        BATTLE_TYPE.BTL_DUNGEON => find(DTT_DUNGEON_START, (int)battle.info.dungeonType, onThisFloor),
        _ => null,
    };

    public static DialogTemplate? onSpawn() => battle.info.battleType switch
    {
        BATTLE_TYPE.BTL_TRAIN => find(DTT_TRAIN_SPAWN_ENEMY, battle.info.trainId, inThisStage),
        BATTLE_TYPE.BTL_SCENARIO when isNewFloor => find(DTT_SCENARIO_SPAWN_ENEMY, battle.info.scenarioFloorId, inThisStage),
        _ => null,
    };

    /// <summary>
    /// Here param2 is a turn, compared with the training's turnsTotal, and not a stage as in
    /// inThisStage.
    /// </summary>
    public static DialogTemplate? onTurn() =>
        battle.info.battleType == BATTLE_TYPE.BTL_TRAIN ? find(DTT_TRAIN_TURN, battle.info.trainId, static dialog => dialog.param2 == Runtime.train.turnsTotal) : null;

    /// <summary>
    /// Ask before the scenario floor is marked complete, or isNewFloor is false and its victory
    /// talk is lost. Training and scenario ignore param2 here, so the stage does not matter.
    /// </summary>
    public static DialogTemplate? onVictory() => battle.info.battleType switch
    {
        BATTLE_TYPE.BTL_TRAIN => find(DTT_TRAIN_VICTORY, battle.info.trainId),
        BATTLE_TYPE.BTL_SCENARIO when isNewFloor => find(DTT_SCENARIO_VICTORY, battle.info.scenarioFloorId),
        BATTLE_TYPE.BTL_DUNGEON => find(DTT_DUNGEON_VICTORY, (int)battle.info.dungeonType, onThisFloor),
        // Later rows of these two take the place of earlier ones.
        BATTLE_TYPE.BTL_RAID => open(DTT_RAID_VICTORY).LastOrDefault(),
        BATTLE_TYPE.BTL_FESTIVAL => open(DTT_FESTIVAL_BATTLE_VICTORY).LastOrDefault(static dialog => dialog.param1 == battle.info.festivalBattleId),
        _ => null,
    };

    static bool isNewFloor => !Runtime.scenario.isComplete(battle.info.scenarioFloorId);
    /// <summary>
    /// A param2 of 0 fits all stages, 2 only stage 2. onThisFloor has no such wildcard: there 0
    /// fits floor 0 alone.
    /// </summary>
    static bool inThisStage(DialogTemplate dialog) => dialog.param2 == 0 || dialog.param2 == battle.stageNum;
    static bool onThisFloor(DialogTemplate dialog) => dialog.param2 == battle.info.floor;

    /// <summary>
    /// Evaluated lazily, so completion is checked as the rows are read.
    /// </summary>
    static IEnumerable<DialogTemplate> open(DIALOG_TRIGGER_TYPE moment) =>
        DBC.dialogs.Values.Where(dialog => dialog.condition == moment && !Runtime.newbie.isDialogComplete(dialog));

    /// <summary>
    /// The first fitting row of the table wins. Without fits the test compares null with false,
    /// which lets the row pass.
    /// </summary>
    static DialogTemplate? find(DIALOG_TRIGGER_TYPE moment, int param1, Func<DialogTemplate, bool>? fits = null) =>
        open(moment).FirstOrDefault(dialog => dialog.param1 == param1 && fits?.Invoke(dialog) != false);
}
