/*
 * Describes shop items of varying quality. ShopRune, ShopStone and PaymentQuality share the rates
 * of QualityItem, which works out the lowest quality they can yield, while ShopRelic has its
 * bounds as columns.
 */
using client.data;
using commdef;

namespace dbc;

/// <summary>Something sold with a random quality; the rates say how likely each is.</summary>
public class QualityItem
{
    public int id, generalRate, magicRate, rareRate, epicRate, legendRate, radiantRate;
    [Derived] public bool onceFlag;
    RUNE_QUALITY _minQuality;

    public RUNE_QUALITY minQuality
    {
        get
        {
            // Rates are tried from the lowest quality up: 0 for general and magic with a rareRate
            // of 30 gives RQ_RARE. The result is kept, so rates changed later have no effect while
            // onceFlag is set.
            if (!onceFlag)
                _minQuality = generalRate > 0 ? RUNE_QUALITY.RQ_GENERAL
                    : magicRate > 0 ? RUNE_QUALITY.RQ_MAGIC
                    : rareRate > 0 ? RUNE_QUALITY.RQ_RARE
                    : epicRate > 0 ? RUNE_QUALITY.RQ_EPIC
                    : legendRate > 0 ? RUNE_QUALITY.RQ_LEGEND
                    : radiantRate > 0 ? RUNE_QUALITY.RQ_RADIANT
                    : RUNE_QUALITY.RQ_GENERAL;
            onceFlag = true;
            return _minQuality;
        }
    }
}

public class ShopRune : QualityItem;

public class ShopStone : QualityItem
{
    public STONE_TYPE type;
    [Refers(DBCFiles.RUNE_TEMPLATE)] public int runeType;
}

public class PaymentQuality : QualityItem;

public class ShopRelic
{
    [Localized] public string name;
    public string icon;
    [Localized] public string description;
    public int id;
    public RELIC_SLOT slot;
    public RUNE_QUALITY minQuality, maxQuality;
}
