using commdef;
using runtime.common;
using runtime.monster;

namespace runtime.scenario;

/// <summary>The campaign.</summary>
public sealed class Data
{
    /// <summary>Of each chapter, in each difficulty.</summary>
    public const int lastFloor = 7;

    /// <summary>The lent monster for the next battle.</summary>
    public AidInfo? aidInfo;
    /// <summary>By chapter: the highest difficulty there, and the last floor cleared in it.</summary>
    public readonly Dictionary<int, pb_scenario.Progress> progresses = [];
    /// <summary>Best times in milliseconds by battle.</summary>
    public readonly Dictionary<int, int> records = [];
    /// <summary>Difficulties that were just finished, by chapter. Who has told the player takes them out.</summary>
    public readonly Dictionary<int, DIFFICULTY> difficultyUnlocks = [];
    /// <summary>The chapter that was just finished for the first time; 0 once the player knows.</summary>
    public int scenarioCleared;
    /// <summary>How far the player may repeat a battle of this mode by itself.</summary>
    public int multiLevel;
    readonly ProgressMark mark = new();

    public int getMultiCount() => MultiBattles.count(multiLevel);

    public void setProgressUpdated(pb_scenario.Progress progress) => mark.set(progress);
    /// <summary>True once after the player has come further.</summary>
    public bool isProgressUpdated() => mark.take();

    public bool isComplete(int chapterId, DIFFICULTY difficulty, int floor) =>
        progresses.GetValueOrDefault(chapterId) is { } progress
        && (progress.Difficulty > difficulty || progress.Difficulty == difficulty && progress.Floor >= floor);

    public bool isComplete(int scenarioFloorId) =>
        DBC.scenarioFloors.GetValueOrDefault(scenarioFloorId) is { } row && isComplete(row.chapterId, row.difficulty, row.floor);

    public bool isChapterClear(int chapterId) => isComplete(chapterId, DIFFICULTY.DIFF_NORMAL, lastFloor);
    public bool isChapterActive(int chapterId) => chapterId == 1 || isChapterClear(chapterId - 1);

    /// <summary>The difficulty that the player is at.</summary>
    public DIFFICULTY getCurDiff(int chapterId) =>
        progresses.GetValueOrDefault(chapterId) is not { } progress ? 0
        : progress.Floor >= lastFloor && progress.Difficulty != DIFFICULTY.DIFF_HELL ? progress.Difficulty + 1
        : progress.Difficulty;
}
