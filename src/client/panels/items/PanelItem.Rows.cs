/*
 * Fills the panel from table rows found by id, and with fixed texts for things that are missing.
 * Most setters look up the row and pass picture, name, description and count to fill, often with
 * the player's own stock as the tip. An unknown id mostly leaves the panel as it was, so a caller
 * that reuses it should blank it first, as PanelGoods does in begin. Stocks come from runtime
 * parts that may be null and then count as 0.
 */
using commdef;
using runtime.loot;
using runtime.quest;

/// <summary>Things that a table describes, and finds that are no longer there.</summary>
public sealed partial class PanelItem
{
    public void setScroll(int id, int count)
    {
        if (DBC.scrolls.TryGetValue(id, out var row))
            fill(Atlas.symbol?.get(row.icon), row.name, row.description, count, row.starDesc, own(Runtime.summon?.getScrollCount(id) ?? 0));
    }

    public void setScrollPiece(int id, int count)
    {
        if (!DBC.scrollPieces.TryGetValue(id, out var row)) return;
        // The stars are those of the scroll that the pieces make, so scrollId must exist in
        // DBC.scrolls. The tip sets pieces owned against pieces needed: 30 of 50 reads 30/50.
        fill(Atlas.symbol?.get(row.icon), row.name, row.description, count, DBC.scrolls[row.scrollId].starDesc,
            strutil.param(texts.current_count_n, $"{Runtime.summon?.getPieceCount(id) ?? 0}/{row.fusionCount}"));
    }

    public void setScrollChest(int id, int count)
    {
        // The first scroll in the chest lends its stars to the whole, so the row needs at least
        // one scroll, and that one must be in DBC.scrolls.
        if (DBC.scrollChests.TryGetValue(id, out var row)) fill(Atlas.symbol?.get(row.icon), row.name, row.description, count, DBC.scrolls[row.scrolls[0]].starDesc);
    }

    /// <returns>Nothing can be made into it.</returns>
    public bool setEssence(int id, int count)
    {
        if (DBC.essences.TryGetValue(id, out var row))
            fill(Atlas.symbol?.get(row.icon), row.name, row.description, count, tip: own(Runtime.craft?.getEssenceCount(id) ?? 0));
        // The answer comes from the fuse template alone and does not tell whether the id was
        // found. True means there is no template; setGoods ignores it.
        return getFuseTemplate(id) == null;
    }

    public void setBuffcard(int id, int count)
    {
        if (!DBC.usercards.TryGetValue(id, out var row)) return;
        fill(Atlas.symbol?.get(row.icon), row.name, UserHelper.getBuffDesc(row.buffId, 0), count, row.durationStr, null);
    }

    /// <summary>
    /// The same id can stand in both tables, so the type decides where to look. With another type
    /// or an unknown id, only the count is set.
    /// </summary>
    public void setChest(CHEST_TYPE type, int id, int count)
    {
        if (type == CHEST_TYPE.CHEST_GUILD && DBC.guildChests.TryGetValue(id, out var guild))
            fill(Atlas.symbol?.get(guild.icon), guild.name, guild.description, count, tip: null);
        else if (type == CHEST_TYPE.CHEST_FESTIVAL && DBC.festivalChests.TryGetValue(id, out var fair))
            fill(Atlas.symbol?.get(fair.icon), fair.name, fair.description, count, tip: null);
        else setCount(count);
    }

    public void setEmojiPack(int id)
    {
        if (DBC.emojiPackages.TryGetValue(id, out var row)) fill(Atlas.getSprite(row.icon), row.title, row.description, 0);
    }

    /// <summary>One that the player has.</summary>
    public void setMonthcard(int id)
    {
        // Differs from setSubscribe(int) in the description: here the row's own text, there one
        // that names the days. Both then share the private overload, which shows a count of 1 and
        // the duration.
        if (DBC.subscribes.TryGetValue(id, out var row)) setSubscribe(row, row.description);
    }

    /// <summary>One that he can get.</summary>
    public void setSubscribe(int id)
    {
        if (DBC.subscribes.TryGetValue(id, out var row)) setSubscribe(row, strutil.param(texts.monthcard_desc, row.durationDays));
    }

    void setSubscribe(dbc.SubscribeTemplate row, string description) =>
        fill(Atlas.symbol?.get(row.icon), row.name, description, 1, strutil.param(texts.n_day, row.durationDays));

    public void setRelicCategory(int id)
    {
        if (!DBC.relicCategories.TryGetValue(id, out var row)) return;
        fill(Atlas.common?.get(row.icon), row.name, row.description, 0,
            row.slot switch { RELIC_SLOT.RLS_TAG => texts.tag_relic, RELIC_SLOT.RLS_SCHOOL => texts.school_relic, _ => "" });
    }

    public void setRune(int runeId)
    {
        if (!DBC.runes.TryGetValue(runeId, out var row)) return;
        // The instruction is a pattern that takes the two values of the set attribute; the value
        // line tells how many runes make a set.
        fill(Atlas.rune?.get(row.icon), strutil.param(texts.n_rune, row.name), strutil.param(row.instruction, row.setAttr.value1, row.setAttr.value2), 0,
            strutil.param(texts.n_set, row.setCount));
    }

    public void setFlashpoint(int id, int count)
    {
        if (!DBC.flashevents.TryGetValue(id, out var row)) return;
        // An event that is not found counts as 0 points, as does a missing flashevent.
        fill(Atlas.symbol?.get(row.pointIcon), row.pointName, row.pointDesc, count, tip: own(Runtime.flashevent?.getEvent(id)?.point ?? 0));
    }

    public void setFestivalKey(int id, int count)
    {
        if (DBC.festivals.TryGetValue(id, out var row))
            fill(Atlas.symbol?.get(row.keyIcon), row.keyName, row.keyDesc, count, tip: own(Runtime.festival?.getKeyCount(id) ?? 0));
    }

    public void setFestivalPoint(int id, int count)
    {
        if (DBC.festivals.TryGetValue(id, out var row))
            fill(Atlas.symbol?.get(row.pointIcon), row.pointName, row.pointDesc, count, tip: own(Runtime.festival?.getFestival(id)?.pointRemain ?? 0));
    }

    /// <summary>
    /// These take no id, since there is no row left to read. The picture is that of quality 0,
    /// whatever the lost thing was.
    /// </summary>
    public void setMissingRune() => fill(pictures.getQualityRune(0), texts.missing_rune, strutil.format(texts.missing_rune_desc), 1);
    public void setMissingRelic() => fill(pictures.getQualityTagRelic(0), texts.missing_relic, strutil.format(texts.missing_relic_desc), 1);
    public void setMissingPicking() => fill(pictures.getLootChest(0), texts.missing_chest, strutil.format(texts.missing_chest_desc), 1);

    /// <summary>A box to choose from.</summary>
    public void setLootChest(LootBox picking)
    {
        showIcon(texts.open);
        var quality = picking.getQuality();
        // Origin and quality together choose the text: a legend box from a battle takes
        // loot_chest_legend_desc, one from elsewhere game_chest_legend_desc. Qualities other than
        // radiant and legend share the normal text, though the name still gives the exact quality.
        bool isWon = picking.from == LOOT_FROM.LF_BATTLE;
        string description = quality switch
        {
            RUNE_QUALITY.RQ_RADIANT => isWon ? texts.loot_chest_radiant_desc : texts.game_chest_radiant_desc,
            RUNE_QUALITY.RQ_LEGEND => isWon ? texts.loot_chest_legend_desc : texts.game_chest_legend_desc,
            _ => isWon ? texts.loot_chest_normal_desc : texts.game_chest_normal_desc,
        };
        fill(pictures.getLootChest(quality), strutil.param(isWon ? texts.loot_chest_n : texts.game_chest_n, DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality)),
            strutil.format(description), 1);
    }

    /// <summary>
    /// A trophy that was won shows its date as the value; one known by id shows the general word
    /// for trophies instead.
    /// </summary>
    public void setTrophy(TrophyVO trophy) => setTrophy(trophy.template, strutil.param(texts.gain_at_time, trophy.date));

    public void setTrophy(int trophyId)
    {
        if (DBC.trophies.TryGetValue(trophyId, out var row)) setTrophy(row, texts.trophy);
    }

    void setTrophy(dbc.TrophyTemplate row, string value)
    {
        fill(Atlas.trophy?.get(row.icon), row.fullname, row.description, 0, value, strutil.param(texts.trophy_source, row.condition));
        fullImage.node.active = true;
        // A row without a ribbon sets the sprite to null, so the ribbon of an earlier trophy does
        // not remain.
        fullImage.sprite = string.IsNullOrEmpty(row.ribbon) ? null : Atlas.trophy?.get(row.ribbon);
    }
}
