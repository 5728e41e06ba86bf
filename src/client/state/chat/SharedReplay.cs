using commdef;
using pb_chat;

namespace runtime.chat;

public sealed class SharedReplay : Shared
{
    public long replayId;
    public BATTLE_TYPE type;
    /// <summary>The second is null for a battle against the game.</summary>
    public SharedReplayPlayer? player1, player2;
    /// <summary>Where such a battle took place, and how it went.</summary>
    public SharedReplayMisc? misc;

    public SharedReplay(ReplayShare message)
    {
        from(message.UserId, message.UserName, message.Content, DBC.text.who_sharing_a_replay);
        (replayId, type) = (message.ReplayId, message.Type);
        if (message.HasPvp) (player1, player2) = (new(message.Pvp.Player1), new(message.Pvp.Player2));
        else if (message.HasPve) (player1, misc) = (new(message.Pve.Player), new(message.Pve));
    }
}

public sealed class SharedReplayPlayer
{
    /// <summary>No mode has larger teams. Others wrote the positions, so they don't decide how much memory is taken.</summary>
    const int mostMonsters = 20;

    public string name;
    /// <summary>Templates by position; 0 where nobody stands.</summary>
    public int[] monsters;
    public TIER tier;
    public string guildName;

    public SharedReplayPlayer(ReplayPlayer message)
    {
        name = strutil.foreign(message.Name);
        guildName = strutil.foreign(message.GuildName);
        tier = message.Tier;
        int places = message.Pos2MonsterList.Select(static monster => monster.Key).Where(static position => position <= mostMonsters).DefaultIfEmpty().Max();
        monsters = Received.place(message.Pos2MonsterList, Math.Max(0, places), static monster => monster.Key, static monster => monster.Value);
    }
}

public sealed class SharedReplayMisc(ReplayPveData message)
{
    public DUNGEON_TYPE dungeonType = message.DungeonType;
    public int dungeonFloor = message.DungeonFloor;
    public SCHOOL attrgeonSchool = message.AttrgeonSchool;
    public int attrgeonFloor = message.AttrgeonFloor;
    public int clearMs = message.ClearMs;
    public int riftBossId = message.RiftBossId, riftDamage = message.RiftDamage;
    public SCHOOL raidBossSchool = message.RaidSchool;
    public DIFFICULTY raidDifficulty = message.RaidDifficulty;
    public int religeonId = message.ReligeonId, religeonFloor = message.ReligeonFloor;
}
