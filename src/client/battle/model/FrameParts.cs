using commdef;
using pb_battle;

namespace runtime.battle;

/// <summary>A stage is set up, with all who fight on it.</summary>
public sealed class StageInit(StageMutex mutex)
{
    public Stage data;
    public StageMutex mutex = mutex;
    public bool isRecover;
}

public sealed class StageEnter
{
    public int index;
    public bool isRecover;
}

public sealed class StageBegin { public IReadOnlyList<Bubble> bubbles = []; }

public sealed class StageEnd
{
    public int winCamp;
    /// <summary>The own side goes healed into the next stage.</summary>
    public bool recoverHp;
    public IReadOnlyList<Bubble> bubbles = [];
}

/// <summary>A part of a turn; it carries exactly one of its parts.</summary>
public sealed class TurnAction
{
    /// <summary>Who acts; 0 for casts, which name their casters.</summary>
    public int unitId;
    public TurnStart? start;
    public TurnEnd? end;
    public TurnOperation? operation;
    public CastGroup? cast;
    public CastFailed? castFailed;
}

public sealed class TurnStart
{
    public IReadOnlyList<Bubble> bubbles = [];
    /// <summary>It had begun before the line broke.</summary>
    public bool isRecover;
}

public sealed class TurnEnd
{
    public bool acted;
    public IReadOnlyList<Bubble> bubbles = [];
}

/// <summary>The player's choice is awaited.</summary>
public sealed class TurnOperation
{
    /// <summary>Server time; 0 for as long as it takes.</summary>
    public long endTimeMs;
    /// <summary>The answer of automatic play went out before the turn was shown.</summary>
    public bool forwardSent;
}

public sealed class SummonedUnits(Summon message)
{
    public int stageId = message.StageId, campId = message.CampId;
    public List<Unit> units = Received.read(message.UnitList, Unit.fromProto);
    public IReadOnlyList<Bubble> bubbles = message.BubbleList;
}

/// <summary>The next wave.</summary>
public sealed class SpawnUnits(Spawn message)
{
    public int stageId = message.StageId, campId = message.CampId, wave = message.Wave;
    public List<Unit> units = Received.read(message.UnitList, Unit.fromProto);
    public IReadOnlyList<Bubble> bubbles = message.BubbleList;
}

public sealed class UnitRemoval { public IReadOnlyList<int> units = []; }

public sealed class StanceSwitch { public int unitId, stance; }

public sealed class EnvironmentChange { public RTA_ENV environment; }
