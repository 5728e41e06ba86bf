using module.support;
using runtime.monster;

namespace runtime.siege;

/// <summary>A defence, as the guild and its enemies see it.</summary>
public sealed class SiegeFormation
{
    public bool isEnemy;
    /// <summary>The owner, who gives each defence an id of its own.</summary>
    public long userId;
    public int id;
    /// <summary>0 for a defence of the player's guild.</summary>
    public int campId;
    public TeamBuilder team;
    /// <summary>Defences won and lost, in all wars and in this one.</summary>
    public int totalWinCount, totalLoseCount, curWinCount, curLoseCount;

    Countdown? queryDelay;

    static int size => DBC.siegeConstants.battleMonsterMax;

    public SiegeFormation(pb_siege.FormationBrief message)
    {
        id = message.Id;
        (totalWinCount, totalLoseCount) = (message.TotalVictoryCount, message.TotalLoseCount);
        (curWinCount, curLoseCount) = (message.CurVictoryCount, message.CurLoseCount);
        team = build(Received.place([.. message.MonsterList.Where(static monster => monster.HasTemplate)], size,
            static monster => monster.Position, static monster => new Monster(monster)));
    }

    public SiegeFormation(pb_siege.FormationEnemy message, int camp)
    {
        isEnemy = true;
        campId = camp;
        id = message.FormationId;
        userId = message.UserId;
        (totalWinCount, totalLoseCount) = (message.TotalVictoryCount, message.TotalLoseCount);
        (curWinCount, curLoseCount) = (message.CurVictoryCount, message.CurLoseCount);
        team = build(Received.place([.. message.MonsterList.Where(static monster => monster.HasTemplate)], size,
            static monster => monster.Position, static monster => new Monster(monster)));
    }

    static TeamBuilder build(Monster?[] monsters)
    {
        var team = new TeamBuilder(BATTLE_SCENE.SIEGE, size, MONPLACE.FORMATION);
        team.addRange(monsters);
        return team;
    }

    public bool hasTotalRecord => totalLoseCount > 0 || totalWinCount > 0;
    public bool hasCurRecord => curWinCount > 0 || curLoseCount > 0;

    /// <summary>Puts in the monsters with all they wear.</summary>
    public void updateDetail(IReadOnlyList<pb_common.MonsterAlly> monsters) =>
        updateDetail(Received.place(monsters, size, static monster => monster.Position, monster => new Monster(monster, userId)));

    public void updateDetail(Monster?[] monsters)
    {
        team.clear();
        team.addRange(monsters);
        team.update();
    }

    /// <summary>Whether to ask the server for details now. Yes starts the wait until the next time.</summary>
    public bool needQuery()
    {
        if (isEnemy || queryDelay is { expired: false }) return false;
        queryDelay = new(60);
        return true;
    }

    public static int Comparer(SiegeFormation a, SiegeFormation b) => a.userId != b.userId ? a.userId.CompareTo(b.userId) : a.id.CompareTo(b.id);
}

/// <summary>The monster of a member's defence that is shown once its details are there.</summary>
public sealed class QueryingMonster
{
    public long userId;
    public int formationId, index;
}
