using commdef;
using dbc;

namespace runtime.monster;

/// <summary>A monster: the player's own, somebody else's, an enemy, or the preview of a template.</summary>
public sealed partial class Monster
{
    /// <summary>0 if the source does not say.</summary>
    public long userId;
    /// <summary>0 for all that are not single monsters on the server.</summary>
    public int id;
    public int templateId;
    public MonsterTemplate template;
    /// <summary>The place of its kind in the order of arrival. Only monsters in the bag have one.</summary>
    public MonsterSort? sort;
    public MonsterStat stat;

    /// <summary>What the player marked it as. From 1 on it is no material.</summary>
    public int mark;
    /// <summary>In the reserve part of the bag.</summary>
    public bool isReserve;
    /// <summary>The one that stands for the player.</summary>
    public bool isRep;
    public bool inArena, inAiarena, inGwar, inSiege;
    /// <summary>Fights in the battles that repeat in the background.</summary>
    public bool inBattle;
    /// <summary>Came during play and has not been looked at; and the first of its kind.</summary>
    public bool isNew, isNewTemplate;
    public int presetIndex = -1;
    public string? overrideName;
    /// <summary>What it gives as food; the power-up window fills it in.</summary>
    public int feedExp;

    /// <summary>Who has lent it; null for one that is not lent.</summary>
    public AidData? aidData;
    /// <summary>The row of a training that it was made from.</summary>
    public TrainAlly? trainData;

    int energyCostCache;
    /// <summary>From the source: 1 for six runes, -1 for fewer, 0 if it did not say.</summary>
    int serverFullyRuned;

    public int star => stat.star;
    public int level => stat.level;
    public int soulLevel => stat.soulLevel;
    public int exp => stat.exp;
    public Physique physique => stat.physique;
    public bool isAwaken => star == MonsterHelper.topStar;
    /// <summary>More has gone into it than anybody gives away by mistake. Glowmotes grow to be given away.</summary>
    public bool isFarGrown => template.familyId != DBC.monsterConstants.rainbowmonFamily
        && (isAwaken || star > Math.Max(template.defaultStar, MonsterHelper.topStar / 2) && level == maxLevel);
    /// <summary>For the question whether it may really go.</summary>
    public string farewellName => nameWithStars(name, star, template.school);
    internal static string nameWithStars(string name, int star, SCHOOL school) =>
        strutil.warp(strutil.aside(name, strutil.param(DBC.text.n_star, star)), Config.color.getSchoolTextColor(school));
    public bool inDefence => inArena || inAiarena || inGwar || inSiege;

    /// <summary>Depends on the star it was born with.</summary>
    public int energyCostBase => energyCostCache != 0 ? energyCostCache : energyCostCache = DBC.energyCosts[template.defaultStar].cost;
    public int energyCost => energyCostBase + (aiActive ? DBC.monsterConstants.aiCostEnergy : 0);
    public int bornExp => DBC.monsterStars[template.defaultStar].bornExp;
    public int maxLevel => DBC.monsterStars[star].maxLevel;
    public string name => string.IsNullOrEmpty(overrideName) ? template.name : overrideName;
    public string display => template.stance is { } other && other.stance == stance ? other.icon : template.display;

    /// <summary>What the player does with it in each kind of window.</summary>
    public PrepareData? prepareData;
    public SelectData? placementData, selectData, deckData;
    SelectData? manageData;
    public PowerupData? powerupData;

    public PrepareData getPrepareData() => prepareData ??= new();
    public SelectData getPlacementData() => placementData ??= new();
    public PowerupData getPowerupData() => powerupData ??= new();
    public SelectData getDeckData() => deckData ??= new();
    public SelectData getManageData() => manageData ??= new();
    public SelectData getSelectData() => selectData ??= new();

    /// <summary>Takes the place of another monster that the same one has lent, perhaps under another name.</summary>
    public void lendInsteadOf(Monster other)
    {
        other.aidData!.userName = aidData!.userName;
        (aidData, prepareData) = (other.aidData, other.prepareData);
    }
}
