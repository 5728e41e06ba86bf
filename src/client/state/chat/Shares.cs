using pb_chat;
using runtime.monster;
using runtime.relic;
using runtime.rune;

namespace runtime.chat;

/// <summary>Something that a player shows to others. Who says nothing about it gets words for it.</summary>
public abstract class Shared : Said
{
    /// <param name="what">What it is called; the name of its owner for what has no name.</param>
    protected void from(long userId, string userName, string content, string otherwise, string? what = null)
    {
        this.userId = userId;
        this.userName = strutil.foreign(userName);
        this.content = content == "" ? strutil.param(otherwise, what ?? strutil.foreign(userName)) : strutil.foreign(content);
    }
}

/// <summary>A defence to try one's own team on.</summary>
public sealed class SharedDefense : Shared
{
    public int shareId;
    public DEFENSE_SHARE_TYPE type;
    /// <summary>By position; null where nobody stands, and altogether for a kind of defence that is not known.</summary>
    public Monster?[]? monsters;
    /// <summary>How long it can be tried.</summary>
    public Countdown? avaiableTime;

    public SharedDefense(DefenseShare message)
    {
        from(message.UserId, message.UserName, message.Content, DBC.text.who_sharing_a_defense);
        (shareId, type) = (message.ShareId, message.Type);
        if (type == DEFENSE_SHARE_TYPE.DST_NONE)
        {
            Log.printError("Defense Share Type None");
            return;
        }
        int places = type == DEFENSE_SHARE_TYPE.DST_SIEGE ? DBC.siegeConstants.battleMonsterMax : DBC.arenaConstants.battleMonsterMax;
        monsters = Received.place(message.MonsterList, places, static monster => monster.Position, static monster => new Monster(monster));
        avaiableTime = Runtime.time.until(message.ExpireUtc);
    }
}

public sealed class SharedMonster : Shared
{
    public Monster monster;

    public SharedMonster(MonsterShare message)
    {
        // With its own id it could be taken for one of the player's.
        monster = new(message.Monster) { id = 0, userId = message.UserId };
        from(message.UserId, message.UserName, message.Content, DBC.text.watch_my_monster, monster.name);
    }
}

public sealed class SharedRune : Shared
{
    public readonly Rune rune = new();

    public SharedRune(RuneShare message)
    {
        rune.updateData(message.Rune);
        from(message.UserId, message.UserName, message.Content, message.IsGift ? DBC.text.take_my_rune : DBC.text.watch_my_rune, rune.template.name);
    }
}

public sealed class SharedRelic : Shared
{
    public readonly Relic relic = new();

    public SharedRelic(RelicShare message)
    {
        relic.updateData(message.Relic);
        from(message.UserId, message.UserName, message.Content, DBC.text.watch_my_relic, relic.template.name);
    }
}

/// <summary>An invitation to a lobby of the real-time arena.</summary>
public sealed class SharedLobby : Shared
{
    public int lobbyId;

    public SharedLobby(LobbyShare message)
    {
        from(message.UserId, message.UserName, message.Content, DBC.text.who_sharing_a_lobby);
        lobbyId = message.LobbyId;
    }
}
