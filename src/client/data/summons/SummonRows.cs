/*
 * Row types for what can be summoned and how likely it is: pools and their rates, boosts,
 * wishlists and the shared pity constants. A pool names its rates by rateId, and a scroll names
 * its pool. The constants are read by SummonScope, which works out the raised rates.
 */
using client.data;
using commdef;

namespace dbc;

public class SummonPool
{
    public int id;
    [Refers(DBCFiles.SUMMON_POOL_RATE, needed = true)] public int rateId;
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int[] monsters = [];
}

public class SummonPoolRate
{
    public int id;
    public int[] s3Rates = []; // water, fire, wood; in 1/10000, indexed by star
    public int[] ldRates = []; // light, dark
}

public class SummonBoost
{
    public int id;
    [Localized] public string name;
    public string banner;
    [Refers(DBCFiles.MONSTER_FAMILY)] public int[] families = [];
    public int multiplier, maxTimes;

    /// <summary>
    /// The first 0 ends the list: families [4, 9, 0, 7] give the names of 4 and 9 only. An id
    /// before it that is absent from DBC.families throws.
    /// </summary>
    public string getNames(string pair) => strutil.join(pair, families.TakeWhile(id => id != 0).Select(id => DBC.families[id].name));
}

public class SummonWishlist
{
    public int id;
    [Localized] public string name;
    public string banner;
    public SCHOOL[] schools = [];
    public int[] stars = [];
    public int countEach, multiplier;
}

public class SummonConstants
{
    /// <summary>
    /// Up to the threshold, the scope's rate is added once per full step: with threshold 20 and
    /// step 5, 12 summons count as 2 steps. A step of 0 turns this part off. Past the threshold, a
    /// second rate is added for each further summon.
    /// </summary>
    public int specialPct, pity4ThresholdSchool3, pity4ThresholdLightdark, pity5ThresholdSchool3, pity5ThresholdLightdark,
        pity4BeforeIncreaseStep, pity5BeforeIncreaseStep;
    [Refers(DBCFiles.SCROLL_TEMPLATE)] public int scrollMystic, scrollLd;
}
