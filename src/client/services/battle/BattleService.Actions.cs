using pb_battle;
using runtime.battle;

namespace module.service;

public sealed partial class BattleService
{
    /// <summary>A message tells one thing; if it has more parts, the rest does not count.</summary>
    void processAction(S_ACTION message)
    {
        if (message.HasCast) turnCastHandler(message.Cast);
        else if (message.HasCastFailed) model.addFrame(new(message.CastFailed.StageId, true) { action = new() { castFailed = message.CastFailed } });
        else if (message.HasTurnStart) turnStartHandler(message.TurnStart);
        else if (message.HasTurnEnd) turnEndHandler(message.TurnEnd);
        else if (message.HasSummon) summonHandler(message.Summon);
        else if (message.HasSpawn) spawnHandler(message.Spawn);
        else if (message.HasSwitchStage) switchStageHandler(message.SwitchStage);
        else if (message.BubbleCount > 0) outTurnBubbleHandler(message.BubbleList);
        else if (message.HasEnvironment) model.addFrame(new(battle.myStageId, false) { rtaEnv = new() { environment = message.Environment } });
        else if (message.HasSwap) model.addFrame(new(message.Swap.StageId, false) { swap = message.Swap });
        else if (message.UnitRemovedCount > 0) model.addFrame(new(battle.myStageId, false) { unitRemoval = new() { units = message.UnitRemovedList } });
        else if (message.HasPhase) model.addFrame(new(message.Phase.StageId, false) { phase = message.Phase });
    }

    void turnCastHandler(pb_battle.Cast message)
    {
        foreach (var group in CastGroup.divide(message)) model.addFrame(new(message.StageId, true) { action = new() { cast = group } });
    }

    void turnStartHandler(pb_battle.TurnStart message)
    {
        if (battle.getStageByUid(message.UnitId) is not 0 and var stageId)
            model.addFrame(new(stageId, !battle.isAuto) { action = new() { unitId = message.UnitId, start = new() { bubbles = message.BubbleList } } });
    }

    void turnEndHandler(pb_battle.TurnEnd message)
    {
        if (battle.getStageByUid(message.UnitId) is not 0 and var stageId)
            model.addFrame(new(stageId, !battle.isAuto || battle.bossBodyIds.Contains(message.UnitId))
            {
                action = new() { unitId = message.UnitId, end = new() { acted = message.Acted, bubbles = message.BubbleList } }
            });
    }

    void summonHandler(Summon message)
    {
        mapUnits(message.UnitList, message.StageId);
        model.addFrame(new(message.StageId, false) { summon = new(message) });
    }

    void spawnHandler(Spawn message)
    {
        mapUnits(message.UnitList, message.StageId);
        model.addFrame(new(message.StageId, false) { spawn = new(message) });
    }

    /// <summary>What is told about them next must find their stage, though they are not on it yet.</summary>
    static void mapUnits(IReadOnlyList<pb_battle.Unit> units, int stageId)
    {
        foreach (var unit in units) battle.setUnitStage(unit.UnitId, stageId);
    }

    /// <summary>It leaves on the stage where it still stands.</summary>
    void switchStageHandler(SwitchStage message)
    {
        int from = battle.getStageByUid(message.UnitId);
        if (from == 0) return;
        battle.setUnitStage(message.UnitId, message.StageId);
        model.addFrame(new(from, true) { stageSwitch = message });
    }

    void outTurnBubbleHandler(IReadOnlyList<Bubble> bubbles)
    {
        foreach (var stage in bubbles.GroupBy(static bubble => battle.getStageByUid(bubble.UnitId)).Where(static stage => stage.Key != 0))
            model.addFrame(new(stage.Key, false) { bubbles = [.. stage] });
    }
}
