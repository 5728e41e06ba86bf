using commdef;
using pb_continuous;
using runtime.battle;

namespace runtime.continuous;

/// <summary>Battles that the server fights one after the other with the same team, on the screen or behind it.</summary>
public sealed class Data
{
    public bool stopAfterFailed;
    /// <summary>Null while there are none.</summary>
    public BattleLocation? location;
    public bool isBackground;
    public int maxCount, completeCount, round;
    /// <summary>The current battle is the last one.</summary>
    public bool stopReserved;
    public STOP_REASON stopReason;
    /// <summary>Why the server refused the next battle; empty if it did not.</summary>
    public string refusal = "";
    public readonly List<RepeatedResult> results = [];

    public bool isRunning => location != null;
    public bool isForegroundRunning => isRunning && !isBackground;
    public bool isBackgroundRunning => isRunning && isBackground;

    /// <summary>The number of the battle that is fought, or was the last.</summary>
    public int curCount => !isRunning ? 0 : stopReason == STOP_REASON.SR_NONE ? completeCount + 1 : completeCount;

    /// <summary>Why there are no more battles, in the player's language.</summary>
    public string ending => stopReason == STOP_REASON.SR_SERVER_STOP && refusal != "" ? DBC.getErrorMsg(refusal)
        : DBC.getDefname(DEFNAMES.BACKGROUND_STOP_REASON_NAME, stopReason);

    public void begin(ContinuousInfo info)
    {
        location = new(info);
        isBackground = info.IsBackground;
        stopReserved = info.StopReserved;
        stopReason = info.StopReason;
        refusal = info.Refusal;
        maxCount = info.MaxCount;
        completeCount = info.CompleteCount;
        round = info.Round;
    }

    /// <summary>The player's choice and the results stay.</summary>
    public void clearBackground()
    {
        location = null;
        isBackground = false;
        stopReserved = false;
        stopReason = STOP_REASON.SR_NONE;
        refusal = "";
        maxCount = completeCount = round = 0;
    }

    public void clearResult() => results.Clear();
}

/// <summary>The stage that is fought. What belongs to other modes stays 0.</summary>
public sealed class BattleLocation
{
    public int scenarioId;
    public DUNGEON_TYPE dungeonType;
    public SCHOOL attrgeonSchool;
    public int riftBossId;
    public SCHOOL raidSchool;
    public DIFFICULTY raidDifficulty;
    public int religeonId, floor;
    public List<int> monsters;

    public BattleLocation(ContinuousInfo info)
    {
        monsters = [.. info.UsingMonsterList];
        if (info.HasScenario) scenarioId = info.Scenario.BattleId;
        else if (info.HasDungeon) (dungeonType, floor) = (info.Dungeon.Type, info.Dungeon.Floor);
        else if (info.HasAttrgeon) (attrgeonSchool, floor) = (info.Attrgeon.School, info.Attrgeon.Floor);
        else if (info.HasRift) riftBossId = info.Rift.BossId;
        else if (info.HasRaid) (raidSchool, raidDifficulty) = (info.Raid.School, info.Raid.Difficulty);
        else if (info.HasReligeon) (religeonId, floor) = (info.Religeon.Id, info.Religeon.Floor);
    }

    public BattleInfo getInfo() => new()
    {
        battleType = getBattleType(), floor = floor, scenarioFloorId = scenarioId, dungeonType = dungeonType, attrgeonSchool = attrgeonSchool, religeonId = religeonId,
        riftBossId = riftBossId, raidSchool = raidSchool, raidDifficulty = raidDifficulty,
    };

    public BATTLE_TYPE getBattleType() =>
        scenarioId != 0 ? BATTLE_TYPE.BTL_SCENARIO
        : dungeonType != 0 ? BATTLE_TYPE.BTL_DUNGEON
        : attrgeonSchool != 0 ? BATTLE_TYPE.BTL_ATTRGEON
        : riftBossId != 0 ? BATTLE_TYPE.BTL_RIFT
        : raidSchool != 0 ? BATTLE_TYPE.BTL_RAID
        : religeonId != 0 ? BATTLE_TYPE.BTL_RELIGEON
        : BATTLE_TYPE.BTL_NONE;
}

/// <summary>One of the battles.</summary>
public sealed class RepeatedResult
{
    public BattleResult res;
    /// <summary>How the team was before it, to show what it has learned; null if nobody told.</summary>
    public List<UsingMonster>? monsters;

    public RepeatedResult(pb_common.ContinuousResult message)
    {
        res = new(message.Result);
        if (message.BeforeMonsterCount == 0) return;
        monsters = [.. message.BeforeMonsterList.Select(static monster => new UsingMonster(monster))];
        if (message.HasBeforeBottle) monsters.Add(new(message.BeforeBottle));
    }
}
