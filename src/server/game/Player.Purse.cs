using commdef;
using dbc;
using pb_common;
using pb_user;
using server.modules.events;
using server.modules.quests;
using server.modules.shop;

namespace server.game;

/// <summary>What a player can spend, and what helps him for a while.</summary>
sealed partial class Player
{
    public S_INIT user
    {
        get => get<S_INIT>();
        set => set(value);
    }

    /// <summary>False if there is not enough; then nothing is paid.</summary>
    public bool pay(int gold = 0, int diamond = 0)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(gold);
        ArgumentOutOfRangeException.ThrowIfNegative(diamond);
        if (user.Gold < gold || user.Diamond < diamond) return false;
        if (gold > 0 || diamond > 0) user = user.ToBuilder().SetGold(user.Gold - gold).SetDiamond(user.Diamond - diamond).Build();
        if (diamond > 0) WeeklyModule.count(this, WEEKLY_QUEST_CONDITION.WQC_COST_DIAMOND, times: diamond);
        return true;
    }

    public void gain(int gold = 0, int diamond = 0)
    {
        user = user.ToBuilder().SetGold(add(user.Gold, gold)).SetDiamond(add(user.Diamond, diamond)).Build();
        FairQuests.count(this, LOOPEVENT_QUEST_CONDITION.LAC_GOLD_GAIN, times: gold);
    }

    /// <summary>Gold for something that was sold a moment ago: it counts as never earned. False if there is not enough.</summary>
    public bool giveBack(int gold)
    {
        if (!pay(gold: gold)) return false;
        FairQuests.count(this, LOOPEVENT_QUEST_CONDITION.LAC_GOLD_GAIN, times: -gold);
        return true;
    }

    /// <summary>A full purse stays full.</summary>
    static int add(int sum, int more) => (int)Math.Min((long)sum + more, int.MaxValue);

    /// <summary>Experience of the player himself. A new level brings diamonds and more energy, and fills it up.</summary>
    public void learn(int exp)
    {
        var (level, left, diamond) = (user.Level, user.Exp + exp, 0);
        while (level < DBC.userMaxLevel && left >= DBC.userLevels[level].exp2Next)
        {
            left -= DBC.userLevels[level].exp2Next;
            diamond += DBC.userLevels[++level].rewardDiamond;
        }
        var grown = user.ToBuilder().SetExp(level == DBC.userMaxLevel ? 0 : left);
        bool isHigher = level > user.Level;
        user = grown.SetLevel(level).Build();
        if (isHigher)
        {
            fitEnergy();
            var richer = user.ToBuilder().SetDecienergy(Math.Max(user.DecienergyMax, user.Decienergy));
            if (level == DBC.userMaxLevel) richer.SetMaxLevelUtc(Now.seconds);
            user = richer.Build();
        }
        gain(diamond: diamond);
    }

    /// <summary>There is more room for energy with each level, and with some techs.</summary>
    public void fitEnergy() =>
        user = user.ToBuilder().SetDecienergyMax((DBC.userLevels[user.Level].maxEnergy + Techs.bonus(this, TECH_TYPE.TECH_MAX_ENERGY)) * energyUnit).Build();

    /// <summary>Energy is counted in tenths.</summary>
    public const int energyUnit = runtime.user.User.energyUnit;

    /// <summary>More than what comes back by itself. Nothing of it is lost, however much there is.</summary>
    public void gainEnergy(int units) => user = user.ToBuilder().SetDecienergy(add(user.Decienergy, units * energyUnit)).Build();

    /// <summary>From here on nobody needs more, and none is sold.</summary>
    public bool isFullOfEnergy => user.Decienergy >= DBC.constants.energyLimit * energyUnit;

    public bool payEssences(IEnumerable<EssenceEntity> price, int times = 1)
    {
        // A price may have empty places, and name the same essence for several steps.
        var parts = price.Where(static part => part.id != 0).GroupBy(static part => part.id, static part => part.count).Select(part => (id: part.Key, count: part.Sum() * times)).ToList();
        if (parts.Exists(part => (all<Essence>().find(part.id)?.Count ?? 0) < part.count)) return false;
        foreach (var (id, count) in parts) gainEssence(id, -count);
        return true;
    }

    public void gainEssence(int id, int count) =>
        all<Essence>().put(id, Essence.CreateBuilder().SetId(id).SetCount((all<Essence>().find(id)?.Count ?? 0) + count).Build());

    public bool payGlory(int amount)
    {
        if (user.Glory < amount) return false;
        user = user.ToBuilder().SetGlory(user.Glory - amount).Build();
        return true;
    }

    public bool payGuildPoints(int amount)
    {
        if (user.Guildpoint < amount) return false;
        user = user.ToBuilder().SetGuildpoint(user.Guildpoint - amount).Build();
        return true;
    }

    public void gainGuildPoints(int amount) => user = user.ToBuilder().SetGuildpoint(add(user.Guildpoint, amount)).Build();

    /// <summary>Experience in bottles waits for a monster that needs it.</summary>
    public void fillBottle(long exp)
    {
        long all = user.Bottle.Exp + exp;
        int capacity = DBC.constants.expBottleCapacity;
        user = user.ToBuilder().SetBottle(ExpBottle.CreateBuilder().SetCount(add(user.Bottle.Count, (int)(all / capacity))).SetExp((int)(all % capacity))).Build();
    }

    /// <summary>A card stands for a monster of its star in an evolution.</summary>
    public int cards(int star) => star switch
    {
        2 => user.Evolvemon2Count,
        3 => user.Evolvemon3Count,
        4 => user.Evolvemon4Count,
        5 => user.Evolvemon5Count,
        _ => 0
    };

    public void gainCards(int star, int count)
    {
        count += cards(star);
        user = star switch
        {
            2 => user.ToBuilder().SetEvolvemon2Count(count).Build(),
            3 => user.ToBuilder().SetEvolvemon3Count(count).Build(),
            4 => user.ToBuilder().SetEvolvemon4Count(count).Build(),
            5 => user.ToBuilder().SetEvolvemon5Count(count).Build(),
            _ => throw new ArgumentOutOfRangeException(nameof(star), star, "There are no such cards.")
        };
    }

    public bool payCards(int star, int count)
    {
        if (cards(star) < count) return false;
        gainCards(star, -count);
        return true;
    }

    public static bool isActive(Userbuff buff) => buff.HasEndTime ? buff.EndTime > Now.seconds : buff.EndCount > 0;

    /// <summary>In percent; 0 without such a buff.</summary>
    public int bonus(USERBUFF_TYPE type) => bonus(buff => buff.type == type);
    public int bonus(Func<dbc.UserbuffTemplate, bool> counts) => active(counts).Sum(static buff => buff.Value);

    /// <summary>Has such a buff for this.</summary>
    /// <param name="param">What it works for: a school, a kind of runes, a boss.</param>
    public bool profits(USERBUFF_TYPE type, int param = 0) => active(buff => buff.type == type && buff.param == param).Any();

    IEnumerable<Userbuff> active(Func<dbc.UserbuffTemplate, bool> fits) =>
        user.UserbuffList.Where(buff => isActive(buff) && DBC.userbuffs.GetValueOrDefault(buff.Id) is { } row && fits(row));
}
