using runtime.battle;

/// <summary>Somebody's turn ends, but never faster than an eye can follow.</summary>
sealed class FramePlayer_TurnEnd(Frame frame, TurnAction action) : FramePlayer(frame)
{
    float turnStartTime;
    bool checkFlag;

    public override void start()
    {
        battle.turnUnits[_frame.stageId] = null;
        if (battle.getUnit(action.unitId) == null) setComplete();
        else turnStartTime = battle.turnTimes.GetValueOrDefault(action.unitId);
    }

    /// <summary>While the battle is held its speed is 0, and the turn does not end.</summary>
    public override void update()
    {
        if (!checkFlag && (Time.real - turnStartTime) * battle.speedScaleF > MIN_TURN_INTERVAL) endTurn();
    }

    void endTurn()
    {
        checkFlag = true;
        if (battle.getUnit(action.unitId) is not { } unit)
        {
            setComplete();
            return;
        }
        if (action.end!.acted)
        {
            if (unit.decreaseCooldown()) sys.dispatch(BattleNotification.SKILL_UPDATE, unit.id);
            if (unit.camp == BATTLE_CAMP.ALLY && battle.swapCD > 0) battle.swapCD--;
        }
        play(action.end.bubbles, unit);
        if (unit.checkTurnEndBuff()) UnitTurns.buffChanged(unit);
        foreach (var buff in unit.getFadeBuffs()) show.fadeBuff(unit.id, buff);
        delayComplete(true, INTERVAL_SHORT);
    }

    public override void end() => scene?.unturnUnit(action.unitId);
}

static class UnitTurns
{
    /// <summary>The linked bodies of a boss share their buffs.</summary>
    public static void buffChanged(Unit unit)
    {
        var linked = Runtime.battle.linkedBosses;
        foreach (var body in linked.Contains(unit) ? linked.ToArray() : [unit])
        {
            body.checkSkillDisable();
            sys.dispatch(BattleNotification.BUFF_REFRESH, body.id);
        }
    }
}
