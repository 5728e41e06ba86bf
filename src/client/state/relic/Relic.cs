using commdef;
using dbc;
using runtime.common;

namespace runtime.relic;

/// <summary>A piece of gear for monsters of one school or with one tag.</summary>
public sealed class Relic : Gear
{
    public RUNE_QUALITY quality;
    public RelicTemplate template;
    public RelicCategory category;
    public RelicAttr attr;
    /// <summary>Its own affixes, and what they are together.</summary>
    public List<RelicAffix> affixesOrigin = [], affixes = [];

    public RELIC_SLOT slot => template.slot;
    public override int place => (int)slot - 1;
    protected override int usualUnequipPrice => DBC.relicConstants.unequipGold;
    public bool canSell => equipMonster < 1 && mark < 1;

    /// <summary>The gold that selling it brings.</summary>
    public int price
    {
        get
        {
            var constants = DBC.relicConstants;
            int gold = (int)((long)constants.basePrice * category.priceFactor * DBC.relicQualities[quality].priceFactor / 10000);
            return template.isUnique ? gold * constants.uniquePriceFactor / 100 : gold;
        }
    }

    public static Relic fromProto(pb_common.Relic message)
    {
        var relic = new Relic();
        relic.update(message);
        return relic;
    }

    public static Relic fromProto(pb_common.LootRelic message)
    {
        var relic = new Relic { id = message.Id };
        relic.updateData(message.Data);
        return relic;
    }

    public void update(pb_common.Relic message)
    {
        updateData(message.Data);
        (id, mark) = (message.Id, message.Mark);
    }

    /// <summary>Looks up all rows first: an unknown relic changes nothing. Affixes that are unknown are left out.</summary>
    public void updateData(pb_common.RelicData data)
    {
        var row = DBC.relics[data.TemplateId];
        var itsCategory = DBC.relicCategories[row.category];
        template = row;
        category = itsCategory;
        quality = data.Quality;
        attr ??= new(category.attr.type);
        attr.value = data.AttrValue;
        affixesOrigin = [.. data.AffixList.Where(static sent => DBC.relicAffixes.ContainsKey(sent.Id)).Select(createAffix)];
        affixesOrigin.Sort(RelicAffix.comparer);
        affixes = RelicHelper.mergeAffixes(affixesOrigin, false);
    }

    RelicAffix createAffix(pb_common.RelicAffix message)
    {
        var affix = new RelicAffix(message);
        if (!template.isUnique) affix.decorator = affix.template.isPrefix ? AFFIX_DECORATOR.PREFIX : AFFIX_DECORATOR.SUFFIX;
        return affix;
    }

    /// <summary>What an affix adds to the main attribute.</summary>
    public int getAttrEnhancedValue() =>
        (affixes.Find(static affix => affix.type == RELIC_AFFIX_TYPE.RAT_MAIN_ATTR_ENHANCE_RATE100)?.value ?? 0) * attr.value / 100;

    public static int comparer(Relic a, Relic b) =>
        a.slot != b.slot ? a.slot - b.slot
        : a.template.id != b.template.id ? a.template.id - b.template.id
        : a.quality != b.quality ? b.quality - a.quality
        : sortById(a, b);

    /// <summary>The newest first.</summary>
    public static int sortById(Relic a, Relic b) => b.id.CompareTo(a.id);
}

/// <summary>The main attribute, always an amount.</summary>
public sealed class RelicAttr(RELIC_MAIN_ATTR main)
{
    public readonly RUNE_ATTR type = main switch
    {
        RELIC_MAIN_ATTR.RMA_ATTACK_VALUE => RUNE_ATTR.RA_ATTACK_VALUE,
        RELIC_MAIN_ATTR.RMA_DEFENSE_VALUE => RUNE_ATTR.RA_DEFENSE_VALUE,
        RELIC_MAIN_ATTR.RMA_HP_VALUE => RUNE_ATTR.RA_HP_VALUE,
        _ => RUNE_ATTR.RA_NONE
    };
    public int value;

    public string name => DBC.runeAttrs.GetValueOrDefault(type)?.name ?? "";
}
