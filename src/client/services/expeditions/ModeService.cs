using commdef;
using dbc;
using pb_common;
using runtime.battle;
using runtime.continuous;
using setting.battle;
using Data = runtime.battle.Data;

namespace module.service;

/// <summary>
/// What all modes share whose battles are fought against the game: a battle begins with its record and its place, and ends with
/// a result. What happens between them is the same for every battle.
/// </summary>
public abstract class ModeService : ServiceBase
{
    protected static Data battle => Runtime.battle;

    /// <summary>A battle as the tables have it.</summary>
    /// <param name="enemies">Templates of those that wait there. A 0 stands for nobody.</param>
    /// <param name="picture">Chooses the loading picture among those of the mode.</param>
    protected sealed record Place(BattleInfo info, int sceneId, int stageMax, IEnumerable<int> enemies, int picture = 0)
    {
        /// <summary>The mode whose loading pictures are shown.</summary>
        public BATTLE_TYPE pictures { get; init; } = info.battleType;
        /// <summary>What is shown instead of its own scene for a while.</summary>
        public int terrain { get; init; } = sceneId;
        /// <summary>Of skills that nobody there has of his own.</summary>
        public IEnumerable<PreloadItem> effects { get; init; } = [];
    }

    /// <summary>A battle of the player's own.</summary>
    /// <param name="place">Null if the tables don't have it.</param>
    /// <param name="figures">Templates of the monsters that come along.</param>
    /// <param name="prepare">What the mode adds to the record.</param>
    protected static void enter(Place? place, IEnumerable<int> figures, Action? prepare = null) => begin(place, figures, prepare ?? (static () => { }));

    /// <summary>The same in a mode whose battles may follow each other by themselves. Then nobody has to play.</summary>
    protected static void enterRepeatable(Place? place, IEnumerable<int> figures, Action? prepare = null) => begin(place, figures, () =>
    {
        if (Runtime.continuous is { isRunning: true } row) (battle.isAuto, battle.isForceAuto) = (true, !row.stopReserved);
        prepare?.Invoke();
    });

    /// <summary>Against a team of other players. The windows come back after it, but not the one that prepared it.</summary>
    /// <param name="preparation">It is closed as soon as the battle begins.</param>
    protected static void duel(WINDOW_ID preparation, Place? place, IEnumerable<int> figures, bool isAuto = false, Action? prepare = null) => begin(place, figures, () =>
    {
        battle.isAuto = isAuto;
        prepare?.Invoke();
        View.close(preparation);
        View.saveStack();
    });

    /// <summary>A battle of somebody else. The windows come back after it.</summary>
    protected static void spectate(Place? place, IEnumerable<int> figures, SpectateCommon common, Action? prepare = null) => begin(place, figures, () =>
    {
        updateSpectateData(common);
        prepare?.Invoke();
        View.saveStack();
    });

    protected static void replay(Place? place, IEnumerable<int> figures, long userId, Action? prepare = null) => begin(place, figures, () =>
    {
        updateReplayData(userId);
        prepare?.Invoke();
        View.saveStack();
    });

    static void begin(Place? place, IEnumerable<int> figures, Action prepare)
    {
        if (place == null || !DBC.scenes.TryGetValue(place.terrain, out var terrain))
        {
            Log.printError("The tables have no place for this battle");
            failEntry(unknownResult);
            return;
        }
        createBattleData(place);
        prepare();
        battle.preloadItems = duplicatePreloadRemove(collectPreloadResources(place.enemies.Concat(figures)).Concat(place.effects));
        View.loadingScreen.setLoading(place.pictures, place.picture);
        LevelManager.loadBattle(terrain, battle.preloadItems);
        View.masker.opening(0.5f);
    }

    static void createBattleData(Place place)
    {
        battle.clear();
        battle.info = place.info;
        battle.sceneId = place.sceneId;
        battle.stageMax = place.stageMax;
        battle.myUserId = Runtime.user.id;
        battle.isAuto = Setting.battle.isAuto;
        battle.speedIndex = Setting.battle.speedIndex;
        battle.info.enemies = [.. place.enemies];
    }

    /// <summary>Everything that shows in the battle is loaded before it, each thing once.</summary>
    protected static PreloadItem[] collectPreloadResources(IEnumerable<int> monsters) => duplicatePreloadRemove(
        monsters.Distinct().Select(DBC.monsters.GetValueOrDefault).OfType<MonsterTemplate>().SelectMany(getMonsterPreloadItems).Concat(getBubbleItems()));

    /// <summary>Who waits in the stages of a dungeon of any kind.</summary>
    protected static IEnumerable<int> getEnemies(int[] stages) =>
        stages.Select(DBC.dungeonEnemies.GetValueOrDefault).OfType<DungeonEnemy>().SelectMany(static stage => stage.getList()).Select(static enemy => enemy.template);

    /// <param name="monsters">Ids by position; 0 where nobody stands.</param>
    protected static IEnumerable<FormationMonster> getFormation(int[] monsters) => parseFormation(new() { monsters = monsters }, null);

    /// <summary>Somebody always leads, the first one if the player chose nobody.</summary>
    protected static int getLeaderPosition(Formation formation) => Math.Max(formation.leaderIndex, 0) + 1;

    /// <param name="monsters">With what they have learned; null where nobody learns.</param>
    protected static void showResult(pb_common.BattleResult result, List<UsingMonster>? monsters = null) => showResult(new runtime.battle.BattleResult(result), monsters);

    protected static void showResult(runtime.battle.BattleResult result, List<UsingMonster>? monsters)
    {
        (battle.results, battle.usingMonsters) = ([result], monsters);
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }

    /// <summary>Battles that followed each other have come to their end.</summary>
    /// <param name="choose">Finds the battle whose monsters are shown.</param>
    protected static void showRepeatedResults(Func<List<RepeatedResult>, RepeatedResult?>? choose = null)
    {
        var row = Runtime.continuous;
        battle.results = [.. row.results.Select(static one => one.res)];
        battle.usingMonsters = choose == null ? null : choose(row.results)?.monsters ?? [];
        row.clearBackground();
        row.clearResult();
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }

    protected static RepeatedResult? firstWithMonsters(List<RepeatedResult> results) => results.Find(static one => one.monsters != null);

    /// <summary>Whoever watches is told at the end of what he sees.</summary>
    protected static void keepSpectated(BATTLE_RESULT result) => battle.spectateResult = new(result);

    protected static void showReplayed()
    {
        battle.replayResult = new();
        sys.dispatch(BattleNotification.SHOW_RESULT);
    }

    /// <summary>The player has come further in a dungeon.</summary>
    protected static void announceProgress()
    {
        sys.dispatch(DungeonNotification.PROGRESS_UPDATE);
        sys.dispatch(PaymentNotification.RECHECK_CONDITION_PACK, PROGRESS_PACK_CONDITION.PPC_CLEAR_ANY_DUNGEON_B5);
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.DUNGEON_RIFT);
    }

    /// <summary>Some challenges ask whom the player lets his monsters attack.</summary>
    protected static void announceFocus(string notification)
    {
        sys.dispatch(notification);
        sys.dispatch(QuestNotification.RECHECK_CLIENT_CHALLENGE);
    }
}
