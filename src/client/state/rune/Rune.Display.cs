using commdef;

namespace runtime.rune;

/// <summary>What lists and windows show of a rune. Texts are made when they are first read.</summary>
public sealed partial class Rune
{
    string? _icon, _setIcon, _name, _setDesc;

    void forget() => _icon = _setIcon = _name = _setDesc = null;

    public RUNE_QUALITY quality => (RUNE_QUALITY)originAttrs.Count;
    public int maxLevel => DBC.runeStars.GetValueOrDefault(star)?.maxLevel ?? 0;
    public string icon => _icon ??= template.getQualityIcon(quality);
    public string setIcon => _setIcon ??= template.icon;
    public string name => _name ??= strutil.param(DBC.text.n_rune, template.name);
    public string fullname => $"#{(int)slot} {name}{(level > 0 ? $" +{level}" : "")}";

    /// <summary>What a whole set brings.</summary>
    public string setDesc => _setDesc ??= template.isAlmighty ? template.description
        : strutil.param(template.description, template.setAttr.value1, template.setAttr.value2);

    public bool canSell => equipMonster <= 0 && mark <= 0 && presetId < 1;
    public bool isConverted => subAttrs.Exists(static attr => attr.isConverted);

    /// <summary>An amount where a rate could stand: weak, so lists point it out.</summary>
    public bool isFixedMainAttrRune => slot is RUNE_SLOT.RS_2 or RUNE_SLOT.RS_4 or RUNE_SLOT.RS_6
        && mainAttr.type is RUNE_ATTR.RA_ATTACK_VALUE or RUNE_ATTR.RA_DEFENSE_VALUE or RUNE_ATTR.RA_HP_VALUE;

    /// <summary>The gold that selling it brings, or has brought.</summary>
    public int price => soldFor ?? (Runtime.user == null ? basePrice : (int)(basePrice * (100L + Runtime.user.buffCenter.runePriceBonus()) / 100));

    /// <summary>The same without the player's bonuses.</summary>
    public int basePrice
    {
        get
        {
            var constants = DBC.runeConstants;
            long millionths = (long)constants.basePrice * template.priceFactor;
            if (DBC.runeStars.TryGetValue(star, out var starRow)) millionths *= starRow.pricePct;
            if (DBC.runeQualities.TryGetValue(quality, out var qualityRow)) millionths *= qualityRow.pricePct;
            if (prefixAttr != null) millionths = millionths * constants.prefixPriceScale / 100;
            return (int)(millionths / 1_000_000);
        }
    }
}
