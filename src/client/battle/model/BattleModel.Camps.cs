using runtime.battle;
using Unit = runtime.battle.Unit;

namespace module.model;

public sealed partial class BattleModel
{
    public void changeUnitDie(int unitId, bool isDie)
    {
        if (battle.getUnit(unitId) is { } unit) unit.isDied = isDie;
    }

    /// <summary>The other side has taken it over.</summary>
    public void switchCamp(int unitId, int position)
    {
        if (battle.getUnit(unitId) is not { } unit || battle.getStage(unit.stageId) is not { } stage)
        {
            Log.printBattle($"没有可变换阵营的单位 #{unitId}");
            return;
        }
        var (old, next) = unit.camp == BATTLE_CAMP.ALLY ? (stage.camps.ally, stage.camps.enemy) : (stage.camps.enemy, stage.camps.ally);
        (unit.serverPosition, unit.camp) = (position, next.camp);
        old.units.Remove(unit);
        next.units.Add(unit);
        next.applyPositions();
    }

    public void summonUnits(SummonedUnits summoned) => join(summoned.stageId, summoned.campId, summoned.units, BattleNotification.UNIT_SUMMON);

    public void spawnUnits(SpawnUnits spawned)
    {
        foreach (var unit in spawned.units) unit.position = unit.serverPosition;
        join(spawned.stageId, spawned.campId, spawned.units, BattleNotification.UNIT_SPAWN);
    }

    /// <summary>Those who stand there already keep their places.</summary>
    static void join(int stageId, int campId, List<Unit> units, string notification)
    {
        if (battle.getStage(stageId) is not { } stage) return;
        var camp = stage.camps.get(stage.getCamp(campId));
        foreach (var unit in units)
        {
            (unit.stageId, unit.camp) = (stageId, camp.camp);
            camp.units.Add(unit);
            battle.units[unit.id] = unit;
        }
        sys.dispatch(notification, units.ConvertAll(static unit => unit.id).ToArray());
    }

    public void removeUnit(int unitId)
    {
        int stageId = battle.getStageByUid(unitId);
        if (stageId == 0) return;
        battle.removeUnitStage(unitId);
        if (battle.units.Remove(unitId, out var unit)) battle.getStage(stageId)?.camps.get((int)unit.camp).units.Remove(unit);
        sys.dispatch(BattleNotification.UNIT_REMOVE, unitId);
    }
}
