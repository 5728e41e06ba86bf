/*
 * Draws one item of a pack, or one daily share of a card, as a picture with an amount. refresh
 * hides the pictures and empties both labels, then the draw for the type of the data switches on
 * what it needs; other data leave the cell blank. Money and the double experience card go to
 * bigItemImage, stones to gemSymbol, and the rest to itemImage.
 */
using client.data;
using commdef;
using dbc;

/// <summary>Something that a pack holds, or that a card brings every day.</summary>
public sealed class PackItemCell : ListItem
{
    [Part] Image itemImage, bigItemImage, starImage;
    [Part] RuneSymbol runeSymbol;
    [Part] GemSymbol gemSymbol;
    [Part] Text countLabel, monsterCountLabel;

    static SpriteConfig pictures => Config.sprite;

    public override void refresh()
    {
        itemImage.node.active = bigItemImage.node.active = starImage.node.active = runeSymbol.node.active = gemSymbol.node.active = false;
        countLabel.text = monsterCountLabel.text = "";
        if (data is PaymentPackItem item) draw(item);
        else if (data is SubscribeItem share) draw(share);
    }

    static void show(Image image, Sprite? picture)
    {
        image.node.active = picture != null;
        image.sprite = picture;
    }

    static string shorten(int count) => strutil.shorten(count, Setting.device.languageWestern);

    void draw(PaymentPackItem item)
    {
        // Looked up whatever the type, but only runes, rune chests and stones use it; a param
        // without a row gives quality 0.
        var quality = DBC.paymentQualities.GetValueOrDefault(item.param)?.minQuality ?? 0;
        // A count of 5 reads +5 for these types and x5 for the rest.
        bool isPlus = item.type is PAYMENT_BUNDLE_ITEM_TYPE.PBIT_BATTERY or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_GOLD or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_DIAMOND or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_LUCKYCHARM;
        string count = (isPlus ? "+" : "x") + shorten(item.count);
        switch (item.type)
        {
            // Returns rather than breaks, so no count is written for an empty entry or for the
            // card itself.
            case PAYMENT_BUNDLE_ITEM_TYPE.PBIT_NONE or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_SUBSCRIBE: return;
            case PAYMENT_BUNDLE_ITEM_TYPE.PBIT_GOLD: show(bigItemImage, pictures.iconGoldMany); break;
            case PAYMENT_BUNDLE_ITEM_TYPE.PBIT_DIAMOND: show(bigItemImage, pictures.iconDiamondMany); break;
            case PAYMENT_BUNDLE_ITEM_TYPE.PBIT_DOUBLE_EXP_CARD: show(bigItemImage, pictures.iconExpCard); break;
            case PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RAINBOWMON3 or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RAINBOWMON4:
                show(itemImage, pictures.iconRainbowmon);
                // The star number taken from the word is the index into stars, which must reach
                // that far.
                show(starImage, pictures.stars[GoodsWord.starOf(GoodsWord.of(item.type))]);
                monsterCountLabel.text = count;
                // The count stands in monsterCountLabel here; returning keeps countLabel empty.
                return;
            case PAYMENT_BUNDLE_ITEM_TYPE.PBIT_EVOLVEMON5: show(itemImage, pictures.getEvolvemon(5)); break;
            case PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RUNE: show(itemImage, pictures.getQualityRune(quality)); break;
            case PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RUNE_CHEST:
                show(itemImage, quality switch { RUNE_QUALITY.RQ_RADIANT => pictures.iconRuneChestBrilliant, RUNE_QUALITY.RQ_LEGEND => pictures.iconRuneChestLegend, _ => pictures.iconRuneChest });
                break;
            case PAYMENT_BUNDLE_ITEM_TYPE.PBIT_REFORGER or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_RESETER or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_CONVERTER or PAYMENT_BUNDLE_ITEM_TYPE.PBIT_AMPLIFIER:
                gemSymbol.node.active = true;
                // STONE_ followed by the word has to be a member of STONE_TYPE, or Enum.Parse
                // throws.
                gemSymbol.setAlmighty((int)Enum.Parse<STONE_TYPE>("STONE_" + GoodsWord.of(item.type)), (int)quality);
                break;
            default: show(itemImage, ThingIcons.of(GoodsWord.of(item.type), item.param)); break;
        }
        countLabel.text = count;
    }

    void draw(SubscribeItem item)
    {
        if (item.type == SUBSCRIBE_ITEM.SI_NONE) return;
        bool isMoney = item.type is SUBSCRIBE_ITEM.SI_GOLD or SUBSCRIBE_ITEM.SI_DIAMOND;
        // Daily gold uses the large picture and daily diamonds the small one, unlike diamonds in a
        // pack.
        if (isMoney) show(bigItemImage, item.type == SUBSCRIBE_ITEM.SI_GOLD ? pictures.iconGoldMany : pictures.iconDiamondFew);
        else show(itemImage, ThingIcons.of(GoodsWord.of(item.type), item.param));
        // The amount is given per day, not for the whole run of the card.
        countLabel.text = (isMoney ? "+" : "x") + strutil.param(DBC.text.n_per_day, shorten(item.count));
    }
}
