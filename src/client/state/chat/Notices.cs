using System.Globalization;
using pb_chat;
using runtime.monster;
using runtime.quest;
using runtime.rune;

namespace runtime.chat;

/// <summary>Something great that a player has done.</summary>
public sealed class WorldNotify(pb_chat.UserEvent message)
{
    public USER_EVENT type = message.Type;
    public string userName = strutil.foreign(message.UserName);
    public TextParameter[] parameters = [.. message.ParamList.Select(static param => new TextParameter(param))];
}

/// <summary>A value in the text of a notice: a number, or something that the player can look at.</summary>
public sealed class TextParameter(TextParam message)
{
    public int value = message.IntValue;
    public Rune? rune = Received.part(message.RuneData, static data =>
    {
        var rune = new Rune();
        rune.updateData(data);
        return rune;
    });
    public MonsterBase? monster = Received.part(message.MonsterInfo, static info => new MonsterBase(info));
    public TrophyVO? trophy = Received.part(message.Trophy, static trophy => new TrophyVO(trophy.Id, trophy.Utc));

    public override string ToString() =>
        value != 0 ? value.ToString(CultureInfo.InvariantCulture) : rune?.template.name ?? monster?.template.name ?? trophy?.template.fullname ?? "";
}

/// <summary>A notice of the game to the player.</summary>
public sealed class SystemNotify(string content, NOTIFY_TYPE type = NOTIFY_TYPE.DEFAULT)
{
    public NOTIFY_TYPE type = type;
    public string content = content;
}

public sealed class GuildNotify(pb_chat.GuildEvent message)
{
    public GUILD_EVENT type = message.Type;
    public string[] parameters = [.. message.ParamList.Select(strutil.foreign)];
}

public sealed class LobbyNotify(LobbyEvent message)
{
    public LOBBY_EVENT type = message.Type;
    public string[] parameters = [.. message.ParamList.Select(strutil.foreign)];
}

public sealed class SiegeNotify
{
    /// <summary>Whom the event is about.</summary>
    public string name;
    public SIEGE_EVENT type;
    public SiegeKeep? keep;
    public int value, campId;

    public SiegeNotify(pb_chat.SiegeEvent message)
    {
        name = strutil.foreign(message.UserName);
        type = message.Type;
        value = message.IntValue;
        campId = message.CampId;
        if (message.HasKeep) keep = new(message.Keep.CampId, message.Keep.KeepId);
    }

    public SiegeNotify(SIEGE_EVENT eventId, siege.Keep keep)
    {
        name = "";
        type = eventId;
        campId = keep.campId;
        this.keep = new(keep.campId, keep.keepId);
    }
}

public sealed record SiegeKeep(int campId, int keepId);

/// <summary>A guild looks for members.</summary>
public sealed class YellNotify
{
    public long guildId;
    public string guildName, content;
}

/// <summary>A line above the common channel.</summary>
public sealed class TopNotifyEvent
{
    public string content;
    public Handler? onClick;
}

/// <summary>The guild's notice above its room.</summary>
public sealed class TopNotifyGuild { public string content; }

/// <summary>What a player said lately, to find out who repeats himself.</summary>
public sealed record RecentMessage(string content, long utc);
