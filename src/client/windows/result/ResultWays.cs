/*
 * Works out where the battle held in Runtime.battle can lead, but opens and closes no window
 * itself. findNext gives the table row of the following stage or floor, findRerun a window with
 * its parameter, and findWayBack a list of windows in order. Each switches on info.battleType and
 * reads the ids that belong to that type. Null or an empty list means that the type has nowhere to
 * lead.
 */
using commdef;
using dbc;
using runtime.battle;
using static WINDOW_ID;

/// <summary>Where each battle leads. New ones begin in their own preparation windows.</summary>
static class ResultWays
{
    /// <summary>
    /// Nothing is cached: an answer follows whatever battle Runtime holds at the moment of the
    /// call.
    /// </summary>
    static Data battle => Runtime.battle;
    static BattleInfo info => Runtime.battle.info;
    /// <summary>
    /// The index has no fallback, so scenarioFloorId must name a row; the scenario arms alone read
    /// this. Its floor counts from one while a chapter's battles count from zero, so after floor 3
    /// findNext takes index 3, the fourth battle.
    /// </summary>
    static ScenarioFloor stage => DBC.scenarioFloors[info.scenarioFloorId];

    /// <summary>Whoever comes from a duel finds the windows as he has left them.</summary>
    public static bool isDuel => info.battleType is BATTLE_TYPE.BTL_ARENA_NPC or BATTLE_TYPE.BTL_ARENA_CHALLENGE or BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_GUILDWAR_NPC
        or BATTLE_TYPE.BTL_SIEGE or BATTLE_TYPE.BTL_RTA_LADDER or BATTLE_TYPE.BTL_AIARENA;

    /// <summary>The stage or floor behind this one.</summary>
    public static object? findNext() => info.battleType switch
    {
        BATTLE_TYPE.BTL_SCENARIO => DBC.scenarios[stage.chapterId].battles.ElementAtOrDefault(stage.floor) is { } battle ? stageOf(battle, stage.difficulty) : null,
        BATTLE_TYPE.BTL_TRAIN => DBC.trains.GetValueOrDefault(info.trainId) is { } training ? stageOf(training) ?? floorOf(training) : null,
        _ => floorAt(info.floor + 1),
    };

    /// <summary>
    /// Whatever is neither normal nor hard takes hellId. An id without a row gives null: no next
    /// stage for a scenario, while a training is sent on to floorOf.
    /// </summary>
    static ScenarioFloor? stageOf(ScenarioBattle battle, DIFFICULTY difficulty) => DBC.scenarioFloors.GetValueOrDefault(difficulty switch
    {
        DIFFICULTY.DIFF_NORMAL => battle.normalId,
        DIFFICULTY.DIFF_HARD => battle.hardId,
        _ => battle.hellId,
    });

    /// <summary>The stage or floor that a training prepares for.</summary>
    static ScenarioFloor? stageOf(TrainTemplate training) =>
        DBC.scenarios.GetValueOrDefault(training.scenarioId)?.battles.ElementAtOrDefault(training.insertFloor - 1) is { } battle
            ? stageOf(battle, DIFFICULTY.DIFF_NORMAL) : null;

    /// <summary>
    /// insertFloor is a key here but a position in stageOf: 4 means key 4 in the dungeon's table,
    /// yet battles[3] in the chapter.
    /// </summary>
    static object? floorOf(TrainTemplate training) => DBC.dungeonFloors.GetValueOrDefault(training.dungeonType)?.GetValueOrDefault(training.insertFloor);

    /// <summary>
    /// The table for the dungeon, school or tower must exist, but the floor may be missing.
    /// findNext relies on that: floor + 1 beyond the last row gives null and no exception.
    /// </summary>
    static object? floorAt(int floor) => info.battleType switch
    {
        BATTLE_TYPE.BTL_DUNGEON => DBC.dungeonFloors[info.dungeonType].GetValueOrDefault(floor),
        BATTLE_TYPE.BTL_ATTRGEON => DBC.attrgeonFloors[info.attrgeonSchool].GetValueOrDefault(floor),
        BATTLE_TYPE.BTL_RELIGEON => DBC.religeonFloors[info.religeonId].GetValueOrDefault(floor),
        BATTLE_TYPE.BTL_TOWER => DBC.towerFloors[info.towerDifficulty].GetValueOrDefault(floor),
        _ => null,
    };

    /// <summary>The window that prepares this battle again; none leads back to the map only.</summary>
    public static (WINDOW_ID window, object? param)? findRerun()
    {
        var test = battle.test;
        // The first formation that isn't null becomes the parameter: in a siege a shared one wins
        // over tempMonsters, in the arena tempMonsters wins. As ?? groups from the right, the one
        // cast on the last operand turns the whole chain into an object. A null parameter still
        // names a window, while a null answer means that none is known for the type.
        return info.battleType switch
        {
            BATTLE_TYPE.BTL_SCENARIO => (PREPARE, stage),
            BATTLE_TYPE.BTL_DUNGEON or BATTLE_TYPE.BTL_ATTRGEON or BATTLE_TYPE.BTL_RELIGEON => (PREPARE, floorAt(info.floor)),
            BATTLE_TYPE.BTL_ARENA_CHALLENGE => (PREARENA, test.tempMonsters ?? (object?)test.shareFormation),
            BATTLE_TYPE.BTL_TOWER => (PRETOWER, floorAt(info.floor)),
            BATTLE_TYPE.BTL_GUILDWAR => (PREGWAR, test.tempMonsters ?? test.gwarAllyFormation ?? (object?)test.gwarSelfFormation),
            BATTLE_TYPE.BTL_RIFT => (PRERIFT, DBC.rifts.GetValueOrDefault(info.riftBossId)),
            BATTLE_TYPE.BTL_RAID => (PRERAID, DBC.raids.GetValueOrDefault(info.raidSchool)),
            BATTLE_TYPE.BTL_SIEGE => (PRESIEGE, test.shareFormation ?? test.siegePreset ?? test.siegeFormation ?? test.siegeSelfFormation ?? (object?)test.tempMonsters),
            BATTLE_TYPE.BTL_TRAIN => (PRETRAIN, DBC.trains.GetValueOrDefault(info.trainId)),
            BATTLE_TYPE.BTL_RTA_FRIENDLY => (NONE, null),
            BATTLE_TYPE.BTL_GUILDBOSS => (PREGBOSS, Runtime.gboss?.bosses.GetValueOrDefault(info.guildBossId)),
            BATTLE_TYPE.BTL_AIARENA => (PREAIA, test.tempMonsters ?? (object?)test.shareFormation),
            BATTLE_TYPE.BTL_FESTIVAL => (PREFESTIVAL, Runtime.festival?.getBattle(info.festivalBattleId)),
            _ => null,
        };
    }

    /// <summary>The windows that lead to the place that the battle was begun from.</summary>
    public static (WINDOW_ID window, object? param)[] findWayBack()
    {
        // Both map windows get the same place and the further ones follow in the given order: a
        // siege yields WORLDMAP, WORLDUI, SIEGEMAP, SIEGE. A demo passes the map by, and a
        // festival battle that isn't found leads to the map alone.
        static (WINDOW_ID, object?)[] map(object? place, params (WINDOW_ID, object?)[] further) => [(WORLDMAP, place), (WORLDUI, place), .. further];
        return info.battleType switch
        {
            BATTLE_TYPE.BTL_SCENARIO => map(stage),
            BATTLE_TYPE.BTL_DUNGEON or BATTLE_TYPE.BTL_ATTRGEON or BATTLE_TYPE.BTL_RELIGEON =>
                map(null, (LOBBY_DUNGEON, DBC.clientConstants.dungeonJumpId), (DUNGEON, floorAt(info.floor))),
            BATTLE_TYPE.BTL_ARENA_NPC or BATTLE_TYPE.BTL_ARENA_CHALLENGE => map(null, (ARENA, null)),
            BATTLE_TYPE.BTL_TOWER => map(null, (TOWER, info.towerDifficulty)),
            BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_GUILDWAR_NPC => map(null, (GUILDWAR, null)),
            BATTLE_TYPE.BTL_RIFT => map(null, (ABYSS, null)),
            BATTLE_TYPE.BTL_RAID => map(null, (RAID, null)),
            BATTLE_TYPE.BTL_SIEGE => map(null, (SIEGEMAP, null), (SIEGE, null)),
            BATTLE_TYPE.BTL_TRAIN => map(DBC.trains.GetValueOrDefault(info.trainId) is { } training ? stageOf(training) : null),
            BATTLE_TYPE.BTL_RTA_LADDER => map(null, (RTA, null), (RTAUI, null)),
            BATTLE_TYPE.BTL_GUILDBOSS => map(null, (GUILDBOSS, null)),
            BATTLE_TYPE.BTL_AIARENA => map(null, (AIARENA, null)),
            BATTLE_TYPE.BTL_DEMO => [(COLLECTION, null), (MODEL, info.demoId)],
            BATTLE_TYPE.BTL_FESTIVAL => Runtime.festival?.getBattle(info.festivalBattleId) is { } fair
                ? map(null, (DBC.festivals[fair.festivalId].battleWindowId, info.festivalBattleId)) : map(null),
            _ => [],
        };
    }
}
