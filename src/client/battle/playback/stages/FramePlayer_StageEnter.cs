using runtime.battle;

/// <summary>The camps walk in, with talks of the story in between.</summary>
sealed class FramePlayer_StageEnter(Frame frame, StageEnter enter) : FramePlayer(frame)
{
    public override void start()
    {
        float delay = show.playStageEnter(_frame.stageId, enter.isRecover);
        if (!enter.isRecover) delay = Math.Max(delay, Config.battle.stagePassSecond);
        wait(delay, () => StageDialogs.open(StageDialogs.onEnter(), spawn));
    }

    void spawn() => wait(scene?.delaySpawnEnemy(_frame.stageId, enter.isRecover) ?? 0, () => StageDialogs.open(StageDialogs.onSpawn(), setComplete));

    /// <summary>The way in is played to its end, whatever becomes of this frame.</summary>
    static void wait(float second, Callback then) => BattleClock.invoke(false, second, then);

    public override void end() => sys.unlistenOf(this);
}

/// <summary>The fight can begin.</summary>
sealed class FramePlayer_StageBegin(Frame frame, StageBegin begin) : FramePlayer(frame)
{
    const float pause = 0.5f;

    public override void start()
    {
        if (isMainStage)
        {
            controls.initUI();
            controls.showUI();
            controls.checkAttrTooltip();
        }
        play(begin.bubbles);
        show.showUnitBars(_frame.stageId);
        delayComplete(false, pause);
    }
}
