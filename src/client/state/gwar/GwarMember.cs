using runtime.guild;
using runtime.monster;

namespace runtime.gwar;

/// <summary>A member of the guild in guild wars.</summary>
public sealed class GwarMember(GuildMember info)
{
    public long id = info.id;
    public GuildMember info = info;
    /// <summary>Null outside of a war.</summary>
    public WarAttacker? attacker;
    /// <summary>Null for a member who has set no defence.</summary>
    public WarDefenser? defenser;
    /// <summary>Null until contributions have been asked for.</summary>
    public MemberContri? contribution;
    /// <summary>The member's attacks; null until they have been asked for.</summary>
    public GwarBattleLog[]? offenseLogs;
    /// <summary>Until the defence, its logs and the attacks may be asked for again.</summary>
    public readonly Countdown formationCooldown = new(0), logCooldown = new(0), offenseLogCooldown = new(0);

    /// <summary>The member has set a defence, of which nothing is known yet.</summary>
    public void createDefense()
    {
        formationCooldown.reset(0);
        defenser = new(id);
    }

    public void updateDefense(pb_guildwar.MemberFormation message)
    {
        formationCooldown.reset(60);
        defenser = new(id)
        {
            winCount1 = message.Round1VictoryCount,
            winCount2 = message.Round2VictoryCount,
            loseCount1 = message.Round1LoseCount,
            loseCount2 = message.Round2LoseCount,
            monsters1 = place(message.Round1List),
            monsters2 = place(message.Round2List)
        };
    }

    Monster?[] place(IReadOnlyList<pb_guildwar.WarriorMonster> monsters) =>
        Received.place(monsters, DBC.gwarConstants.battleMonsterMax, static monster => monster.Position, monster => new Monster(monster, id));

    public static int sort(GwarMember a, GwarMember b) =>
        a.contribution != null && b.contribution != null ? b.contribution.point.CompareTo(a.contribution.point)
        : a.contribution != b.contribution ? (a.contribution != null ? -1 : 1)
        : a.defenser == null != (b.defenser == null) ? (a.defenser != null ? -1 : 1)
        : GuildMember.sort(a.info, b.info);
}

/// <summary>How often a member can still attack.</summary>
public sealed class WarAttacker(long id)
{
    public long userId = id;
    public int remainChance;

    public WarAttacker(pb_guildwar.Warrior message) : this(message.UserId) => remainChance = Received.count(message.RemainChance);
}

/// <summary>A defence of two rounds.</summary>
public sealed class WarDefenser
{
    public long userId;
    /// <summary>By position; null where nobody stands.</summary>
    public Monster?[] monsters1, monsters2;
    /// <summary>The attacks on it; null until they have been asked for.</summary>
    public GwarBattleLog[]? logs;
    public int winCount1, winCount2, loseCount1, loseCount2;

    public WarDefenser(long id)
    {
        userId = id;
        clear();
    }

    public void clear()
    {
        monsters1 = new Monster?[DBC.gwarConstants.battleMonsterMax];
        monsters2 = new Monster?[DBC.gwarConstants.battleMonsterMax];
        logs = null;
        winCount1 = winCount2 = loseCount1 = loseCount2 = 0;
    }
}

/// <summary>The player's own defence.</summary>
public sealed class SelfFormation
{
    public long userId;
    /// <summary>The player's monsters by position; null where nobody stands.</summary>
    public Monster?[] monsters1 = [], monsters2 = [];

    public bool isEmpty() => monsters1.Concat(monsters2).All(static monster => monster == null);
}
