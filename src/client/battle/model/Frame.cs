using pb_battle;

namespace runtime.battle;

/// <summary>
/// One happening of the battle, in the queue of its stage. It carries exactly one of its parts. Frames of different stages
/// play side by side, but those with a number begin in the order in which they were made.
/// </summary>
public sealed class Frame
{
    const int unordered = -1;

    static int frameNumber = unordered, lastStageId = unordered;

    public readonly int stageId, number = unordered;
    /// <summary>The stage that must have begun the frame before this one; none for 0 and below.</summary>
    public readonly int needPrevStage;

    /// <summary>The battle begins, the watched battle ends, or the field is emptied before it is shown again.</summary>
    public bool isStart, battleEnd, clear;
    public StageInit? init;
    public StageEnter? enter;
    public StageBegin? begin;
    public StageEnd? end;
    public TurnAction? action;
    public SummonedUnits? summon;
    public SpawnUnits? spawn;
    public SwitchStage? stageSwitch;
    public Swap? swap;
    public PhaseUpdate? phase;
    public UnitRemoval? unitRemoval;
    public StanceSwitch? stanceSwitch;
    /// <summary>What happens outside of any turn.</summary>
    public List<Bubble>? bubbles;
    public StageInterrupter? interrupt;
    public EnvironmentChange? rtaEnv;

    public Frame(int stageId, bool byOrder)
    {
        this.stageId = stageId;
        if (!byOrder) return;
        number = ++frameNumber;
        if (stageId != lastStageId) (needPrevStage, lastStageId) = (lastStageId, stageId);
    }

    /// <summary>A new battle begins to count.</summary>
    public static void reset() => frameNumber = lastStageId = unordered;
}
