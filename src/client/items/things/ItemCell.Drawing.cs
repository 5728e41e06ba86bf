/*
 * Turns each kind of thing into the pictures and texts of the cell. The draw method for rewards
 * takes an enum value, a number and a count: it writes the count, settles some enum values
 * directly, and sorts the rest by the word that GoodsWord makes of them, so that rewards of
 * different enums can share a case. The smaller set methods draw one sort of thing each. They rely
 * on refresh having blanked the cell, because they switch on their own parts and do not hide the
 * others.
 */
using client.data;
using commdef;
using dbc;
using runtime.relic;
using runtime.rune;
using runtime.stone;

/// <summary>How each kind of thing is drawn.</summary>
public sealed partial class ItemCell
{
    /// <summary>
    /// From this count on, rainbowmons and rune sets show a number; a single one goes without.
    /// </summary>
    const int smallestPlural = 2;

    /// <summary>
    /// Negative counts are raised to 0, because the string constructor throws on them.
    /// </summary>
    static string stars(int count) => new('★', Math.Max(0, count));

    /// <summary>A number from 1 on; else a share, else a hint.</summary>
    public static string amount(int count, int percent = 0, string? hint = null) =>
        count >= 1 ? strutil.times(count) : percent >= 1 ? strutil.percentize(percent, true, false) : hint ?? "";

    /// <summary>
    /// The label is overwritten even when no count is given, which is why draw passes
    /// countLabel.text back in to keep it.
    /// </summary>
    void show(Sprite? picture, string count = "")
    {
        itemIcon.node.active = picture != null;
        (itemIcon.sprite, countLabel.text) = (picture, count);
    }

    /// <summary>
    /// Unlike show, this leaves countLabel alone: a count written earlier stays visible unless the
    /// caller empties it.
    /// </summary>
    void showFull(Sprite? picture)
    {
        fullIcon.node.active = picture != null;
        fullIcon.sprite = picture;
    }

    void draw(Enum kind, int param, int count)
    {
        string word = GoodsWord.of(kind);
        // Written before the switches, because their cases pass this text on or leave it standing.
        // For a count of 0, kinds counted from zero still get a number, while the others get an
        // empty text.
        countLabel.text = isCountedFromZero(kind, word) ? strutil.times(count) : amount(count);
        var all = Config.sprite;
        // These values return at once, since their picture hangs on the exact enum value and not
        // on the word.
        switch (kind)
        {
            case WEEKLY_POINT_REWARD.WPR_DIAMOND: show(all.iconDiamondMany, countLabel.text); return;
            case WEEKLY_QUEST_REWARD.WQR_RUNE: show(all.getQualityRune(RUNE_QUALITY.RQ_RARE), countLabel.text); return;
            case GUILDQUEST_REWARD_TYPE.GQRT_NONE or SOCIAL_QUEST_REWARD_TYPE.SQRT_NONE: show(all.iconDiamond, countLabel.text); return;
            case CHALLENGE_REWARD.CHLGR_SCENARIO_REPEAT_UPGRADE: showFull(all.iconScenarioRepeat); return;
            case CHALLENGE_REWARD.CHLGR_DUNGEON_REPEAT_UPGRADE: showFull(all.iconDungeonRepeat[param]); return;
            // Here param is a key of DBC.rifts and the picture goes by that row's number, whereas
            // the dungeon cases use param itself as the index.
            case CHALLENGE_REWARD.CHLGR_RIFT_REPEAT_UPGRADE: showFull(all.iconRiftRepeat[DBC.rifts[param].number]); return;
            case CHALLENGE_REWARD.CHLGR_RAID_REPEAT_UPGRADE: showFull(all.iconRaidRepeat); return;
            case CHALLENGE_REWARD.CHLGR_DUNGEON_HEROIC_UNLOCK: showFull(all.iconDungeonHeroic[param]); return;
            case CHALLENGE_REWARD.CHLGR_ATTRGEON_REPEAT_UPGRADE: showFull(all.iconAttrgeonRepeat); return;
            case CHALLENGE_REWARD.CHLGR_RELIGEON_REPEAT_UPGRADE: showFull(all.iconReligeonRepeat[param]); return;
        }
        int star = GoodsWord.starOf(word);
        switch (word)
        {
            // Star 0 makes setMonster take the template's own star count.
            case "MONSTER": setMonster(param, 0); break;
            // The when clauses look up the row while matching. If param has no row, the case does
            // not fit and the word goes on to the later ones, down to the default picture.
            case "FIXED_MONSTER" when DBC.fixedMonsters.TryGetValue(param, out var row): setMonster(row.templateId, row.star); break;
            case "TROPHY": setTrophy(DBC.trophies.GetValueOrDefault(param)); break;
            case "EMOJI_PACKAGE": setEmojiPackage(param); break;
            // The first rune stands for the whole set, and the size of the set becomes the count.
            // A missing or empty set does not match this pattern.
            case "RUNE_SET" when DBC.rewardRuneSets.GetValueOrDefault(param) is [var first, ..] set: setRune(first.runeType, first.quality, first.star, set.Count); break;
            case "RUNE" when qualityOf(param) is { } quality: show(all.getQualityRune(quality), countLabel.text); break;
            case "RUNE_CHEST" when qualityOf(param) is { } quality: show(runeChest(quality), countLabel.text); break;
            case "REFORGER" or "RESETER" or "CONVERTER" or "AMPLIFIER" when qualityOf(param) is { } quality:
                stoneSymbol.node.active = true;
                // The word with its prefix must name a member of STONE_TYPE: REFORGER becomes
                // STONE_REFORGER. Parse throws on an unknown name, so a word added to this case
                // needs such a member.
                stoneSymbol.setAlmighty((int)Enum.Parse<STONE_TYPE>("STONE_" + word), (int)quality);
                break;
            case "STONE" or "FIXED_STONE" when DBC.fixedStones.TryGetValue(param, out var row): setStone(row.stoneType, row.runeType, row.quality, false); break;
            case "SPECIFIED_STONE" or "RANDOM_STONE" when DBC.shopStones.TryGetValue(param, out var row): setStone(row.type, row.runeType, row.minQuality, false); break;
            case "SPECIFIED_RUNE_5STAR" or "RANDOM_RUNE_5STAR" or "RANDOM_5STAR_RUNE" when DBC.shopRunes.TryGetValue(param, out var row):
                show(all.getQualityRune(row.minQuality), countLabel.text);
                break;
            case "RELIC" or "FIXED_RELIC" when DBC.fixedRelics.TryGetValue(param, out var row): relicSymbol.update(row); countLabel.text = ""; break;
            case "DROP_RELIC" when DBC.shopRelics.TryGetValue(param, out var row): setShopRelic(row); break;
            // The words of this family and the next differ in their endings, so they are matched
            // by how they begin.
            case var _ when word.StartsWith("RAINBOWMON", StringComparison.Ordinal): setRainbowmon(star, count, SCHOOL.SCH_LIGHT); break;
            case var _ when word.StartsWith("EVOLVEMON", StringComparison.Ordinal): show(all.getEvolvemon(star), countLabel.text); break;
            default: show(ThingIcons.of(word, param), countLabel.text); break;
        }
    }

    /// <summary>
    /// A kind qualifies by its enum type, by its word alone, or by one of two enum types together
    /// with an EVOLVEMON word. In the last line the word test applies to both enums, because the or
    /// belongs to the pattern and binds before &amp;&amp;.
    /// </summary>
    static bool isCountedFromZero(Enum kind, string word) =>
        kind is INVITE_USER_REWARD or AIARENA_REWARD or FESTIVAL_CHEST_REWARD_TYPE or GUILD_CHEST_ITEM_TYPE
        || word is "FIXED_STONE" or "SPECIFIED_STONE" or "RANDOM_STONE" or "SPECIFIED_RUNE_5STAR" or "RANDOM_RUNE_5STAR" or "RANDOM_5STAR_RUNE"
        || (kind is PAYMENT_BUNDLE_ITEM_TYPE or GUILDQUEST_REWARD_TYPE && word.StartsWith("EVOLVEMON", StringComparison.Ordinal));

    /// <summary>The lowest that a package may hold.</summary>
    static RUNE_QUALITY? qualityOf(int id) => DBC.paymentQualities.GetValueOrDefault(id)?.minQuality;

    static Sprite runeChest(RUNE_QUALITY quality) => quality switch
    {
        RUNE_QUALITY.RQ_RADIANT => Config.sprite.iconRuneChestBrilliant,
        RUNE_QUALITY.RQ_LEGEND => Config.sprite.iconRuneChestLegend,
        _ => Config.sprite.iconRuneChest,
    };

    void setTrophy(TrophyTemplate? trophy)
    {
        if (trophy == null) return;
        show(Atlas.trophy?.get(trophy.icon));
        if (!string.IsNullOrEmpty(trophy.ribbon)) showFull(Atlas.trophy?.get(trophy.ribbon));
    }

    /// <param name="star">0 for those that it is born with.</param>
    void setMonster(int templateId, int star)
    {
        // An unknown id draws nothing, which leaves the cell as refresh blanked it.
        if (!DBC.monsters.TryGetValue(templateId, out var template)) return;
        showFull(Atlas.chara?.get(template.display));
        (starLabel.text, countLabel.text) = (stars(star == 0 ? template.defaultStar : star), "");
    }

    void setRainbowmon(int star, int count, SCHOOL school)
    {
        show(Config.sprite.getRainbowmon(school), count >= smallestPlural ? amount(count) : "");
        starLabel.text = stars(star);
    }

    void setRune(int type, RUNE_QUALITY quality, int star, int count)
    {
        // Shows either the number or the stars: a set of 3 gets its count and no stars, a single
        // rune gets its stars and no count.
        runeSymbol.setStyle(type, RUNE_SLOT.RS_2, quality);
        (countLabel.text, starLabel.text) = count >= smallestPlural ? (amount(count), "") : ("", stars(star));
    }

    void setRune(Rune rune)
    {
        runeSymbol.setRune(rune);
        (countLabel.text, starLabel.text) = ("", stars(rune.star));
    }

    void setRelic(Relic relic)
    {
        relicSymbol.update(relic);
        countLabel.text = "";
    }

    void setShopRelic(ShopRelic relic)
    {
        countLabel.text = "";
        // A relic without an icon of its own is pictured by its slot and lowest quality.
        if (string.IsNullOrEmpty(relic.icon)) show(Config.sprite.getRelic(relic.slot, relic.minQuality));
        else relicSymbol.update(relic);
    }

    void setStone(Stone stone) => setStone(stone.type, stone.runeType, stone.quality, stone.isOld);

    void setStone(STONE_TYPE type, int runeType, RUNE_QUALITY quality, bool isOld)
    {
        // refresh has hidden the symbol, so it is switched on here. The count is not touched;
        // callers that want one write it themselves.
        stoneSymbol.node.active = true;
        stoneSymbol.update((int)type, (int)quality, runeType, isOld);
    }

    void setEmojiPackage(int id)
    {
        if (DBC.emojiPackages.TryGetValue(id, out var package)) show(Atlas.getSprite(package.icon));
    }
}
