using commdef;

namespace runtime.siege;

/// <summary>One of the guilds in a war.</summary>
public sealed class Camp
{
    /// <summary>1 to 3.</summary>
    public int campId;
    /// <summary>Only summaries of past wars set colour and place here.</summary>
    public SIEGE_CAMP campType;
    /// <summary>0 for a guild that has left the war.</summary>
    public long guildId;
    public string guildName;
    public int resource;
    /// <summary>Keeps that bring resource, and keeps that are cut off.</summary>
    public int keepCountActive, keepCountAlone;
    public TIER tier;
    public int score;
    /// <summary>The guild has left the war.</summary>
    public bool disbanded;
    public int place;
    /// <summary>The defences of the base, by owner and id; null until they have been asked for.</summary>
    public List<SiegeFormation>? baseFormations;
    public readonly Dictionary<long, SiegeParticipant> participants = [];

    public Camp(pb_siege.Camp message)
    {
        campId = message.CampId;
        guildId = message.GuildId;
        guildName = message.GuildName;
        tier = message.Tier;
        score = message.Score;
        resource = message.Point;
        keepCountActive = message.KeepCountActive;
        keepCountAlone = message.KeepCountAlone;
        foreach (var player in message.ParticipantList) participants[player.UserId] = new(player);
    }

    public Camp(pb_siege.CampEscape message)
    {
        campId = message.CampId;
        guildName = message.GuildName;
        disbanded = true;
    }

    public SiegeParticipant? getParticipant(long userId) => participants.GetValueOrDefault(userId);

    public void update(pb_siege.CampUpdate message)
    {
        if (message.HasPoint) resource = message.Point;
        if (message.HasKeepCountActive) keepCountActive = message.KeepCountActive;
        if (message.HasKeepCountAlone) keepCountAlone = message.KeepCountAlone;
    }

    /// <summary>With enough keeps the camp gains as if it had some more.</summary>
    public bool getIsBoosting() => keepCountActive >= DBC.siegeConstants.resourceBoostThreshold;

    /// <summary>Resource a minute.</summary>
    public int getSpeed() =>
        DBC.siegeConstants.resourceKeepMinute * (keepCountActive + (getIsBoosting() ? DBC.siegeConstants.resourceBoostCount : 0));

    public static int compare(Camp a, Camp b) => a.campType - b.campType;
}

/// <summary>A player of a camp.</summary>
public sealed class SiegeParticipant
{
    public long id;
    public string name = DBC.text.unknow_player;
    public int level = 1;
    public TIER tier = TIER.TIER_COPPER1;

    /// <summary>Somebody of whom nothing is known.</summary>
    public SiegeParticipant() { }

    public SiegeParticipant(pb_siege.Participant message)
    {
        id = message.UserId;
        name = message.UserName;
        level = message.UserLevel;
        tier = message.ArenaTier;
    }
}
