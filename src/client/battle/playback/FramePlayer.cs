using runtime.battle;

/// <summary>Plays one frame of a stage: it starts, looks each moment whether it is complete, and ends.</summary>
public abstract class FramePlayer(Frame frame)
{
    protected const float INTERVAL = 0.4f, INTERVAL_SHORT = 0.2f, MIN_TURN_INTERVAL = 0.7f, INTERVAL_FORCE = 3;

    static int frameNumber;

    /// <summary>The scene and the controls of the running battle. Nothing is played while one of them is missing.</summary>
    public static IBattleScene? scene { get; set; }
    public static IBattleControls? canvas { get; set; }

    protected readonly Frame _frame = frame;
    /// <summary>Counts all players since the program started.</summary>
    public readonly int number = ++frameNumber;

    readonly List<int> callIds = [];
    int timeoutId;

    public bool isComplete { get; private set; }

    protected static Data battle => Runtime.battle;
    protected static IBattleScene show => scene!;
    protected static IBattleControls controls => canvas!;

    public abstract void start();
    public virtual void update() { }
    public virtual void end() { }
    public virtual bool checkComplete() => isComplete;

    /// <summary>Drops all that this player still waits for.</summary>
    public virtual void setComplete()
    {
        isComplete = true;
        if (timeoutId != 0) BattleClock.clear(timeoutId);
        timeoutId = 0;
        foreach (int id in callIds) BattleClock.clear(id);
        callIds.Clear();
    }

    protected void delayComplete(bool timeScale, float second) => timeoutId = BattleClock.invoke(timeScale, second, setComplete);
    protected void delayCall(Callback callback, bool timeScale, float second) => callIds.Add(BattleClock.invoke(timeScale, second, callback));

    /// <summary>The player's own side stands here. Only this stage touches the controls.</summary>
    protected bool isMainStage => _frame.stageId == battle.myStageId;
    protected bool isLastStage => battle.getStage(_frame.stageId) is { } stage && stage.index + 1 == battle.stageMax;

    /// <summary>Some lessons play by themselves.</summary>
    protected static bool isTrainAuto =>
        battle.isTrain && DBC.trainStages.TryGetValue(battle.info.trainId, out var stages) && stages.TryGetValue(battle.stageNum, out var stage) && stage.target.isAuto;

    protected static void play(IReadOnlyList<pb_battle.Bubble> bubbles, Unit? caster = null)
    {
        foreach (var bubble in bubbles) show.playBubble(bubble, caster);
    }
}
