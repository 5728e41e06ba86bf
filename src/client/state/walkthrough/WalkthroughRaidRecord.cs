/*
 * Keeps the two teams of a raid side by side, each with its monsters, leader and builder, all
 * filled from one summary. The base reaches the monsters by team number to add details, then has
 * both teams built again.
 */
using module.support;

namespace runtime.walkthrough;

/// <summary>A raid, cleared by two teams.</summary>
public sealed class WalkthroughRaidRecord : WalkthroughRecord
{
    /// <summary>By position, from 1.</summary>
    public Dictionary<int, monster.Monster> monsters1, monsters2;
    /// <summary>Slots, from 0.</summary>
    public int leaderIndex1, leaderIndex2;
    public int clearMs, totalMF;
    /// <summary>
    /// Both are made before the constructor's body runs, because read takes the number of places
    /// from the team.
    /// </summary>
    public TeamBuilder team1 = create(), team2 = create();

    public WalkthroughRaidRecord(pb_walkthr.RaidSummary message, WALKTHROUGH_TYPE type) :
        base(type, message.Id, message.UserId, message.UserName, message.UserLevel, message.ReplayId, message.Utc)
    {
        (clearMs, totalMF) = (message.BestClearMs, message.TotalMf);
        (leaderIndex1, leaderIndex2) = (message.LeaderSlot1 - 1, message.LeaderSlot2 - 1);
        (monsters1, monsters2) = (read(message.MonsterList1List, team1), read(message.MonsterList2List, team2));
        // This comes last, as it needs the monsters and the leaders of both teams.
        buildTeam();
    }

    static TeamBuilder create() => new(BATTLE_SCENE.DUNGEON, DBC.raidConstants.battleMonsterMax, MONPLACE.REPLAY, 2 * DBC.raidConstants.lineMonsterMax);

    protected override Dictionary<int, monster.Monster>? getMonsters(int team) => team switch { 1 => monsters1, 2 => monsters2, _ => null };

    protected override void buildTeam()
    {
        build(team1, monsters1, leaderIndex1);
        build(team2, monsters2, leaderIndex2);
    }
}
