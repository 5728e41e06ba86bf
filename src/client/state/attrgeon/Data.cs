using commdef;
using runtime.common;

namespace runtime.attrgeon;

/// <summary>Dungeons of one school each, which are open at certain times.</summary>
public sealed class Data : StageData<SCHOOL>
{
    /// <summary>The player has read about them since the start.</summary>
    public bool infoChecked;
    public readonly Dictionary<SCHOOL, AttrgeonSchedule> schedules =
        Enumerable.Range((int)SCHOOL.SCH_WATER, 5).ToDictionary(static school => (SCHOOL)school, static school => new AttrgeonSchedule((SCHOOL)school));
    /// <summary>How far the player may repeat a battle of this mode by itself.</summary>
    public int multiLevel;

    public int getMultiCount() => MultiBattles.count(multiLevel);
}

public sealed class AttrgeonSchedule(SCHOOL school)
{
    public SCHOOL school = school;
    /// <summary>Until it closes, and until it opens. It is closed once the first has ended.</summary>
    public Countdown remainTime = new(0), nextTime = new(0);
}
