using commdef;
using dbc;

namespace runtime.user;

/// <summary>Full bottles of experience, and what the one that is being filled holds.</summary>
public sealed class EXPBottle { public int count, exp; }

/// <summary>A card that brings a buff when it is used.</summary>
public sealed class UserCard(int id, int count)
{
    public int id = id;
    public UsercardTemplate template = DBC.usercards[id];
    public int count = count;
}

public sealed class UserInfo
{
    public long id;
    public string name;
}

public sealed class BlockedUser
{
    public long id;
    public string name;
    /// <summary>The server's second of the block.</summary>
    public long time;

    public static int compare(BlockedUser a, BlockedUser b) => a.time.CompareTo(b.time);
}

/// <summary>Who the player is by law.</summary>
public sealed class RealInfo { public string cardNum, name; }

/// <summary>What the limits for minors count.</summary>
public sealed class Addiction
{
    /// <summary>Null until the server has sent it.</summary>
    public RealInfo? info;
    /// <summary>The main hall has shown its notice since the login.</summary>
    public bool alerted;
    public int monthCost, todaySummonTimes;
}

/// <summary>An item in a cell that shows a reward or a cost. What the parameters are depends on its type.</summary>
public sealed class UserItem
{
    public USER_ITEM_TYPE type;
    public int param, count, param2, percent;
    public string hint;
}

/// <summary>An amount of money in such a cell.</summary>
public sealed class UserCurrency
{
    public CURRENCY_TYPE type;
    public int id, count, percent;
}

/// <summary>Runes in such a cell.</summary>
public sealed class UserRune
{
    public int type;
    public RUNE_QUALITY quality;
    public int star, count;
}

/// <summary>The answer of the website that links accounts, as JSON with these names.</summary>
public sealed class AccountAuthResponse
{
    public bool success;
    public string reason, token;
    public long utc;
}
