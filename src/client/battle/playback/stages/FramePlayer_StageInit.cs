/*
 * Sets up a stage in two steps, so that stages announced together appear together. On start the
 * frame clears the field and lowers the counter it shares through init.mutex. Update holds until
 * that counter is below 1, then setUp registers the stage, builds its scene and lets the frame
 * complete.
 */
using commdef;
using runtime.battle;

/// <summary>Sets up a stage, once all stages of the same message have come so far.</summary>
sealed class FramePlayer_StageInit(Frame frame, StageInit init) : FramePlayer(frame)
{
    bool proceed;

    public override void start()
    {
        show.clearStage(init.data.stageId);
        // With a counter of 2, the first frame leaves 1 and waits; the second brings it to 0 and
        // releases both.
        init.mutex.counter--;
    }

    public override void update()
    {
        if (proceed || init.mutex.counter >= 1) return;
        proceed = true;
        setUp(init.data);
        sys.dispatch(BattleEvent.TERRAIN_INIT);
        setComplete();
    }

    void setUp(Stage stage)
    {
        battle.addStage(stage);
        Runtime.train?.resetRecord();
        if (isMainStage) showStage(stage);
        if (battle.isStageDivide || isLastByHand)
        {
            battle.isAuto = false;
            controls.recheckAuto();
        }
        show.initTerrain(battle.sceneId, stage.index);
        show.initUnits(stage.stageId, init.isRecover);
        show.initEnvironment(stage.rtaEnv);
        controls.changeEnvrionment(stage.rtaEnv);
        Runtime.recount?.validateUnits();
    }

    void showStage(Stage stage)
    {
        (battle.stageNum, battle.wave) = (stage.index + 1, stage.wave);
        // Fades in with the same duration that FramePlayer_StageEnd uses to fade out.
        if (stage.index > 0 || Runtime.continuous is { completeCount: > 0 }) controls.maskFadeIn(Config.battle.stagePassSecond);
        controls.setUIVisible(true);
        // The controls stay hidden until FramePlayer_StageBegin shows them.
        controls.hideUI();
        if (stage.turn == 0) controls.showWave(stage.index);
        controls.updateCondition();
        controls.showProgress();
        controls.showTurn();
        controls.resetSkada();
        show.showProgress();
    }

    /// <summary>Some like to fight the top of a tower's floor themselves.</summary>
    bool isLastByHand => battle.info.battleType == BATTLE_TYPE.BTL_TOWER && Runtime.tower?.repeatInfo == null && isLastStage && Setting.battle.finalManual;
}
