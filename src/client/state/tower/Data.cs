using commdef;
using dbc;
using runtime.monster;

namespace runtime.tower;

public sealed class Data
{
    /// <summary>The lent monster for the next battle.</summary>
    public AidInfo? aidInfo;
    /// <summary>Null while no floors are fought one after the other.</summary>
    public RepeatInfo? repeatInfo;
    /// <summary>The highest floor cleared since the tower was made anew, and ever.</summary>
    public int normalProgress, hardProgress, normalProgressHistory, hardProgressHistory;
    /// <summary>When it is made anew, in seconds of UTC.</summary>
    public long resetUTC;
    /// <summary>One for each ten floors.</summary>
    public int[] normalThemes = [], hardThemes = [];

    public int getFloor(TOWER_DIFFICULTY difficulty) => difficulty == TOWER_DIFFICULTY.TD_HARD ? hardProgress : normalProgress;
    public int getHistory(TOWER_DIFFICULTY difficulty) => difficulty == TOWER_DIFFICULTY.TD_HARD ? hardProgressHistory : normalProgressHistory;

    /// <param name="floor">From 1.</param>
    public TowerTheme? getTheme(TOWER_DIFFICULTY difficulty, int floor)
    {
        int theme = (difficulty == TOWER_DIFFICULTY.TD_HARD ? hardThemes : normalThemes).ElementAtOrDefault((floor - 1) / TowerTheme.floors);
        return DBC.towerThemes.GetValueOrDefault(theme)?.GetValueOrDefault((floor - 1) % TowerTheme.floors + 1);
    }
}

/// <summary>Climbs to the end of the ten floors, as long as the battles are won.</summary>
public sealed class RepeatInfo
{
    public TOWER_DIFFICULTY difficulty;
    public int currentFloor, targetFloor;
    /// <summary>The player wants to end it after this battle.</summary>
    public bool stopReserved;
    public readonly List<battle.BattleResult> results = [];
}
