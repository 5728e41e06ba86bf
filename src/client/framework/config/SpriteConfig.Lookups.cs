/*
 * Finds the picture for a school, quality, star, mark or type of battle among the fields that
 * ConfigText.sprites has filled. Some methods use the number of the enum member as a place in a
 * list, so enum and icon numbers must agree, and a number beyond the list throws. Others choose a
 * field by a switch and mostly answer null for a value they do not know. Once the record is
 * filled, start adapts it to the kind of build.
 */
using commdef;

public sealed partial class SpriteConfig
{
    public Sprite getSchoolIcon(SCHOOL school) => schoolIcons[(int)school];
    public Sprite getSchoolTinyIcon(SCHOOL school) => schoolTinyIcons[(int)school];
    public Sprite getSchoolSimpleIcon(SCHOOL school) => artifactIcons[(int)school];

    public Sprite getQualityRune(RUNE_QUALITY quality) => iconQualityRunes[(int)quality];
    public Sprite getQualitySchoolRelic(RUNE_QUALITY quality) => iconQualityRelicsRect[(int)quality];
    public Sprite getQualityTagRelic(RUNE_QUALITY quality) => iconQualityRelicsHex[(int)quality];
    public Sprite getLootChest(RUNE_QUALITY quality) => iconLootChests[(int)quality];

    /// <summary>
    /// Two different failures: an unknown kind of stone gives null, but a known kind with a quality
    /// beyond its list throws. Only the list of the matching arm is read.
    /// </summary>
    public Sprite? getStoneIcon(STONE_TYPE gemType, RUNE_QUALITY quality) => gemType switch
    {
        STONE_TYPE.STONE_AMPLIFIER => amplifiers[(int)quality],
        STONE_TYPE.STONE_CONVERTER => converters[(int)quality],
        STONE_TYPE.STONE_REFORGER => reforgers[(int)quality],
        STONE_TYPE.STONE_RESETER => reseters[(int)quality],
        _ => null,
    };

    public Sprite? getRelic(RELIC_SLOT slot, RUNE_QUALITY quality) => slot switch
    {
        RELIC_SLOT.RLS_SCHOOL => getQualitySchoolRelic(quality),
        RELIC_SLOT.RLS_TAG => getQualityTagRelic(quality),
        _ => null,
    };

    /// <summary>
    /// SCH_LIGHT has no arm and gets the general picture, like any other value not named here.
    /// </summary>
    public Sprite getRainbowmon(SCHOOL school) => school switch
    {
        SCHOOL.SCH_WATER => iconRainbowmonWater,
        SCHOOL.SCH_FIRE => iconRainbowmonFire,
        SCHOOL.SCH_WOOD => iconRainbowmonWood,
        SCHOOL.SCH_DARK => iconRainbowmonDark,
        _ => iconRainbowmon,
    };

    /// <summary>
    /// Only stars 2 to 5 have a picture; 1 or 6 gives null.
    /// </summary>
    public Sprite? getEvolvemon(int star) => star switch
    {
        2 => iconEvolvemon2,
        3 => iconEvolvemon3,
        4 => iconEvolvemon4,
        5 => iconEvolvemon5,
        _ => null,
    };

    public Sprite? getMonsterMark(int number) => number >= 0 && number < monsterMarks.Count ? monsterMarks[number] : null;
    public Sprite? getMonsterMarkSmall(int number) => number >= 0 && number < monsterMarks.Count ? monsterMarksSmall[number] : null;

    public Sprite? getBattleIcon(BATTLE_TYPE battleType) => battleType switch
    {
        BATTLE_TYPE.BTL_SCENARIO => scenarioIcon,
        BATTLE_TYPE.BTL_DUNGEON => dungeonIcon,
        BATTLE_TYPE.BTL_RIFT => riftIcon,
        BATTLE_TYPE.BTL_RAID => raidIcon,
        BATTLE_TYPE.BTL_ATTRGEON => attrgeonIcon,
        BATTLE_TYPE.BTL_RELIGEON => religeonIcon,
        _ => null,
    };

    public void start()
    {
        // Whoever read iconExp before this keeps the ordinary picture. Running it again changes
        // nothing.
        if (Config.bases.publishType == PUBLISH_TYPE.SHENHE) iconExp = iconExpCNSubmit;
    }
}
