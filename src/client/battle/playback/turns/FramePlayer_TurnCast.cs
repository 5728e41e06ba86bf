/*
 * Plays a cast and decides when its frame may end. Start shows the cast and sets timers from the
 * play time it gets back; update completes once the least share has passed and nothing blocks the
 * stage. Meanwhile answerAhead may schedule forward, which sends the automatic command for the
 * next instruction early. A failed cast merely waits as long as its own display takes.
 */
using commdef;
using runtime.battle;

/// <summary>Skills are used. They play at least for most of their time, and never for ever.</summary>
sealed class FramePlayer_TurnCast(Frame frame, CastGroup cast) : FramePlayer(frame)
{
    const float leastShare = 0.8f;
    /// <summary>On slow lines, in milliseconds, automatic play answers before its turn is shown.</summary>
    const int slowPing = 100;
    const float leastDelay = 0.1f;

    static readonly BATTLE_TYPE[] answeredAhead =
    [
        BATTLE_TYPE.BTL_SCENARIO, BATTLE_TYPE.BTL_DUNGEON, BATTLE_TYPE.BTL_TOWER, BATTLE_TYPE.BTL_RIFT, BATTLE_TYPE.BTL_GUILDBOSS, BATTLE_TYPE.BTL_ATTRGEON,
    ];

    bool isTimeComplete;

    static bool playsItself => battle.isAuto || isTrainAuto;

    public override void start()
    {
        bool isLastCast = Runtime.continuous is not { isForegroundRunning: true } && isLastStage && StagePlayer.checkNextWin(_frame.stageId, battle.myCampId);
        float playTime = show.playTurnCast(_frame.stageId, cast, isLastCast);
        delayCall(() => isTimeComplete = true, true, playTime * leastShare);
        // Lifts a block that is still there after the full play time, since update would otherwise
        // go on waiting for it.
        delayCall(() => show.removeBlock(_frame.stageId), true, playTime + INTERVAL_FORCE);
        answerAhead(playTime);
    }

    void answerAhead(float playTime)
    {
        int ping = Runtime.console?.ping ?? 0;
        if (ping < slowPing || !playsItself || !Setting.gameplay.isDelayOptimize || !answeredAhead.Contains(battle.info.battleType)) return;
        // A held battle has speed 0, which must not reach the division below.
        if (battle.speedScaleF <= 0 || StagePlayer.getNextInstruction(_frame.stageId) == null) return;
        // With a play time of 2 s, speed 2 and a ping of 150 ms this gives 0.85 s plus half of
        // INTERVAL_SHORT; short casts are held at 0.1 s.
        delayCall(forward, false, Math.Max(leastDelay, (playTime + INTERVAL_SHORT) / battle.speedScaleF - ping / 1000f));
    }

    void forward()
    {
        // Checked again because automatic play may have been switched off during the delay.
        if (!playsItself || StagePlayer.getNextInstruction(_frame.stageId)?.action is not { operation: { } operation } next) return;
        if (battle.getUnit(next.unitId) is not { camp: BATTLE_CAMP.ALLY }) return;
        // FramePlayer_TurnInstruction reads this mark and does not send the command a second time.
        operation.forwardSent = true;
        sys.dispatch(BattleEvent.AUTO_SPELL);
    }

    public override void update()
    {
        if (isTimeComplete && !show.isStageBlocking(_frame.stageId, 0)) setComplete();
    }
}

/// <summary>A skill did not come about.</summary>
sealed class FramePlayer_TurnCastFailed(Frame frame, pb_battle.CastFailed cast) : FramePlayer(frame)
{
    public override void start() => delayComplete(true, show.playFailedCast(_frame.stageId, cast));
}
