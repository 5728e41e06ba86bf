namespace runtime.battle;

public sealed partial class Data
{
    /// <summary>The first stage is on its way to the screen.</summary>
    public bool stageInited;
    /// <summary>The stage that is played, from 1 on, how many there are, and the wave in it.</summary>
    public int stageNum, stageMax, wave;
    /// <summary>In the order in which they came.</summary>
    public readonly List<int> stageList = [];
    public readonly Dictionary<int, Stage> stages = [];
    public readonly Dictionary<int, FrameQueue> frameQueues = [];

    public readonly Dictionary<int, Unit> units = [];
    public readonly Dictionary<int, int> unitToStage = [];
    /// <summary>By stage, the fighter whose turn it is; by fighter, when its last turn began.</summary>
    public readonly Dictionary<int, Unit?> turnUnits = [];
    public readonly Dictionary<int, float> turnTimes = [];

    /// <summary>Bodies that are one boss together; they share their points and buffs.</summary>
    public readonly List<int> bossBodyIds = [];
    public readonly List<Unit> linkedBosses = [];

    /// <summary>What the server sent, so that the battle can be watched again.</summary>
    public readonly List<MessageBackup> savedMsgs = [];
    /// <summary>Who has left a battle and come back to it was only sent the rest.</summary>
    public bool isSavedWhole => savedMsgs.Select(static saved => saved.msg).OfType<pb_battle.S_STAGE_BEGIN>().FirstOrDefault()?.StageList
        .All(static stage => stage.RecoverTurnCount == 0 && !stage.HasRecoverActionUnit) != false;

    /// <summary>0 for a fighter that stands nowhere.</summary>
    public int getStageByUid(int unitId) => unitToStage.GetValueOrDefault(unitId);
    public void setUnitStage(int unitId, int stageId) => unitToStage[unitId] = stageId;
    public void removeUnitStage(int unitId) => unitToStage.Remove(unitId);

    public Stage? getStage(int stageId) => stages.GetValueOrDefault(stageId);
    public Unit? getUnit(int unitId) => units.GetValueOrDefault(unitId);
    public Unit? tryGetUnit(int unitId) => getUnit(unitId);
    public Unit? getUnitByMonsterId(int monsterId) => monsterId == 0 ? null : units.Values.FirstOrDefault(unit => unit.monsterId == monsterId);

    public void addStage(Stage stage)
    {
        stages[stage.stageId] = stage;
        var (ally, enemy) = (stage.camps.ally, stage.camps.enemy);
        foreach (var unit in ally.units.Concat(enemy.units)) units[unit.id] = unit;
        if (ally.reserveUnit != null) units[ally.reserveUnit.id] = ally.reserveUnit;
        if (enemy.reserveUnit != null) units[enemy.reserveUnit.id] = enemy.reserveUnit;
    }

    public void clearUnits() => units.Clear();
    public void clearMessages() => savedMsgs.Clear();

    void clearStages()
    {
        turnUnits.Clear();
        turnTimes.Clear();
        frameQueues.Clear();
        stages.Clear();
        units.Clear();
        unitToStage.Clear();
        stageList.Clear();
        savedMsgs.Clear();
        bossBodyIds.Clear();
        linkedBosses.Clear();
    }
}
