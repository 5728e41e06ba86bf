using commdef;
using runtime.monster;

namespace runtime.gwar;

/// <summary>What the player's guild knows of its own keeps.</summary>
public class KeepBase(long id, int curHp, int number)
{
    /// <summary>From 1.</summary>
    public int keepNumber = number;
    /// <summary>The defender.</summary>
    public long userId = id;
    public int hp = Received.count(curHp);
}

/// <summary>A keep of the opponent.</summary>
public sealed class Keep : KeepBase
{
    public string userName;
    public int userLevel, warNumber;
    public TIER arenaTier;
    /// <summary>By position; null where nobody stands.</summary>
    public Monster?[] monsters1, monsters2;
    public int winCount1, winCount2, loseCount1, loseCount2;
    /// <summary>The defender has left the guild during the war.</summary>
    public bool leaved;
    /// <summary>The attacks on it; null until they have been asked for.</summary>
    public GwarBattleLog[]? logs;
    public readonly Countdown logCooldown = new(0);
    /// <summary>Members of the player's guild who are attacking it now.</summary>
    public readonly List<long> attackingUsers;

    public Keep(int warNumber, int keepNumber, pb_guildwar.Keep message) : base(message.UserId, message.Hp, keepNumber)
    {
        this.warNumber = warNumber;
        userName = message.UserName;
        userLevel = message.UserLevel;
        arenaTier = message.ArenaTier;
        leaved = message.Leaved;
        updateRound1(message.Round1);
        updateRound2(message.Round2);
        attackingUsers = [.. message.AttackingWarriorList];
    }

    public void updateRound1(pb_guildwar.KeepRound round)
    {
        winCount1 = round.VictoryCount;
        loseCount1 = round.LoseCount;
        monsters1 = place(round);
    }
    public void updateRound2(pb_guildwar.KeepRound round)
    {
        winCount2 = round.VictoryCount;
        loseCount2 = round.LoseCount;
        monsters2 = place(round);
    }

    static Monster?[] place(pb_guildwar.KeepRound round) =>
        Received.place(round.MonsterList, DBC.gwarConstants.battleMonsterMax, static monster => monster.Position, static monster => new Monster(monster));
}
