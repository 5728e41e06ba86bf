using client.data;
using commdef;

namespace dbc;

public class PunchinTemplate
{
    public int day;
    public string icon;
    public PUNCHIN_REWARD rewardType;
    [Goods(nameof(rewardType))] public int rewardParam;
    public int rewardCount;
}

public class CheckinTemplate
{
    public int id;
    [Localized] public string name, description;
    public string icon;
    public int backgroundIndex, durationDay, requireLevel;
    [Derived] public List<CheckinReward>? rewards;
}

public class CheckinReward
{
    [Refers(DBCFiles.CHECKIN_TEMPLATE, needed = true)] public int id;
    public int day;
    public string icon;
    public CHECKIN_REWARD rewardType;
    [Goods(nameof(rewardType))] public int rewardParam;
    public int rewardCount;
}

public class InviteReward
{
    public int id;
    [Localized] public string name;
    public int inviteCount;
    public InviteRewardItem[] rewards = [];
}

public class InviteRewardItem
{
    public INVITE_USER_REWARD type;
    public int count;
    [Goods(nameof(type))] public int param;
}

public class InviteConstants { public int inviteAidDailyUseCount, inviteAidDay, displayInviteeCount; }

public class UrlReward
{
    public int id;
    [Localized] public string name, description;
    public string icon, url, server;
    public URL_REWARD_TYPE rewardType;
    [Goods(nameof(rewardType))] public int rewardParam;
    public int rewardCount;
}
