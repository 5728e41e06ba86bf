/*
 * Carries out what the exit buttons ask. Next, rerun, back and town go through leave, which closes
 * the result and unloads the battle; backToMap then also brings up the windows behind it. Next and
 * rerun put a preparation window on top of those, chosen by findNext or findRerun from
 * info.battleType. info is still read after leave, so Runtime.battle has to outlast the unloading.
 * battle.test holds the formations for a rerun and is cleared after it.
 */
using commdef;
using dbc;
using runtime.chat;
using static WINDOW_ID;

/// <summary>Where the buttons lead. New battles begin in their own preparation windows.</summary>
public sealed partial class WindowResult
{
    /// <summary>A lesson stands before the next stage.</summary>
    bool scenarioNextTrain;

    static ScenarioFloor stage => DBC.scenarioFloors[info.scenarioFloorId];

    void onNextDisableClicked() => View.prompt(DBC.text.no_next_stage);

    void onNextClicked()
    {
        // A lesson in the way leads to the map instead of past it. The type is checked too,
        // because scenario battles alone set the flag anew and an older value may remain.
        if (scenarioNextTrain && info.battleType == BATTLE_TYPE.BTL_SCENARIO) backToMap();
        else if (findNext() is { } next)
        {
            // The windows behind come first, so that the preparation opens on top of them. When
            // findNext has nothing, the result stays open.
            backToMap();
            View.open(info.battleType == BATTLE_TYPE.BTL_TOWER ? PRETOWER : PREPARE, next);
        }
    }

    /// <summary>
    /// Floors count from one and battles from zero: after floor 3, index 3 is the fourth battle,
    /// taken on the same difficulty. A training looks for a stage first and for a dungeon floor
    /// after that.
    /// </summary>
    static object? findNext() => info.battleType switch
    {
        BATTLE_TYPE.BTL_SCENARIO => DBC.scenarios[stage.chapterId].battles.ElementAtOrDefault(stage.floor) is { } battle ? stageOf(battle, stage.difficulty) : null,
        BATTLE_TYPE.BTL_TRAIN => DBC.trains.GetValueOrDefault(info.trainId) is { } training ? stageOf(training) ?? floorOf(training) : null,
        _ => floorAt(info.floor + 1),
    };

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
    /// Looked up by key, so insertFloor isn't lowered by one as in stageOf.
    /// </summary>
    static object? floorOf(TrainTemplate training) => DBC.dungeonFloors.GetValueOrDefault(training.dungeonType)?.GetValueOrDefault(training.insertFloor);

    /// <summary>
    /// Past the last floor this is null, and onNextClicked then does nothing.
    /// </summary>
    static object? floorAt(int floor) => info.battleType switch
    {
        BATTLE_TYPE.BTL_DUNGEON => DBC.dungeonFloors[info.dungeonType].GetValueOrDefault(floor),
        BATTLE_TYPE.BTL_ATTRGEON => DBC.attrgeonFloors[info.attrgeonSchool].GetValueOrDefault(floor),
        BATTLE_TYPE.BTL_RELIGEON => DBC.religeonFloors[info.religeonId].GetValueOrDefault(floor),
        BATTLE_TYPE.BTL_TOWER => DBC.towerFloors[info.towerDifficulty].GetValueOrDefault(floor),
        _ => null,
    };

    void onRerunClicked()
    {
        if (info.battleType == BATTLE_TYPE.BTL_DEMO) rerunDemo();
        else if (findRerun() is var (window, param))
        {
            backToMap();
            // Without a parameter the player stays where backToMap has led.
            if (param != null) View.open(window, param);
        }
        // This comes last, because findRerun still needs the formations in battle.test.
        battle.test.clear();
    }

    /// <summary>The window that prepares this battle again; none leads back to the map only.</summary>
    static (WINDOW_ID window, object? param)? findRerun()
    {
        var test = battle.test;
        // The order within a chain matters when several formations are set: a guild war takes
        // tempMonsters, then the ally's formation, then the player's own.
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

    void rerunDemo()
    {
        leave();
        View.open(COLLECTION);
        // Put off until COLLECTION has been opened. The lambda captures nothing and reads
        // info.demoId when it runs.
        UIClock.callLater(static () => sys.dispatch(PrepareEvent.ENTER_DEMO, info.demoId));
    }

    void onBackClicked()
    {
        // After the beginner training no map window is opened; leave alone ends it.
        if (info.trainId == DBC.clientConstants.beginnerTrain)
        {
            leave();
            return;
        }
        backToMap();
        battle.test.clear();
    }

    void onTownClicked() => leave();

    void leave()
    {
        close();
        LevelManager.unloadBattle();
    }

    /// <summary>To the place that the battle was begun from.</summary>
    void backToMap()
    {
        leave();
        bool isDuel = info.battleType is BATTLE_TYPE.BTL_ARENA_NPC or BATTLE_TYPE.BTL_ARENA_CHALLENGE or BATTLE_TYPE.BTL_GUILDWAR or BATTLE_TYPE.BTL_GUILDWAR_NPC
            or BATTLE_TYPE.BTL_SIEGE or BATTLE_TYPE.BTL_RTA_LADDER or BATTLE_TYPE.BTL_AIARENA;
        // This has to come before the duel check, as a ladder battle is a duel too. A duel without
        // a window stack goes on to findWayBack like the rest.
        if (info.battleType == BATTLE_TYPE.BTL_RTA_LADDER && View.isOpen(LIVEROOM)) endWatching();
        else if (isDuel && View.hasStack()) View.releaseStack();
        else
            foreach (var (window, param) in findWayBack()) View.open(window, param);
    }

    static (WINDOW_ID window, object? param)[] findWayBack()
    {
        // backToMap opens these in array order, so the map pair lies beneath: a tower battle opens
        // WORLDMAP, WORLDUI, then TOWER with its difficulty.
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

    void onReplayClicked()
    {
        // Only close, not leave: the battle must stay loaded to be played back.
        close();
        sys.dispatch(BattleEvent.PLAYBACK_START);
    }

    /// <summary>
    /// The result isn't closed for SHARE, and the button stays until onShareComplete is called.
    /// </summary>
    static void onShareClicked() =>
        View.open(SHARE, new ChatShareData { type = SHARE_TYPE.LAST_BATTLE, title = DBC.text.share_replay, description = DBC.text.watch_this_replay });

    /// <summary>A battle is shared once.</summary>
    public void onShareComplete() => shareBtn.node.active = false;

    public void exitRTAWatch()
    {
        // Unlike leave, this doesn't unload the battle itself; what follows is left to the event
        // that endWatching sends.
        close();
        endWatching();
    }

    static void endWatching()
    {
        // Spectating goes before a replay if both are set, and with neither nothing is sent.
        if (battle.isSpectate) sys.dispatch(RTAEvent.SPECTATE_END);
        else if (battle.isReplay) sys.dispatch(RTAEvent.REPLAY_END);
    }
}
