/*
 * Turns any of six summary messages about cleared stages into one kind of record. Each public
 * constructor passes the shared values through the private one to the base, sets what its mode
 * has, and calls fill last. There the team is made, the monsters are read and then put in their
 * places. When details arrive later, the base updates the same monsters through getMonsters and
 * calls buildTeam again.
 */
using commdef;
using dbc;
using module.support;
using pb_walkthr;

namespace runtime.walkthrough;

/// <summary>A stage cleared by one team.</summary>
public sealed class WalkthroughCommonRecord : WalkthroughRecord
{
    /// <summary>By position, from 1.</summary>
    public Dictionary<int, monster.Monster> monsters;
    /// <summary>The options that made a dungeon harder; null if there were none.</summary>
    public List<DungeonHeroicOption>? heroics;
    /// <summary>Only for the battle of a festival.</summary>
    public FestbattleInfo? festInfo;
    public TeamBuilder team;
    /// <summary>A slot, from 0.</summary>
    public int leaderIndex;
    public BATTLE_TYPE battleType;
    /// <summary>0 where the mode has none of them.</summary>
    public int clearMs, damage, totalMF;

    public WalkthroughCommonRecord(DungeonSummary message, WALKTHROUGH_TYPE type, DUNGEON_TYPE dungeonType) :
        this(type, message.Id, message.UserId, message.UserName, message.UserLevel, message.ReplayId, message.Utc)
    {
        battleType = BATTLE_TYPE.BTL_DUNGEON;
        clearMs = message.BestClearMs;
        totalMF = message.TotalMf;
        if (message.HeroicOptionCount > 0)
        {
            var options = DBC.dungeonHeroicOptions.GetValueOrDefault(dungeonType) ?? [];
            // An id without an option gives null, which OfType drops: with ids 1, 2 and 9 and no
            // option 9, the list holds two. If none of the ids is known, the list is empty, not
            // null.
            heroics = [.. message.HeroicOptionList.Select(options.GetValueOrDefault).OfType<DungeonHeroicOption>()];
        }
        fill(BATTLE_SCENE.DUNGEON, DBC.dungeonConstants.battleMonsterMax, message.MonsterListList);
    }

    public WalkthroughCommonRecord(TowerSummary message, WALKTHROUGH_TYPE type) :
        this(type, message.Id, message.UserId, message.UserName, message.UserLevel, message.ReplayId, message.ClearUtc)
    {
        battleType = BATTLE_TYPE.BTL_TOWER;
        fill(BATTLE_SCENE.TOWER, DBC.towerConstants.battleMonsterMax, message.MonsterListList);
    }

    public WalkthroughCommonRecord(FestbattleSummary message, WALKTHROUGH_TYPE type, int battleId) :
        this(type, message.Id, message.UserId, message.UserName, message.UserLevel, message.ReplayId, message.ClearUtc)
    {
        battleType = BATTLE_TYPE.BTL_FESTIVAL;
        festInfo = new() { battleId = battleId, supportIndexes = [.. message.LinearSupportIndexList] };
        // The size comes from the battle's own row, where the other modes have one constant for
        // all their battles.
        fill(BATTLE_SCENE.TOWER, DBC.festivalBattles[battleId].monsterMax, message.MonsterListList);
    }

    public WalkthroughCommonRecord(AttrgeonSummary message, WALKTHROUGH_TYPE type) :
        this(type, message.Id, message.UserId, message.UserName, message.UserLevel, message.ReplayId, message.Utc)
    {
        (battleType, clearMs) = (BATTLE_TYPE.BTL_ATTRGEON, message.BestClearMs);
        fill(BATTLE_SCENE.ATTRGEON, DBC.attrgeonConstants.battleMonsterMax, message.MonsterListList);
    }

    public WalkthroughCommonRecord(ReligeonSummary message, WALKTHROUGH_TYPE type) :
        this(type, message.Id, message.UserId, message.UserName, message.UserLevel, message.ReplayId, message.Utc)
    {
        battleType = BATTLE_TYPE.BTL_RELIGEON;
        clearMs = message.BestClearMs;
        totalMF = message.TotalMf;
        fill(BATTLE_SCENE.RELIGEON, DBC.religeonConstants.battleMonsterMax, message.MonsterListList);
    }

    public WalkthroughCommonRecord(RiftSummary message, WALKTHROUGH_TYPE type) :
        this(type, message.Id, message.UserId, message.UserName, message.UserLevel, message.ReplayId, message.Utc)
    {
        battleType = BATTLE_TYPE.BTL_RIFT;
        damage = message.BestDamage;
        totalMF = message.TotalMf;
        // The message counts slots from 1, so slot 3 becomes 2. This must be set before fill,
        // which hands it to the team; the other modes leave it at 0, the first slot.
        leaderIndex = message.LeaderSlot - 1;
        fill(BATTLE_SCENE.DUNGEON, DBC.riftConstants.battleMonsterMax, message.MonsterListList, 2 * DBC.riftConstants.lineMonsterMax);
    }

    WalkthroughCommonRecord(WALKTHROUGH_TYPE type, long id, long userId, string username, int level, long replayId, long clearUTC) :
        base(type, id, userId, username, level, replayId, clearUTC)
    { }

    /// <summary>
    /// The order matters: read takes the number of places from the team, and buildTeam needs both
    /// the team and the monsters.
    /// </summary>
    void fill(BATTLE_SCENE scene, int size, IReadOnlyList<MonsterSimple> sent, int capacity = 0)
    {
        team = new(scene, size, MONPLACE.REPLAY, capacity);
        monsters = read(sent, team);
        buildTeam();
    }

    /// <summary>
    /// There is no second team: for 2 the base gets null, so applyDetail updates nothing there and
    /// showMonster returns without asking for details.
    /// </summary>
    protected override Dictionary<int, monster.Monster>? getMonsters(int team) => team == 1 ? monsters : null;
    protected override void buildTeam() => build(team, monsters, leaderIndex);
}

/// <summary>Which battle of a festival it was, and which help was used.</summary>
public sealed class FestbattleInfo
{
    public int battleId;
    public List<int> supportIndexes = [];
}
