using runtime.battle;

/// <summary>Fighters are called into the battle.</summary>
sealed class FramePlayer_Summon(Frame frame, SummonedUnits summon) : FramePlayer(frame)
{
    public override void start()
    {
        sys.dispatch(BattleEvent.SUMMON_UNIT, summon);
        play(summon.bubbles);
        delayComplete(true, INTERVAL);
    }
}

/// <summary>The next wave comes.</summary>
sealed class FramePlayer_Spawn(Frame frame, SpawnUnits spawn) : FramePlayer(frame)
{
    const float arrival = 1;

    public override void start() => delayCall(appear, false, INTERVAL_SHORT);

    void appear()
    {
        if (isMainStage) battle.wave = spawn.wave;
        sys.dispatch(BattleEvent.SPAWN_UNIT, spawn);
        play(spawn.bubbles);
        controls.removeBars();
        controls.addBars();
        delayComplete(false, arrival);
    }
}

/// <summary>The reserve takes somebody's place.</summary>
sealed class FramePlayer_Swap(Frame frame, pb_battle.Swap swap) : FramePlayer(frame)
{
    public override void start()
    {
        if (battle.getUnit(swap.UnitId) is not { } unit || battle.getStage(unit.stageId)?.camps.get((int)unit.camp).reserveUnit is not { } reserve)
        {
            setComplete();
            return;
        }
        (unit.isReserve, reserve.isReserve) = (true, false);
        // The turn that is running counts already.
        if (unit.camp == BATTLE_CAMP.ALLY) battle.swapCD = DBC.rtaBattleConstants.swapCooldown - 1;
        show.swapUnit(swap.StageId, unit.id);
        controls.setReserveUnit(unit);
        delayComplete(true, INTERVAL);
    }
}

/// <summary>Fighters are taken out of the battle.</summary>
sealed class FramePlayer_RemoveUnit(Frame frame, UnitRemoval removal) : FramePlayer(frame)
{
    public override void start()
    {
        foreach (int unitId in removal.units) sys.dispatch(BattleEvent.REMOVE_UNIT, unitId);
        delayComplete(true, INTERVAL);
    }
}

/// <summary>A fighter takes another stance, which is worth a look.</summary>
sealed class FramePlayer_SwitchStance(Frame frame, StanceSwitch change) : FramePlayer(frame)
{
    public override void start() => show.switchStance(change.unitId, change.stance);

    public override void update()
    {
        if (!show.isUnitStancing(_frame.stageId)) setComplete();
    }
}

/// <summary>The fight enters another phase, in which skills may look different.</summary>
sealed class FramePlayer_PhaseUpdate(Frame frame, pb_battle.PhaseUpdate next) : FramePlayer(frame)
{
    public override void start()
    {
        if (battle.getStage(next.StageId) is { } stage) stage.phase = next.Phase;
        delayComplete(true, INTERVAL_SHORT);
    }
}
