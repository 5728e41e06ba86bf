using runtime.battle;

/// <summary>
/// Waits for the player's command, or sends the one of automatic play. It stays until the next frame of its stage has come.
/// </summary>
sealed class FramePlayer_TurnInstruction(Frame frame, TurnAction action) : FramePlayer(frame)
{
    readonly TurnOperation operation = action.operation!;
    bool autoSent;

    public override void start() { }

    static bool playsItself => battle.isAuto || isTrainAuto;

    public override void update()
    {
        if (battle.getUnit(action.unitId) is not { } unit)
        {
            sys.dispatch(BattleEvent.AUTO_SPELL);
            setComplete();
            return;
        }
        // A refused command clears the operating unit, so the choice is offered again.
        if (battle.operatingUnit == null) operate(unit);
        if (battle.operatingUnit == unit) check();
    }

    void operate(Unit unit)
    {
        battle.operatingUnit = unit;
        autoSent = false;
        controls.showInstruction(operation.endTimeMs);
        bool ally = unit.camp == BATTLE_CAMP.ALLY;
        if (battle.isSpectate)
        {
            if (BattleHelper.isRTABattle() || BattleHelper.isPvPBattle() && ally) show.showSkillBar();
        }
        else if (ally) command();
    }

    void command()
    {
        if (operation.forwardSent)
        {
            show.showAuto();
            autoSent = true;
        }
        else if (!playsItself) controls.showOperate();
    }

    void check()
    {
        // Something else may have happened on the stage; the server still waits for a command.
        if (StagePlayer.hasNewFrame(_frame.stageId)) setComplete();
        if (autoSent || battle.isSpectate || !playsItself) return;
        show.showAuto();
        sys.dispatch(BattleEvent.AUTO_SPELL);
        autoSent = true;
    }

    public override void setComplete()
    {
        show.hideIndicators();
        show.hideSkillBar();
        controls.hideSkillList();
        controls.hideInstruction();
        battle.operatingUnit = null;
        base.setComplete();
    }
}
