/*
 * Turns the word of a reward into the matching setter, so that lists of different goods can share
 * one way of drawing. PanelGoods calls setGoods first and, if it returns true, addDetails, which
 * writes over some of the labels just filled. If it returns false, the caller has to draw the
 * thing itself, for which setUnknowRuneAbove serves with runes of open quality.
 */
using client.data;
using commdef;

/// <summary>What rewards, presents and goods of all lists have in common.</summary>
public sealed partial class PanelItem
{
    /// <summary>False for what is more than a picture and some lines, or unknown.</summary>
    /// <param name="word">As <see cref="GoodsWord"/> reads it.</param>
    public bool setGoods(string word, int param, int count)
    {
        // True means that the word is known, not that something was drawn: SCROLL with an id
        // missing from its table changes nothing and still gives true. What param means depends on
        // the word, mostly a row id, and many words ignore it.
        switch (word)
        {
            case "GOLD": setGold(count); break;
            case "DIAMOND": setDiamond(count); break;
            case "BATTERY": fill(pictures.iconBattery, texts.battery, texts.battery_desc, count, tip: own(user.battery)); break;
            // The tip shows the stock against its limit, such as 30/50, written the same in every
            // culture.
            case "ENERGY": fill(pictures.iconEnergy, texts.energy, texts.energy_desc, count, tip: strutil.param(texts.current_count_n, FormattableString.Invariant($"{user.energy}/{user.energyMax}"))); break;
            case "INVITATION": setInvitation(count); break;
            case "TOKEN": setToken(count); break;
            case "GLORY": setGlory(count); break;
            case "GUILDPOINT": setGuildpoint(count); break;
            case "RTAPOINT": setRtapoint(count); break;
            case "AIARENA_POINT": setAiapoint(count); break;
            case "LUCKYCHARM": setLuckycharm(count); break;
            case "VOUCHER": setVoucher(param, count); break;
            case "EXP_BOTTLE": setExpBottle(count); break;
            case "DOUBLE_EXP": fill(pictures.iconExpCard, texts.exp_buff, texts.exp_buff_desc, count, strutil.param(texts.n_hour, DBC.constants.doubleExpDurationHour)); break;
            case "DOUBLE_EXP_CARD": setExpBooster(count); break;
            case "FREE_UNEQUIP_CARD": setFreeUnequip(count); break;
            case "RENAME_CARD": setRenamer(count); break;
            case "GUILD_SPEAKER": setSpeaker(count); break;
            case "GUILD_RENAMER": setGuildRenamer(count); break;
            case "USERBUFF_CARD": setBuffcard(param, count); break;
            case "DEVILMON": setDevilMon(count); break;
            case "DEVILMON4": setDevilmonLesser(count); break;
            case "SOULMON": setSoulmon(count); break;
            case "MUSHROOM": setMushroom(count); break;
            case "BLESSING_3SCHOOL": setBlessing3S(count); break;
            case "BLESSING_LIGHTDARK": setBlessingLD(count); break;
            case "SCROLL": setScroll(param, count); break;
            case "SCROLL_PIECE": setScrollPiece(param, count); break;
            case "SCROLL_CHEST": setScrollChest(param, count); break;
            case "ESSENCE": setEssence(param, count); break;
            // A trophy, like a subscription or an emoji package, takes no count, so the one passed
            // in is dropped.
            case "TROPHY": setTrophy(param); break;
            case "SUBSCRIBE": setSubscribe(param); break;
            case "EMOJI_PACKAGE": setEmojiPack(param); break;
            case "FESTIVAL_KEY": setFestivalKey(param, count); break;
            case "FESTIVAL_CHEST": setChest(CHEST_TYPE.CHEST_FESTIVAL, param, count); break;
            // These words carry their stars in themselves, so they are matched by their beginning
            // and starOf reads the number. An exact case would need one line for each star.
            case var _ when word.StartsWith("RAINBOWMON", StringComparison.Ordinal): setRainbowmon(0, GoodsWord.starOf(word), count); break;
            case var _ when word.StartsWith("EVOLVEMON", StringComparison.Ordinal): setEvolvemon(GoodsWord.starOf(word), count); break;
            // RANDOM_STONE, for one, ends here, and PanelGoods then draws it with a GemSymbol.
            default: return false;
        }
        return true;
    }

    /// <summary>What those who are about to buy want to know besides.</summary>
    public void addDetails(string word, int param)
    {
        // Call it after setGoods, as it replaces single labels and leaves the rest. The rainbowmon
        // gets the light school in its name, an evolvemon of 3 stars the value ★★★, and a buff
        // card the number owned, 0 if the player has none. Other words change nothing.
        if (word.StartsWith("RAINBOWMON", StringComparison.Ordinal))
            nameLabel.text = strutil.param(texts.school_and_name, strutil.param(texts.n_school, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, SCHOOL.SCH_LIGHT)), texts.rainbowmon);
        else if (word.StartsWith("EVOLVEMON", StringComparison.Ordinal)) valueLabel.text = new string('★', GoodsWord.starOf(word));
        else if (word == "USERBUFF_CARD") showOwned(user.getCard(param)?.count ?? 0);
    }

    /// <summary>
    /// Stars below 0 are raised to 0, which gives an empty text, because a string cannot be built
    /// with a negative length.
    /// </summary>
    public void setUnknowRune(RUNE_QUALITY quality, int star, int count) => fill(pictures.getQualityRune(quality), strutil.param(texts.unknow_rune, nameOf(quality)),
        strutil.param(texts.unknow_rune_desc, nameOf(quality), (int)quality), count, new string('★', Math.Max(0, star)));

    /// <summary>There is nothing above the last one.</summary>
    public void setUnknowRuneAbove(RUNE_QUALITY quality, int star, int count)
    {
        // Fills the whole panel for the exact quality first. Then only name and description are
        // replaced, while picture, stars and count stay those of the lowest quality possible.
        setUnknowRune(quality, star, count);
        if (quality == RUNE_QUALITY.RQ_RADIANT) return;
        nameLabel.text = strutil.param(texts.unknow_rune_above, nameOf(quality));
        descLabel.text = strutil.param(texts.unknow_rune_above_desc, nameOf(quality), (int)quality);
    }

    static string nameOf(RUNE_QUALITY quality) => DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality);
}
