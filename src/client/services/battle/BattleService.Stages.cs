using commdef;
using pb_battle;
using runtime.battle;
using Camp = runtime.battle.Camp;
using Stage = runtime.battle.Stage;
using Unit = runtime.battle.Unit;

namespace module.service;

public sealed partial class BattleService
{
    void processStageBegin(S_STAGE_BEGIN message)
    {
        battle.bossBodyIds.Clear();
        battle.bossBodyIds.AddRange(message.BossBodyList);
        // A stage without the player's camp is left out, and the others must not wait for it.
        var stages = message.StageList.Where(hasUser).ToList();
        var mutex = new StageMutex(stages.Count);
        foreach (var stage in stages) processSingleStage(stage, mutex);
        foreach (var body in battle.linkedBosses) (body.hp, body.buff) = (battle.linkedBosses[0].hp, battle.linkedBosses[0].buff);
    }

    static bool hasUser(pb_battle.Stage stage)
    {
        if (stage.Camp1.UserId == battle.myUserId || stage.Camp2.UserId == battle.myUserId) return true;
        Log.printError($"cant found user id{battle.myUserId} in camps");
        return false;
    }

    void processSingleStage(pb_battle.Stage message, StageMutex mutex)
    {
        int stageId = message.StageId;
        if (!battle.stageList.Contains(stageId)) battle.stageList.Add(stageId);
        var (own, other) = checkUserCamp(message);
        var stage = new Stage
        {
            stageId = stageId,
            index = message.Index,
            wave = message.Wave,
            phase = message.Phase,
            turn = message.RecoverTurnCount,
            rtaEnv = message.Environment,
            camps = new(makeCamp(own, BATTLE_CAMP.ALLY, stageId), makeCamp(other, BATTLE_CAMP.ENEMY, stageId)),
            userCampId = own.CampId,
            enemyCampId = other.CampId,
        };
        foreach (var unit in own.UnitList.Concat(other.UnitList)) stage.camps.get(stage.getCamp(unit.OriginCampId)).initCount++;
        queueStage(message, stage, mutex);
    }

    static (pb_battle.Camp own, pb_battle.Camp other) checkUserCamp(pb_battle.Stage message)
    {
        var (own, other) = message.Camp1.UserId == battle.myUserId ? (message.Camp1, message.Camp2) : (message.Camp2, message.Camp1);
        if (battle.myStageId == 0) battle.myStageId = message.StageId;
        battle.myCampId = own.CampId;
        return (own, other);
    }

    static Camp makeCamp(pb_battle.Camp message, BATTLE_CAMP side, int stageId)
    {
        Unit enter(Unit unit)
        {
            (unit.camp, unit.stageId) = (side, stageId);
            battle.setUnitStage(unit.id, stageId);
            return unit;
        }
        var camp = new Camp { stageId = stageId, camp = side, id = message.CampId, units = Received.read(message.UnitList, unit => enter(Unit.fromProto(unit))) };
        if (side == BATTLE_CAMP.ENEMY) markEnemies(camp.units);
        camp.applyPositions();
        if (message.HasReserveUnit && Received.part(message.ReserveUnit, Unit.fromProto) is { } reserve)
        {
            reserve.isReserve = true;
            camp.reserveUnit = enter(reserve);
        }
        return camp;
    }

    static void markEnemies(List<Unit> units)
    {
        int wards = 0;
        foreach (var unit in units)
        {
            if (unit.type == UNIT_TYPE.UNIT_WARD) unit.wardIndex = wards++;
            if (!battle.bossBodyIds.Contains(unit.id)) continue;
            unit.isBossBody = true;
            battle.linkedBosses.Add(unit);
        }
    }

    void queueStage(pb_battle.Stage message, Stage stage, StageMutex mutex)
    {
        int stageId = stage.stageId;
        if (!battle.stageInited || stage.index == 0)
        {
            battle.stageInited = true;
            model.addFrame(new(stageId, false) { isStart = true });
        }
        bool isRecover = message.RecoverTurnCount >= 1 || message.HasRecoverActionUnit;
        model.addFrame(new(stageId, false) { init = new(mutex) { data = stage, isRecover = isRecover } });
        model.addFrame(new(stageId, false) { enter = new() { index = stage.index, isRecover = isRecover } });
        model.addFrame(new(stageId, false) { begin = new() { bubbles = message.BubbleList } });
        if (message.HasRecoverActionUnit) recoverTurn(message.RecoverActionUnit);
    }

    /// <summary>The line broke in the middle of a turn.</summary>
    void recoverTurn(int unitId)
    {
        if (battle.getStageByUid(unitId) is not 0 and var stageId)
            model.addFrame(new(stageId, !battle.isAuto) { action = new() { unitId = unitId, start = new() { isRecover = true } } });
    }
}
