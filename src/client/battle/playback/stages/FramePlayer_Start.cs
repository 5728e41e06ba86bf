using runtime.battle;

/// <summary>The battle begins.</summary>
sealed class FramePlayer_Start(Frame frame) : FramePlayer(frame)
{
    public override void start()
    {
        AudioManager.skillUnmute();
        if (isMainStage)
        {
            controls.init();
            battle.curBattleEnd = false;
        }
        sys.dispatch(BattleNotification.START_BATTLE);
        setComplete();
    }
}

/// <summary>The end of a battle that is only watched.</summary>
sealed class FramePlayer_BattleEnd(Frame frame) : FramePlayer(frame)
{
    public override void start()
    {
        battle.bossBodyIds.Clear();
        battle.linkedBosses.Clear();
        sys.dispatch(BattleNotification.END_BATTLE);
        if (battle.isPlayback || battle.isSpectate) sys.dispatch(BattleNotification.SHOW_RESULT);
        setComplete();
    }
}

/// <summary>Empties the field before the battle is shown again.</summary>
sealed class FramePlayer_Clear(Frame frame) : FramePlayer(frame)
{
    public override void start()
    {
        show.clearUnits();
        setComplete();
    }
}

/// <summary>All stages stop at the same point; then the server may go on.</summary>
sealed class FramePlayer_Interrupt(Frame frame, StageInterrupter interrupter) : FramePlayer(frame)
{
    public override void start()
    {
        Log.printBattle($"stage#{_frame.stageId} interrupted``````````");
        interrupter.counter--;
    }

    public override void update()
    {
        if (interrupter.counter < 1) setComplete();
    }

    public override void setComplete()
    {
        if (isMainStage && !isComplete) sys.dispatch(BattleEvent.INTERRUPT_END);
        base.setComplete();
    }
}
