using commdef;
using dbc;
using runtime.rune;

namespace runtime.stone;

/// <summary>A kind of stone that changes runes, and how many of it there are.</summary>
public sealed class Stone
{
    public STONE_TYPE type;
    /// <summary>The kind of rune it is for; an almighty kind stands for all of its school.</summary>
    public int runeType;
    /// <summary>The second is higher where a preview shows a range.</summary>
    public RUNE_QUALITY quality, quality2;
    /// <summary>What it amplifies, or puts in the place of another; nothing for a random one.</summary>
    public RUNE_ATTR attr;
    /// <summary>Nothing for one that fits every slot.</summary>
    public RUNE_SLOT slot;
    public SCHOOL school;
    public bool isAlmighty;
    public int count;

    string? _name, _description, _label;
    int _id;

    public Stone(STONE_TYPE type, int runeType, RUNE_QUALITY quality)
    {
        this.type = type;
        this.runeType = runeType;
        this.quality = quality;
        quality2 = quality;
        (school, isAlmighty) = (DBC.getRuneSchool(runeType), DBC.runes[runeType].isAlmighty);
    }

    public Stone(FixedStone row) : this(row.stoneType, row.runeType, row.quality) => attr = row.mainAttr;

    /// <summary>Fails for a kind of stone that the tables don't know.</summary>
    public Stone(pb_common.Stone message) : this(message.Type, message.RuneType, message.Quality)
    {
        attr = message.Attr;
        slot = message.Position;
        count = message.Count;
        _ = (price, label);
    }

    /// <summary>How requests name some of them.</summary>
    public pb_common.Stone toProto(int count) => pb_common.Stone.CreateBuilder()
        .SetType(type).SetRuneType(runeType).SetPosition(slot).SetQuality(quality).SetAttr(attr).SetCount(count).Build();

    public bool isValid() => type switch
    {
        STONE_TYPE.STONE_AMPLIFIER => attr is >= RUNE_ATTR.RA_ATTACK_VALUE and <= RUNE_ATTR.RA_SPEED_VALUE,
        STONE_TYPE.STONE_CONVERTER => attr != RUNE_ATTR.RA_NONE,
        _ => true
    };

    public bool isFlatAttr() => isForAttr && attr is RUNE_ATTR.RA_ATTACK_VALUE or RUNE_ATTR.RA_DEFENSE_VALUE or RUNE_ATTR.RA_HP_VALUE;

    bool isForAttr => type is STONE_TYPE.STONE_AMPLIFIER or STONE_TYPE.STONE_CONVERTER;

    /// <summary>Stones for one slot are no longer made.</summary>
    public bool isOld => slot > 0;

    public bool isEqual(Stone other) =>
        type == other.type && runeType == other.runeType && attr == other.attr && slot == other.slot && quality == other.quality;

    public string? name => _name ??= type switch
    {
        STONE_TYPE.STONE_REFORGER when isOld => DBC.text.reforger_sloted,
        STONE_TYPE.STONE_RESETER when isOld => DBC.text.reseter_sloted,
        STONE_TYPE.STONE_NONE => null,
        _ => RuneHelper.getStoneName(type)
    };

    public string? description => _description ??= type switch
    {
        STONE_TYPE.STONE_AMPLIFIER => DBC.text.amplifier_desc,
        STONE_TYPE.STONE_CONVERTER => DBC.text.converter_desc,
        STONE_TYPE.STONE_REFORGER => DBC.text.reforger_desc,
        STONE_TYPE.STONE_RESETER => DBC.text.reseter_desc,
        _ => null
    };

    /// <summary>What it can do, in a few words.</summary>
    public string? label => _label ??=
        type == STONE_TYPE.STONE_NONE ? null
        : isForAttr ? (attr == RUNE_ATTR.RA_NONE ? DBC.text.random_attr : getRange())
        : slot == RUNE_SLOT.RS_NONE ? strutil.param(DBC.text.n_quality_below, DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality))
        : strutil.param(DBC.text.slot_n, (int)slot);

    string getRange()
    {
        var stats = type == STONE_TYPE.STONE_AMPLIFIER ? DBC.amplifierStats : DBC.converterStats;
        return $"{DBC.runeAttrs[attr].name} +{stats[attr][quality].range}";
    }

    public int price => DBC.stoneGolds[type][quality].sellPrice;
    public int cost => DBC.stoneGolds[type][quality].useCost;
    public int id => _id != 0 ? _id : _id = getID(type, runeType, quality, attr, slot);

    /// <summary>All that tells stones apart, packed into one number.</summary>
    public static int getID(STONE_TYPE type, int runeType, RUNE_QUALITY quality, RUNE_ATTR attr, RUNE_SLOT slot) =>
        (int)type << 28 | runeType << 18 | (int)quality << 12 | (int)attr << 8 | (int)slot;

    public static STONE_TYPE getType(int stoneId) => (STONE_TYPE)(stoneId >> 28);

    public static int comparer(Stone a, Stone b) =>
        a.type != b.type ? a.type - b.type
        : a.quality != b.quality ? b.quality - a.quality
        : a.runeType != b.runeType ? a.runeType - b.runeType
        : a.slot != b.slot ? a.slot - b.slot
        : a.attr - b.attr;

    public static int compareByQuantity(Stone a, Stone b) => a.count != b.count ? b.count.CompareTo(a.count) : comparer(a, b);
}

/// <summary>A stone that is about to be used on one of a rune's attributes.</summary>
public sealed class StoneUsage
{
    public Rune rune;
    public Stone stone;
    public int attrIndex;
}
