/*
 * Opens a unit's turn and holds the frame until the stage is free. Start records the turn in the
 * battle data, shows it and updates buffs and counters; ready is then set at once or after the
 * talks. Update waits for ready and for the stage to be unblocked before it completes.
 * FramePlayer_TurnEnd later reads the start time and clears the entry in turnUnits.
 */
using commdef;
using runtime.battle;

/// <summary>Somebody's turn begins.</summary>
sealed class FramePlayer_TurnStart(Frame frame, TurnAction action) : FramePlayer(frame)
{
    bool ready, leaving;

    public override void start()
    {
        if (battle.getUnit(action.unitId) is not { } unit || battle.getStage(_frame.stageId) is not { } stage)
        {
            setComplete();
            return;
        }
        stage.turn++;
        // FramePlayer_TurnEnd measures the least length of the turn from this time.
        battle.turnTimes[unit.id] = (float)Time.real;
        battle.turnUnits[_frame.stageId] = unit;
        show.turnUnit(unit.id);
        controls.turnStart(stage.turn);
        play(action.start!.bubbles, unit);
        if (unit.checkTurnStartBuff()) UnitTurns.buffChanged(unit);
        count(unit);
        sys.dispatch(BattleEvent.TURN_UPDATE);
        // Talks can come only up to the first stage; there begin, their callback, sets ready.
        if (battle.stageNum > 1) ready = true;
        else StageDialogs.open(StageDialogs.onTurn(), begin);
    }

    void begin()
    {
        ready = true;
        // Nobody may hold up the battle for ever.
        delayCall(() => show.removeBlock(_frame.stageId), false, INTERVAL_FORCE);
    }

    static void count(Unit unit)
    {
        bool ally = unit.camp == BATTLE_CAMP.ALLY;
        if (ally) battle.allyTurnCount++;
        if (battle.info.battleType == BATTLE_TYPE.BTL_GUILDBOSS && unit.type == UNIT_TYPE.UNIT_BOSS) battle.bossTurnCount++;
        if (battle.info.battleType != BATTLE_TYPE.BTL_TRAIN || Runtime.train is not { } train) return;
        if (ally) train.turnsAlly++;
        else train.turnsEnemy++;
        // An ally's turn takes counts of 3, 2 and 5 to 4, 2 and 6.
        train.turnsTotal++;
        sys.dispatch(BattleEvent.CONDITION_UPDATE);
    }

    public override void update()
    {
        if (!ready || leaving || show.isStageBlocking(_frame.stageId, 0)) return;
        // Set before the delayed completion, so a later update cannot start it again.
        leaving = true;
        // Without a player who thinks, the turns of a stored match would run together.
        if (battle.isReplay && BattleHelper.isPvPBattle()) delayComplete(false, INTERVAL_SHORT);
        else setComplete();
    }
}
