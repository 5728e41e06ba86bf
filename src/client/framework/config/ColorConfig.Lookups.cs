/*
 * Gives out the colours of the loaded palette: the methods pick one by enum value or number, with
 * a fallback where nothing matches, and start copies them out as text. The copies go to
 * strutil.colorDict under the names of the fields, and to the static strings of COLOR. These
 * copies and the two lists made on first use do not follow later changes, so the fields must be
 * filled before start runs or a list is read.
 */
using commdef;

public sealed partial class ColorConfig
{
    List<Color32>? _q, _schools;

    /// <summary>By the number of the quality, and of the school.</summary>
    public List<Color32> qualities => _q ??= [common, uncommon, rare, epic, legendary, radiant];
    /// <summary>
    /// Place 0 is white, 1 is water and 5 is dark. Each caller gets the same list, so a change made
    /// to it shows everywhere.
    /// </summary>
    public List<Color32> schools => _schools ??= [white, water, fire, wood, light, dark];

    public Color getAutopick(int level) => level >= 0 && level < autopickLevels.Count ? autopickLevels[level] : white;

    /// <summary>
    /// Two hex digits for each channel: 255, 128, 0 gives #FF8000, or #FF8000FF with an alpha of
    /// 255.
    /// </summary>
    public string buildStr(Color32 c, bool transparent) => transparent ? $"#{c.r:X2}{c.g:X2}{c.b:X2}{c.a:X2}" : $"#{c.r:X2}{c.g:X2}{c.b:X2}";

    public Color32 getSchoolColor(SCHOOL school) => school switch
    {
        SCHOOL.SCH_WATER => water,
        SCHOOL.SCH_FIRE => fire,
        SCHOOL.SCH_WOOD => wood,
        SCHOOL.SCH_LIGHT => light,
        SCHOOL.SCH_DARK => dark,
        _ => white,
    };

    public Color32 getSchoolTextColor(SCHOOL school) => school switch
    {
        SCHOOL.SCH_WATER => waterFont,
        SCHOOL.SCH_FIRE => fireFont,
        SCHOOL.SCH_WOOD => woodFont,
        SCHOOL.SCH_LIGHT => lightFont,
        SCHOOL.SCH_DARK => darkFont,
        _ => aloneFont,
    };

    /// <summary>
    /// The arms are tried from the top, and each bound takes in what lies below it, so a value
    /// under TIER_COPPER3 is copper too. One between TIER_CRYSTAL3 and TIER_LEGEND falls to white.
    /// </summary>
    public Color32 getTierColor(TIER value) => value switch
    {
        <= TIER.TIER_COPPER3 => copper,
        <= TIER.TIER_SILVER3 => silver,
        <= TIER.TIER_GOLD3 => gold,
        <= TIER.TIER_CRYSTAL3 => ruby,
        TIER.TIER_LEGEND => legend,
        _ => white,
    };

    public Color32 getRTAType(RTA_BATTLE_TYPE value) => value switch
    {
        RTA_BATTLE_TYPE.RBT_RANKED => rtaRanked,
        RTA_BATTLE_TYPE.RBT_FRIENDLY => rtaFriendly,
        RTA_BATTLE_TYPE.RBT_PRACTISE => rtaPractise,
        RTA_BATTLE_TYPE.RBT_TOURNAMENT => rtaTournament,
        _ => white,
    };

    public Color32 getPriorityColor(SPELL_PRIORITY value) => value switch
    {
        SPELL_PRIORITY.SP_LOW => priorityLow,
        SPELL_PRIORITY.SP_MID => priorityMid,
        SPELL_PRIORITY.SP_HIGH => priorityHigh,
        _ => priorityNever,
    };

    /// <summary>The colours that code puts into texts, and those that texts name themselves.</summary>
    public void start()
    {
        // GetFields sees public fields only, which leaves out _q and _schools; lists and fields of
        // type Color fail the test. A new Color32 field becomes a name for texts without further
        // work.
        foreach (var field in typeof(ColorConfig).GetFields())
            if (field.GetValue(this) is Color32 color) strutil.colorDict[field.Name] = buildStr(color, false);
        COLOR.WHITE = buildStr(white, true);
        COLOR.BLACK = buildStr(black, true);
        COLOR.RED = buildStr(red, true);
        COLOR.GREEN = buildStr(green, true);
        COLOR.BLUE = buildStr(blue, true);
        COLOR.YELLOW = buildStr(yellow, true);
        COLOR.PURPLE = buildStr(purple, true);
        COLOR.PURPLE_L = buildStr(purpleLight, true);
        COLOR.PINK = buildStr(pink, true);
        COLOR.GOLDEN = buildStr(golden, true);
        COLOR.OLIVE = buildStr(olive, true);
        COLOR.GREY = buildStr(grey, true);
        COLOR.GREY_L = buildStr(greyLight, true);
        COLOR.DARKGREY = buildStr(darkgrey, true);
        COLOR.CYAN = buildStr(cyan, true);
        COLOR.GRASS = buildStr(grass, true);
        COLOR.BROWN = buildStr(brown, true);
        COLOR.LIME = buildStr(lime, true);
        COLOR.ORANGE = buildStr(orange, true);
        COLOR.FIRE = buildStr(fire, true);
        COLOR.WATER = buildStr(water, true);
        COLOR.WOOD = buildStr(wood, true);
        COLOR.LIGHT = buildStr(light, true);
        COLOR.DARK = buildStr(dark, true);
    }
}
