/*
 * Row types for the player's side of the data: levels, tiers, energy costs, preset monsters, and
 * the cards that grant buffs. They are mostly plain fields that DBC keeps in dictionaries. A card
 * points to its buff by buffId, and the buff lists the battle types it counts for.
 */
using client.data;
using commdef;

namespace dbc;

public class UserLevel { public int level, exp2Next, maxEnergy, rewardDiamond; }

public class TierTemplate
{
    public TIER tier;
    [Localized] public string name;
    public string starIcon;
    public int starCount;
}

public class EnergyCost { public int natStar, cost; }
public class MultibattleLevel { public int id, addCount; }

public class FixedMonster
{
    public int id;
    [Refers(DBCFiles.MONSTER_TEMPLATE, needed = true)] public int templateId;
    public int star, level;
    public bool randomPhysique;
    public int physiqueHp, physiqueAtk, physiqueDef;
}

public class UserbuffTemplate
{
    public int id;
    public USERBUFF_TYPE type;
    public int param, valuePct;
    public string background, icon;
    public BATTLE_TYPE[] battleTypes = [];

    /// <summary>
    /// An empty list matches no battle type; it does not stand for all of them.
    /// </summary>
    public bool contains(BATTLE_TYPE type) => battleTypes.Contains(type);
}

public class UsercardTemplate
{
    public int id;
    [Refers(DBCFiles.USERBUFF_TEMPLATE, needed = true)] public int buffId;
    [Localized] public string name;
    public string icon;
    public int sortIndex, durationSecond, durationCount;

    /// <summary>
    /// A card lasts for a time or for a number of uses, and the time wins if both are set. With
    /// durationSecond 0 and durationCount 5, the text n_times is filled with 5.
    /// </summary>
    public string durationStr => durationSecond > 0 ? timeutil.dayfmt(durationSecond) : strutil.param(DBC.text.n_times, durationCount);
}
