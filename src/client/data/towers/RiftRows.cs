/*
 * Row types for rifts and raids: the bosses, what they do in turn, their minions, and the ranks
 * for damage done. The ids tie them together, since a rift, its sequence and its minions share the
 * id of the boss's monster. DBC completes the Enemy objects after loading, with the boss type and
 * the extra skill from the constants.
 */
using client.data;
using commdef;

namespace dbc;

public class RiftTemplate
{
    [Refers(DBCFiles.MONSTER_TEMPLATE, needed = true)] public int id;
    public int number;
    /// <summary>
    /// Its template, type and extra skill are set by DBC._createBossEnemy, so values loaded for
    /// these are overwritten.
    /// </summary>
    public Enemy boss = new();
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int displayCreepId;
    [Localized] public string description;
    [Refers(DBCFiles.SCENE_TEMPLATE, needed = true)] public int sceneId;
    [Refers(DBCFiles.RUNE_TEMPLATE)] public int[] runeTypes = [];

    /// <summary>The best stones of a kind that come out of rifts, for the best ranks.</summary>
    public static RUNE_QUALITY bestOf(STONE_TYPE stone) => stone == STONE_TYPE.STONE_CONVERTER ? RUNE_QUALITY.RQ_LEGEND : RUNE_QUALITY.RQ_RADIANT;
}

public class RiftSequence
{
    [Refers(DBCFiles.RIFT_TEMPLATE, needed = true)] public int id;
    public int atb;
    public RiftAct[] actions = [];
}

public class RiftAct
{
    public RIFT_ACT_SEQUENCE act;
    public int skillNumber;
}

public class RiftRank
{
    public RIFT_RANK rank;
    /// <summary>
    /// The least damage that earns the rank; exactly this much is enough.
    /// </summary>
    public int score;
    /// <summary>
    /// Must equal whether the boss was killed, so kills and failed attempts are ranked by separate
    /// rows: a kill does not get a row where this is false, however high the damage.
    /// </summary>
    public bool successKill;
}

public class RiftMinion
{
    [Refers(DBCFiles.RIFT_TEMPLATE, needed = true)] public int bossId;
    [Refers(DBCFiles.MONSTER_TEMPLATE)] public int[] monsters = [];
}

public class RiftConstants
{
    public int killRewardPoint, battleMonsterMax, lineMonsterMax, weaknessStance, groggyStance, weaknessSkill, groggySkill;
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int bossExtraSpell;
    public RIFT_RANK repeatUnlockRank;
}

public class RiftAttr { public int[] phaseHpPct = []; }

public class RaidTemplate
{
    [Refers(DBCFiles.SCENE_TEMPLATE, needed = true)] public int sceneId;
    public SCHOOL school;
    public string icon, bgImage;
    [Localized] public string name, description;
    public int[] drops = [];
}

public class RaidFloor
{
    /// <summary>
    /// The school is not kept in the row: it is the outer key of DBC.raidFloors, and the difficulty
    /// the inner one.
    /// </summary>
    public DIFFICULTY difficulty;
    public Enemy bossLeft = new(), bossRight = new();
}

public class RaidConstants
{
    public int[] phaseHpPcts = [];
    public int battleMonsterMax, lineMonsterMax;
    [Refers(DBCFiles.SKILL_TEMPLATE)] public int bossExtraSpell;
}
