using client.data;
using commdef;

namespace dbc;

public class TrainTemplate
{
    public int id;
    [Localized] public string name, description;
    public bool invisibleInMap;
    [Refers(DBCFiles.SCENARIO_TEMPLATE)] public int scenarioId;
    [Refers(DBCFiles.DUNGEON_TEMPLATE)] public DUNGEON_TYPE dungeonType;
    public int insertFloor;
    [Refers(DBCFiles.SCENE_TEMPLATE, needed = true)] public int sceneId;
    public TRAIN_REWARD rewardType;
    [Goods(nameof(rewardType))] public int rewardParam;
    public int rewardCount;
    public bool hintAttrGraphic;
    [Derived] public int waveCount;
    public int battleMonsterMax;

    public static int compare(TrainTemplate t1, TrainTemplate t2) =>
        t1.scenarioId != t2.scenarioId ? t1.scenarioId - t2.scenarioId
        : t1.insertFloor != t2.insertFloor ? t1.insertFloor - t2.insertFloor
        : t1.id - t2.id;
}

/// <summary>One wave of a training: its target and who stands there.</summary>
public class TrainStage
{
    public int trainId, wave;
    public TrainTarget target;
    public List<TrainEnemy> enemies;
}

public class TrainTarget
{
    [Refers(DBCFiles.TRAIN_TEMPLATE, needed = true)] public int trainId;
    public int wave;
    public bool isAuto;
    public TrainCondition win = new(), lose = new();
    public TrainCondition[] extras = [];
}

public class TrainCondition
{
    [Refers(DBCFiles.TRAIN_CONDITION)] public TRAIN_CONDITION condition;
    public int param;
}

public class TrainConditionTemplate
{
    public TRAIN_CONDITION type;
    [Localized] public string name;
    public bool needProgress;
}

public class TrainPresetMonster
{
    public int id;
    [Refers(DBCFiles.MONSTER_TEMPLATE, needed = true)] public int templateId;
    public int star, level;
    public bool isMaxSkill;
    public runtime.monster.MonsterAttr attr = new();
}

public class TrainAlly
{
    [Refers(DBCFiles.TRAIN_TEMPLATE, needed = true)] public int trainId;
    public int position, aidPosition, unitId;
    [Refers(DBCFiles.TRAIN_MONSTER, needed = true)] public int monsterPresetId;
    public bool hasCustomAI;
}

public class TrainEnemy
{
    public int id;
    [Refers(DBCFiles.TRAIN_TEMPLATE, needed = true)] public int trainId;
    public int unitId, wave;
    [Refers(DBCFiles.TRAIN_MONSTER, needed = true)] public int monsterPresetId;
    public bool isBoss, isWard;
    public int position;

    public Enemy getEnemy()
    {
        var preset = DBC.trainMonsters[monsterPresetId];
        return new()
        {
            template = preset.templateId,
            star = preset.star,
            level = preset.level,
            type = isBoss ? UNIT_TYPE.UNIT_BOSS : isWard ? UNIT_TYPE.UNIT_WARD : UNIT_TYPE.UNIT_NORMAL,
        };
    }
}

public class BattleIntro
{
    [Refers(DBCFiles.TRAIN_TEMPLATE, needed = true)] public int trainId;
    public BATTLE_INTRO_TYPE type;
    public int param1, param2, afterTurn, appearTimes, delayMs;
    [Localized] public string description;
    [Derived] public int curTimes; // counted during a battle
}
