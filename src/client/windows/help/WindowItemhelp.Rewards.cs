/*
 * Turns a reward into words and a picture on the help panel. The overload for Reward chooses by
 * the kind of reward; what it has no case for becomes a word through GoodsWord.of and goes to the
 * overload for words. That one asks item.setGoods first and looks into its own cases only when
 * setGoods declines. Payment bundles get a try of their own in between, through explainPacked. The
 * small methods at the end fill the same shared item.
 */
using client.data;
using commdef;
using runtime.common;

/// <summary>Rewards of all lists.</summary>
public sealed partial class WindowItemhelp
{
    /// <summary>
    /// The star given for runes whose reward names only a least quality, and no star.
    /// </summary>
    const int fiveStars = 5;

    void explain(Reward reward)
    {
        // What param means depends on the kind: a level for scenario, raid and attrgeon repeats, a
        // table key for dungeons, rifts and religeons. Where param is a key, the level of a repeat
        // comes in second.
        var (kind, param, count, second) = reward;
        // The cases come from several enum types. A constant matches only a value of its own type,
        // so equal numbers in two enums do not get mixed up.
        switch (kind)
        {
            case WEEKLY_QUEST_REWARD.WQR_RUNE: item.setUnknowRuneAbove(RUNE_QUALITY.RQ_RARE, fiveStars, count); break;
            case GUILDQUEST_REWARD_TYPE.GQRT_NONE: item.setDiamond(count); break;
            case CHALLENGE_REWARD.CHLGR_ACTIVE_EXP_BOTTLE: setExpBottleFunction(count); break;
            case CHALLENGE_REWARD.CHLGR_SCENARIO_REPEAT_UPGRADE: setRepeat(pictures.iconScenarioRepeat, nameOf(BATTLE_TYPE.BTL_SCENARIO), param); break;
            case CHALLENGE_REWARD.CHLGR_RAID_REPEAT_UPGRADE: setRepeat(pictures.iconRaidRepeat, nameOf(BATTLE_TYPE.BTL_RAID), param); break;
            case CHALLENGE_REWARD.CHLGR_ATTRGEON_REPEAT_UPGRADE: setRepeat(pictures.iconAttrgeonRepeat, nameOf(BATTLE_TYPE.BTL_ATTRGEON), param); break;
            // A key without a row fails the guard and ends in the default case, so pictures and
            // names are looked up only for rows that exist.
            case CHALLENGE_REWARD.CHLGR_DUNGEON_REPEAT_UPGRADE when DBC.dungeons.TryGetValue((DUNGEON_TYPE)param, out var row): setRepeat(pictures.iconDungeonRepeat[param], row.name, second); break;
            // The param is a key into both rifts and monsters: the row gives the number of the
            // picture, the monster gives the name.
            case CHALLENGE_REWARD.CHLGR_RIFT_REPEAT_UPGRADE when DBC.rifts.TryGetValue(param, out var row): setRepeat(pictures.iconRiftRepeat[row.number], DBC.monsters[param].name, second); break;
            case CHALLENGE_REWARD.CHLGR_RELIGEON_REPEAT_UPGRADE when DBC.religeons.TryGetValue(param, out var row): setRepeat(pictures.iconReligeonRepeat[param], row.name, second); break;
            case CHALLENGE_REWARD.CHLGR_DUNGEON_HEROIC_UNLOCK when DBC.dungeons.TryGetValue((DUNGEON_TYPE)param, out var row): setHeroicDungeon(pictures.iconDungeonHeroic[param], row.name); break;
            // The guard does the work here: explainPacked fills the panel and answers true, so the
            // body stays empty. On false, or without a quality row, the default case explains the
            // same word.
            case PAYMENT_BUNDLE_ITEM_TYPE when DBC.paymentQualities.TryGetValue(param, out var row) && explainPacked(GoodsWord.of(kind), row.minQuality, count): break;
            default: explain(GoodsWord.of(kind), param, count); break;
        }
    }

    static string nameOf(BATTLE_TYPE type) => DBC.getDefname(DEFNAMES.BATTLE_TYPE, type);

    void explain(string word, int param, int count)
    {
        // True means that setGoods has dealt with the word, and nothing below may fill the panel
        // again.
        if (item.setGoods(word, param, count)) return;
        // There is no default: a word that is not listed, or whose row is missing, adds nothing
        // here.
        switch (word)
        {
            case "RUNE_ESSENCE_BY_SCHOOL": item.fill(pictures.iconInscription, texts.unknown_inscription, texts.unknown_inscription_desc, count); break;
            case "SPECIFIED_LD_NAT3": item.fill(pictures.iconSpecifiedLD3, texts.redeem_cert, texts.specified_ld3_desc, 0, texts.specified_ld3); break;
            case "SPECIFIED_S3_NAT4": item.fill(pictures.iconSpecifiedRBG4, texts.redeem_cert, texts.specified_rbg4_desc, 0, texts.specified_rbg4); break;
            case "MONSTER": showMonster(param); break;
            case "FIXED_MONSTER" when DBC.fixedMonsters.TryGetValue(param, out var row): showMonster(new runtime.monster.Monster(row)); break;
            // The first row stands for the whole set, and the number shown is that of the rows,
            // not the count of the reward: a set of 4 rows shows 4. A missing or empty set does
            // not match.
            case "RUNE_SET" when DBC.rewardRuneSets.GetValueOrDefault(param) is [var first, ..] set: setRune(first.runeType, first.quality, first.star, set.Count); break;
            case "FIXED_RUNE" when DBC.fixedRunes.TryGetValue(param, out var row): setRune(row.type, row.quality, row.star, count); break;
            case "STONE" or "FIXED_STONE" when DBC.fixedStones.TryGetValue(param, out var row): setStone(new(row), count); break;
            case "RELIC" or "FIXED_RELIC" when DBC.fixedRelics.TryGetValue(param, out var row): setFixedRelic(row); break;
            case "DROP_RELIC" when DBC.shopRelics.TryGetValue(param, out var row): setShopRelic(row); break;
            // The guard holds for all four spellings, and row is the one found by it.
            case "SPECIFIED_RUNE_5STAR" or "SPECIFIED_5STAR_RUNE" or "RANDOM_RUNE_5STAR" or "RANDOM_5STAR_RUNE" when DBC.shopRunes.TryGetValue(param, out var row):
                item.setUnknowRuneAbove(row.minQuality, fiveStars, count);
                break;
            case "SPECIFIED_STONE" or "RANDOM_STONE" or "SPECIFIED_ALMIGHTY_STONE" when DBC.shopStones.TryGetValue(param, out var row): setSpecifiedStone(row, word == "SPECIFIED_ALMIGHTY_STONE", count); break;
        }
    }

    /// <summary>What the buyer of a pack may choose the kind of.</summary>
    bool explainPacked(string word, RUNE_QUALITY quality, int count)
    {
        // The result tells explain(Reward) whether the panel has been filled.
        switch (word)
        {
            case "RUNE": setCustomRune(quality, count); return true;
            case "RUNE_CHEST": setRuneChest(quality, count); return true;
            // The name of the enum member is built from the word: "REFORGER" is parsed as
            // STONE_REFORGER. A word added here needs a STONE_TYPE member of that name, or
            // Enum.Parse throws.
            case "REFORGER" or "RESETER" or "CONVERTER" or "AMPLIFIER": setFakeStone(Enum.Parse<STONE_TYPE>("STONE_" + word), quality, count); return true;
            default: return false;
        }
    }

    void setExpBottleFunction(int count)
    {
        // The bottle is filled in first, and the text about the feature is set as its value
        // afterwards.
        item.setExpBottle(count);
        item.setValue(texts.new_feature_active);
    }

    /// <summary>How often a place can be fought in by itself.</summary>
    void setRepeat(Sprite picture, string place, int level)
    {
        // The level is not shown itself: MultiBattles.count turns it into the number of battles,
        // which goes into both the description and the count.
        int count = MultiBattles.count(level);
        // No icon is given, because showFull puts up the picture afterwards.
        item.fill(null, texts.repeat_button, strutil.param(texts.repeat_button_desc, place, count), count, place);
        item.showFull(picture);
    }

    void setHeroicDungeon(Sprite picture, string dungeon)
    {
        // The count is 0, since an unlocked place has no number to tell.
        item.fill(null, texts.heroic_button, strutil.param(texts.heroic_button_desc, dungeon), 0, dungeon);
        item.showFull(picture);
    }
}
