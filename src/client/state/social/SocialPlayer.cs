using runtime.user;

namespace runtime.social;

/// <summary>A friend, a mentee or the mentor.</summary>
public sealed class SocialPlayer : PlayerData
{
    const int shownTrophies = 3;

    public SOCIAL_TYPE type;
    /// <summary>The server's second in which the player stops being a newcomer; 0 up to the last level.</summary>
    public long newbieEndUTC;
    /// <summary>Those beside the name.</summary>
    public List<int> trophies;

    public SocialPlayer(pb_social.PlayerInfo message, SOCIAL_TYPE type)
    {
        this.type = type;
        id = message.UserId;
        name = message.Name;
        level = message.Level;
        isOnline = message.IsOnline;
        loginTime = message.LoginTime;
        repMonsterId = message.RepMonsterId;
        trophies = [.. message.Trophy.IdList.Take(shownTrophies)];
        setMaxLevelUtc(message.MaxLevelUtc);
    }

    public void update(pb_social.S_PLAYER_UPDATE message)
    {
        if (message.HasName) name = message.Name;
        if (message.HasLevel) level = message.Level;
        if (message.HasIsOnline) isOnline = message.IsOnline;
        if (message.HasLoginTime) loginTime = message.LoginTime;
        if (message.HasSpectateInfo) curBattle = message.SpectateInfo;
        if (message.HasRepMonster) repMonsterId = message.RepMonster;
        if (message.HasTrophy) trophies = [.. message.Trophy.IdList.Take(shownTrophies)];
        if (message.HasMaxLevelUtc) setMaxLevelUtc(message.MaxLevelUtc);
    }

    void setMaxLevelUtc(long utc) =>
        newbieEndUTC = utc == 0 ? 0 : utc + DBC.socialConstants.newbieDayAfterMaxLevel * timeutil.DAY_SECOND;

    public bool isNewbie() => level < DBC.userMaxLevel || Runtime.time.utc < newbieEndUTC;

    /// <summary>Who stays away for too long can be replaced.</summary>
    public bool isActive() => isOnline || Runtime.time.utc - loginTime < DBC.socialConstants.menteeInactiveDays * timeutil.DAY_SECOND;
}

/// <summary>A player who asks or is asked.</summary>
public sealed class SocialBrief(pb_social.PlayerBrief message, SOCIAL_REQUEST type)
{
    public SOCIAL_REQUEST type = type;
    public long id = message.Id;
    public string name = message.Name;
    public int level = message.Level;
    public long loginTime = message.LoginTime, requestTime = message.RequestTime;

    /// <summary>By kind, the newest first.</summary>
    public static int compare(SocialBrief s1, SocialBrief s2) => s1.type != s2.type ? s1.type - s2.type : s2.requestTime.CompareTo(s1.requestTime);
}
