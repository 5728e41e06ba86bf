/*
 * Turns a kind of item, its id and its count into a picture, a name and an amount on the cell.
 * showItem gets a shared word for the enum value and picks a setter by it. Many setters end in
 * fill, which uses itemImage, while money goes through fillShop to shopImage, and stones and
 * concrete runes use symbols of their own. A setter does not hide the pictures that belong to the
 * others, so clear has to run before the cell gets new goods.
 */
using client.data;
using runtime.rune;
using runtime.stone;

/// <summary>How each kind of thing looks on a shelf, and what it is called. Heaps of money and packs have a name of their own.</summary>
public sealed partial class GoodsRenderer
{
    [Part] Image itemImage, shopImage;
    [Part] RuneSymbol runeSymbol;
    [Part] GemSymbol gemSymbol;
    [Part] Text countLabel;

    static SpriteConfig pictures => Config.sprite;
    /// <summary>
    /// An empty icon name gives null, which show turns into a hidden image.
    /// </summary>
    static Sprite? symbol(string? icon) => string.IsNullOrEmpty(icon) ? null : Atlas.symbol?.get(icon);

    /// <summary>All lists of goods use the same words. What nobody knows has nothing but the name of the goods.</summary>
    /// <param name="icon">A picture of its own, for shops that have one for money.</param>
    void showItem(Enum kind, int param, int count, string? icon)
    {
        // The enums of the shops differ, so the cases compare words; two spellings can share a
        // case, as with SPECIFIED_RUNE_5STAR and SPECIFIED_5STAR_RUNE.
        string word = GoodsWord.of(kind);
        switch (word)
        {
            case "SCROLL": setScroll(param, count); break;
            case "SCROLL_PIECE": setScrollPiece(param, count); break;
            case "DEVILMON": setDevilmon(count); break;
            case "DEVILMON4": setDevilmon4(count); break;
            // Needs a case of its own, or the prefix test in default would take it and show the
            // highest level instead of level 1.
            case "RAINBOWMON2_LV1": setRainbowmonLv1(GoodsWord.starOf(word)); break;
            case "ENERGY": setEnergy(count); break;
            case "INVITATION": setInvitation(count); break;
            case "BATTERY": setBattery(count); break;
            case "LUCKYCHARM": setLuckycharm(count); break;
            case "DOUBLE_EXP": setDoubleExpEffect(); break;
            case "DOUBLE_EXP_CARD": setDoubleExpCard(); break;
            case "FREE_UNEQUIP_CARD": setFreeUnequipCard(); break;
            case "RENAME_CARD": setRenameCard(count); break;
            case "GUILD_SPEAKER": setGuildSpeaker(count); break;
            case "GUILD_RENAMER": setGuildRenamer(count); break;
            case "BLESSING_3SCHOOL": setBlessing3School(count); break;
            case "BLESSING_LIGHTDARK": setBlessingLD(count); break;
            case "EXP_BOTTLE": setExpBottle(count); break;
            case "ESSENCE": setEssence(param, count); break;
            case "USERBUFF_CARD": setUserbuffCard(param, count); break;
            // The guarded case stands before the plain one: gold with an icon keeps the name of
            // its goods, gold without one is called gold.
            case "GOLD" when icon != null: setGoldPack(icon, count); break;
            case "GOLD": setGold(count); break;
            case "DIAMOND": setDiamond(count); break;
            case "SPECIFIED_RUNE_5STAR" or "SPECIFIED_5STAR_RUNE": setSpecifiedRune(param, false, count); break;
            case "SPECIFIED_ALMIGHTY_RUNE_5STAR": setSpecifiedRune(param, true, count); break;
            case "RANDOM_RUNE_5STAR": setRandomRune(param, count); break;
            case "SPECIFIED_STONE" or "RANDOM_STONE": setShopStone(param, false, count); break;
            case "SPECIFIED_ALMIGHTY_STONE": setShopStone(param, true, count); break;
            default:
                if (word.StartsWith("RAINBOWMON", StringComparison.Ordinal)) setRainbowmon(GoodsWord.starOf(word));
                break;
        }
    }

    void showImage(Sprite? picture) => show(itemImage, picture);

    /// <summary>
    /// A null picture switches the node off, so no blank image stays on the shelf.
    /// </summary>
    static void show(Image image, Sprite? picture)
    {
        image.node.active = picture != null;
        image.sprite = picture;
    }

    void fill(Sprite? picture, string? name, string count)
    {
        showImage(picture);
        entitle(name);
        countLabel.text = count;
    }

    void entitle(string? name)
    {
        // Null keeps the name that was written before, such as that of the goods.
        if (name != null) nameLabel.text = name;
    }

    static string times(int count) => "x" + shorten(count);
    static string plus(int count) => "+" + shorten(count);
    /// <summary>
    /// The device language decides how large numbers are shortened.
    /// </summary>
    static string shorten(int count) => strutil.shorten(count, Setting.device.languageWestern);

    /// <summary>
    /// An id without a row gives a null name, so fill keeps the name already there.
    /// </summary>
    public void setScroll(int id, int count) => fill(ThingIcons.scroll(id), DBC.scrolls.GetValueOrDefault(id)?.name, times(count));
    public void setScrollPiece(int id, int count) =>
        fill(symbol(DBC.scrollPieces.GetValueOrDefault(id)?.icon), DBC.scrollPieces.GetValueOrDefault(id)?.name, times(count));
    public void setDevilmon(int count) => fill(pictures.iconDevilmon, texts.devilmon, times(count));
    public void setDevilmon4(int count) => fill(pictures.iconDevilmonLesser, texts.devilmon_lesser, times(count));
    /// <summary>
    /// The star needs a row in monsterStars, as the lookup has no fallback; the level shown is the
    /// highest for that star.
    /// </summary>
    public void setRainbowmon(int star) => setRainbowmon(star, DBC.monsterStars[star].maxLevel);
    public void setRainbowmonLv1(int star) => setRainbowmon(star, 1);
    void setRainbowmon(int star, int level) => fill(pictures.iconRainbowmon, strutil.param(texts.n_star_rainbowmon, star), strutil.param(texts.lv_n, level));
    public void setEnergy(int count) => fill(pictures.iconEnergy, texts.energy, plus(count));
    public void setInvitation(int count) => fill(pictures.iconInvitation, texts.invitation, plus(count));
    public void setBattery(int count) => fill(pictures.iconBattery, texts.battery, plus(count));
    public void setLuckycharm(int count) => fill(pictures.iconLuckycharm, texts.luckycharm, times(count));
    /// <summary>
    /// The label gives the duration from the constants, not a number of pieces, hence no count
    /// parameter.
    /// </summary>
    public void setDoubleExpEffect() => fill(pictures.iconExpCard, texts.exp_buff, hours(DBC.constants.doubleExpDurationHour));
    public void setDoubleExpCard() => fill(pictures.iconExpCard, texts.exp_booster, hours(DBC.constants.doubleExpDurationHour));
    public void setFreeUnequipCard() => fill(pictures.iconUnequipCard, texts.free_unequip, hours(DBC.constants.freeUnequipDurationHour));
    static string hours(int count) => strutil.param(texts.n_hour, count);
    public void setRenameCard(int count) => fill(pictures.iconRenamer, texts.renamer, times(count));
    public void setGuildSpeaker(int count) => fill(pictures.iconMegaphone, texts.guild_speaker, times(count));
    public void setGuildRenamer(int count) => fill(pictures.iconGuildRenamer, texts.guild_renamer, times(count));
    public void setBlessing3School(int count) => fill(pictures.iconBlessing3S, texts.blessing_3s, times(count));
    public void setBlessingLD(int count) => fill(pictures.iconBlessingLD, texts.blessing_ld, times(count));
    public void setExpBottle(int count) => fill(pictures.iconExpBottle, texts.expbottle, times(count));
    public void setEssence(int id, int count) => fill(ThingIcons.essence(id), DBC.essences.GetValueOrDefault(id)?.name, times(count));
    public void setUserbuffCard(int id, int count) => fill(symbol(DBC.usercards.GetValueOrDefault(id)?.icon), UserHelper.getCardName(id), times(count));

    public void setGold(int count) => fillShop(pictures.iconGoldMany, texts.gold, count);

    /// <summary>From here on they make a heap.</summary>
    const int manyDiamonds = 100;
    /// <summary>
    /// 99 diamonds get the small picture, 100 the large one.
    /// </summary>
    public void setDiamond(int count) => fillShop(count < manyDiamonds ? pictures.iconDiamondFew : pictures.iconDiamondMany, texts.diamond, count);

    /// <summary>
    /// No name is passed, so the one already on the label stays.
    /// </summary>
    public void setGoldPack(string icon, int count) => fillShop(Atlas.shop?.get(icon), null, count);
    public void setDiamondPack(string icon, int count) => fillShop(Atlas.shop?.get(icon), null, count);
    /// <summary>
    /// Leaves name and count alone; after clear the count is empty.
    /// </summary>
    public void setPack(string icon) => showImage(Atlas.shop?.get(icon));

    /// <summary>
    /// The counterpart of fill for shopImage, with a plus sign before the count; itemImage is not
    /// touched here.
    /// </summary>
    void fillShop(Sprite? picture, string? name, int count)
    {
        show(shopImage, picture);
        entitle(name);
        countLabel.text = plus(count);
    }

    public void setSpecifiedRune(int id, bool isAlmighty, int count) => fill(runeOf(id), (isAlmighty ? texts.almighty + " " : "") + texts.rune, times(count));
    public void setRandomRune(int id, int count) => fill(runeOf(id), $"{texts.random} {texts.rune}", times(count));
    /// <summary>
    /// An id without a row falls back to quality 0.
    /// </summary>
    static Sprite runeOf(int id) => pictures.getQualityRune(DBC.shopRunes.GetValueOrDefault(id)?.minQuality ?? 0);

    public void setShopStone(int id, bool isAlmighty, int count)
    {
        // Without a row nothing is changed: the name of the goods stays, and the gem symbol
        // remains hidden after clear.
        if (!DBC.shopStones.TryGetValue(id, out var row)) return;
        gemSymbol.node.active = true;
        gemSymbol.update((int)row.type, (int)row.minQuality, row.runeType, false);
        entitle((isAlmighty ? texts.almighty + " " : "") + DBC.getDefname(DEFNAMES.STONE_TYPE, row.type));
        countLabel.text = times(count);
    }

    /// <summary>
    /// Shows a rune that already exists, by its own name and as a single piece, in place of the
    /// name and count written before.
    /// </summary>
    public void setRune(Rune rune)
    {
        runeSymbol.node.active = true;
        runeSymbol.setRune(rune);
        (nameLabel.text, countLabel.text) = (rune.name, times(1));
    }

    /// <summary>
    /// Works as setRune does, for a stone; a missing name becomes an empty text, and the symbol is
    /// told whether the stone is old.
    /// </summary>
    public void setGem(Stone stone)
    {
        gemSymbol.node.active = true;
        gemSymbol.update((int)stone.type, (int)stone.quality, stone.runeType, stone.isOld);
        (nameLabel.text, countLabel.text) = (stone.name ?? "", times(1));
    }
}
