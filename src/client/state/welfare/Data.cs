using commdef;

namespace runtime.welfare;

/// <summary>Presents that can be had once a day, a week or a month.</summary>
public sealed class Data
{
    /// <summary>Until they can be had again.</summary>
    public readonly Dictionary<WELFARE_REFRESH_TYPE, Countdown> countdowns = [];
    public readonly OrderedDictionary<int, WelfareItem> items = [];

    public Countdown? getRemainTime(WELFARE_REFRESH_TYPE refreshType) => countdowns.GetValueOrDefault(refreshType);
    public int newCount() => items.Values.Count(static item => !item.isGetted);
    public int newCount(WELFARE_REFRESH_TYPE refreshType) => items.Values.Count(item => !item.isGetted && item.template.refreshType == refreshType);
}

public sealed class WelfareItem(dbc.WelfareTemplate template)
{
    public int id = template.id;
    public dbc.WelfareTemplate template = template;
    public bool isGetted;

    /// <summary>What the player still can have comes first.</summary>
    public static int compare(WelfareItem a, WelfareItem b) =>
        a.isGetted != b.isGetted ? (a.isGetted ? 1 : -1)
        : a.template.refreshType != b.template.refreshType ? a.template.refreshType - b.template.refreshType
        : a.id.CompareTo(b.id);
}

public enum WELFARE_MISC_TYPE { COUPON, ACCOUNT_LINK, URL_REWARD, PUNCHIN, CHECKIN }

/// <summary>A reward of another kind in the same list.</summary>
public sealed class WelfareMiscItem(WELFARE_MISC_TYPE type)
{
    public WELFARE_MISC_TYPE type = type;
    /// <summary>Which link or which event.</summary>
    public int param;
}
