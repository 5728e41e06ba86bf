namespace runtime.user;

/// <summary>The player: level, purse, pockets and what is in force for the account.</summary>
public sealed class User
{
    /// <summary>Energy is counted in tenths.</summary>
    public const int energyUnit = 10;

    public long id;
    public string name;
    public int level, exp;
    /// <summary>The level that was shown last, or that a login began with. The window for new levels tells of all that have come since.</summary>
    public int seenLevel;
    /// <summary>The server's second in which the player reached the last level.</summary>
    public long maxLevelUtc;
    public int repMonsterId;
    public int gold;
    /// <summary>Diamonds on the server, and those owed back for purchases that were refunded.</summary>
    public int realDiamond, refundDiamond;
    /// <summary>Tenths of a unit, while the most there can be is in whole units.</summary>
    public int decienergy, energyMax;
    public int invitation, glory, rtapoint, guildpoint, luckycharm, token, battery, devilmon, devilmonLesser, soulmon, mushroomCount;
    /// <summary>Evolution fodder by its star.</summary>
    public readonly Dictionary<int, int> evolvemonDict = [];
    public int doubleExpCard, freeUnequipCard;
    /// <summary>Null until the server has sent one.</summary>
    public EXPBottle? expBottle;
    public int renameCard, guildRenamer, guildSpeaker;
    public bool isGm;
    public readonly List<UserCard> buffCards = [];
    public readonly PlayerBuffCenter buffCenter = new();
    /// <summary>Until the next point of energy, and the next invitation.</summary>
    public Countdown energyTime = new(0), invitationTime = new(0);
    /// <summary>A level came during a battle; the result tells it afterwards.</summary>
    public bool levelUped;

    public float energy => decienergy / (float)energyUnit;
    /// <summary>Below 0 while more is owed than there is.</summary>
    public int diamond => realDiamond - refundDiamond;
    public int expBottleCount => expBottle?.count ?? 0;

    public int getEvolvemon(int star) => evolvemonDict.GetValueOrDefault(star);

    /// <summary>Up to the last level and for some days after it.</summary>
    public bool isNewbie() =>
        level < DBC.userMaxLevel || Runtime.time.utc - maxLevelUtc < DBC.socialConstants.newbieDayAfterMaxLevel * timeutil.DAY_SECOND;

    public UserCard? getCard(int id) => buffCards.Find(card => card.id == id);

    public void updateCard(int id, int count)
    {
        if (!DBC.usercards.ContainsKey(id)) return;
        count = Received.count(count);
        if (count == 0) buffCards.RemoveAll(card => card.id == id);
        else if (getCard(id) is { } held) held.count = count;
        else
        {
            buffCards.Add(new(id, count));
            buffCards.Sort(static (a, b) => a.template.sortIndex - b.template.sortIndex);
        }
    }
}
