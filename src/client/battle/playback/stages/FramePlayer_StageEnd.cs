/*
 * Closes a stage, or moves a fighter from one stage to another. A stage-end frame marks its stage
 * as ended on start, then holds in update until every stage in battle.stages carries that mark, so
 * that parallel stages leave together. The path then runs to stageOut, directly, after a pause or
 * after the victory talk; there the frame either completes or first fades out and clears the
 * stage. The switch frame does its work in start, where it moves the unit between the camps'
 * lists.
 */
using runtime.battle;

/// <summary>A stage is over. All stages end together; then comes the next one, or the result.</summary>
sealed class FramePlayer_StageEnd(Frame frame, StageEnd over) : FramePlayer(frame)
{
    const float victoryPause = 1;

    /// <summary>
    /// Set once the wait is over, so the closing steps run a single time even if update is called
    /// again during the delays that follow.
    /// </summary>
    bool proceed;

    bool won => over.winCamp == battle.myCampId;

    public override void start()
    {
        play(over.bubbles);
        if (battle.getStage(_frame.stageId) is { } stage) stage.isEnd = true;
    }

    public override void update()
    {
        // The last blow takes its time.
        if (proceed || TimeFreezer.scale < TimeFreezer.usual || battle.stages.Values.Any(static stage => !stage.isEnd)) return;
        proceed = true;
        Log.printBattle("stage end process");
        if (over.recoverHp) show.recoverAlly(_frame.stageId);
        show.unselectUnit();
        if (isMainStage) clearControls();
        // In PvP the motion is played for a lost stage too, with won passed along; elsewhere it
        // takes a won last stage.
        if (BattleHelper.isPvPBattle())
        {
            if (battle.info.isDivideBattleType()) sys.dispatch(BattleEvent.SHOW_ROUND_RESULT, battle.stageNum, won);
            show.showVictoryMotion(_frame.stageId, won);
            delayCall(stageOut, false, victoryPause);
        }
        else if (isLastStage && won)
        {
            show.showVictoryMotion(_frame.stageId, won);
            if (isMainStage) BattleClock.invoke(false, victoryPause, talkOfVictory);
            else stageOut();
        }
        else stageOut();
    }

    static void clearControls()
    {
        battle.bossBodyIds.Clear();
        battle.linkedBosses.Clear();
        controls.hideSkillList();
        controls.hideUI();
        controls.removeBars();
    }

    void talkOfVictory()
    {
        // The pattern also matches when Runtime.continuous is null, so a battle outside any
        // repeated run counts as alone.
        bool alone = !battle.isWatch && Runtime.continuous is not { isForegroundRunning: true };
        StageDialogs.open(alone ? StageDialogs.onVictory() : null, stageOut);
    }

    void stageOut()
    {
        // The battle may have been left during the talk.
        if (scene == null || canvas == null) return;
        if (!isMainStage)
        {
            setComplete();
            return;
        }
        battle.clearUnits();
        controls.hideUI();
        if (leave()) delayCall(clearStage, false, Config.battle.stagePassSecond);
        else setComplete();
    }

    /// <summary>Shows the way out; false if the battle ends here.</summary>
    bool leave()
    {
        float second = Config.battle.stagePassSecond;
        bool pvp = BattleHelper.isPvPBattle();
        // In PvP each stage but the last leads on, whoever won it. Elsewhere it takes a win before
        // the last stage, or another run. A loss in stage 2 of 3 returns false: it is no win, and
        // hasNextRun needs the last stage.
        if (pvp ? isLastStage : !(won && !isLastStage) && !hasNextRun) return false;
        if (won && !isLastStage) show.playStageOver(_frame.stageId);
        controls.maskFadeOut(second);
        return true;
    }

    void clearStage()
    {
        show.clearStage(_frame.stageId);
        setComplete();
    }

    /// <summary>The same battle follows once more by itself.</summary>
    bool hasNextRun => !battle.isGiveUp && isLastStage && Runtime.continuous is { isForegroundRunning: true, stopReserved: false } runs
        && runs.curCount < runs.maxCount && Runtime.user.decienergy >= BattleHelper.getCurDecienergyCost();
}

/// <summary>A fighter moves to another stage.</summary>
sealed class FramePlayer_SwitchStage(Frame frame, pb_battle.SwitchStage move) : FramePlayer(frame)
{
    public override void start()
    {
        if (battle.getUnit(move.UnitId) is not { } unit)
        {
            setComplete();
            return;
        }
        // Whatever it does there counts for the team with which it came.
        if (battle.hasRecount) Runtime.recount?.current.getData(unit.id);
        // The unit must leave its old camp before stageId changes, because camp() finds the camp
        // through the unit's current stageId.
        camp(unit)?.units.Remove(unit);
        (unit.stageId, unit.serverPosition) = (move.StageId, move.Position);
        Log.printBattle($"unit {unit.id} switch to {unit.stageId}");
        if (camp(unit) is { } next)
        {
            next.units.Add(unit);
            next.applyPositions();
        }
        show.switchStage(unit.id);
        delayComplete(true, INTERVAL);
    }

    static Camp? camp(Unit unit) => battle.getStage(unit.stageId)?.camps.get((int)unit.camp);
}
