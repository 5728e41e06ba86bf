/*
 * Draws one piece of battle loot in a list cell and dims it once nothing is left to do with it.
 * refresh clears the leftovers of the previous datum, lets draw fill in the part that fits, and
 * ends with updateBlock. The drawing methods set pickingProcessed, the list sets isInactive
 * through decorate, and updateBlock joins the two into the dark cover and the button's state.
 * Drawing also writes to the data: a rune, relic or stone that the player no longer has is marked
 * as sold on its LootItem.
 */
using System.Globalization;
using commdef;
using dbc;
using runtime.loot;
using runtime.monster;
using runtime.rune;
using runtime.stone;

/// <summary>One thing that a battle has brought, and what has become of it.</summary>
public sealed class LootCell : ChoiceItem
{
    [Part] RuneSymbol runeSymbol;
    [Part] GemSymbol gemSymbol;
    [Part] RelicSymbol relicSymbol;
    [Part] Text levelLabel, stoneSlotLabel, countLabel, soldLabel, openedLabel;
    [Part] Image stoneAttrIcon, itemIcon, fullIcon, starImage;
    [Part] Box checkObj, blackObj;

    LootItem? _data;
    /// <summary>
    /// The first is worked out anew by refresh; the second changes only in decorate, so it outlives
    /// a refresh.
    /// </summary>
    bool pickingProcessed, isInactive;

    public override void refresh()
    {
        _data = data as LootItem;
        // Has to be cleared before draw, which for most kinds only ever raises it. Without this a
        // reused cell would stay dimmed after showing something sold.
        pickingProcessed = checkObj.active = false;
        foreach (var part in (Component[])[stoneSlotLabel, stoneAttrIcon, itemIcon, fullIcon, starImage, levelLabel, soldLabel, openedLabel, runeSymbol,
            gemSymbol, relicSymbol])
            part.node.active = false;
        countLabel.text = "";
        if (_data != null) draw(_data);
        updateBlock();
    }

    void draw(LootItem loot)
    {
        // The first field that is set decides the picture, so the order matters if a LootItem
        // carries more than one. Nothing is drawn if none is set, and the cell stays as refresh
        // cleared it.
        if (loot.item is { } item)
        {
            if (item.type == USER_ITEM_TYPE.TROPHY) setTrophy(DBC.trophies.GetValueOrDefault(item.param));
            else show(ThingIcons.of(item));
            // For this kind param is the monster template that colours the picture, and param2 the
            // number of stars.
            if (item.type == USER_ITEM_TYPE.RAINBOWMON) showStars(item.param2);
            countLabel.text = ItemCell.amount(item.count, item.percent);
        }
        else if (loot.currency is { } money)
        {
            show(ThingIcons.of(money));
            countLabel.text = ItemCell.amount(money.count, money.percent);
        }
        else if (loot.rune is { } rune)
        {
            // It stays sold, whatever comes into the bag later.
            loot.isSold |= Runtime.rune.all.get(rune.id) == null;
            setRune(rune);
        }
        else if (loot.relic is { } relic)
        {
            // Looked up by id in what the player holds now. As the mark is only ever added, a
            // relic that leaves the bag stays sold in later refreshes too.
            loot.isSold |= Runtime.relic.all.get(relic.id) == null;
            relicSymbol.update(relic);
        }
        else if (loot.stone is { } stone)
        {
            loot.isSold |= Runtime.stone.getStoneCount(stone) == 0;
            setStone(stone);
        }
        else if (loot.monster is { } monster) setMonster(monster);
        else if (loot.picking is { } box) setPicking(box);
        else if (loot.runeMissing) setMissing(Config.sprite.getQualityRune(RUNE_QUALITY.RQ_GENERAL));
        else if (loot.relicMissing) setMissing(Config.sprite.getQualityTagRelic(RUNE_QUALITY.RQ_GENERAL));
        else if (loot.chest is { } chest) show(chest.type == CHEST_TYPE.CHEST_GUILD ? ThingIcons.guildChest(chest.id) : ThingIcons.festivalChest(chest.id));
        if (!loot.isSold) return;
        // Reached for whatever kind was drawn. When isSold is false the early return keeps what
        // setPicking or setMissing decided.
        soldLabel.node.active = pickingProcessed = true;
    }

    void show(Sprite? picture)
    {
        itemIcon.node.active = picture != null;
        itemIcon.sprite = picture;
    }

    void showStars(int star)
    {
        // With 0 stars the image is hidden and the table of star pictures is not touched.
        starImage.node.active = star > 0;
        if (star > 0) starImage.sprite = Config.sprite.stars[star];
    }

    void setTrophy(TrophyTemplate? trophy)
    {
        if (trophy == null) return;
        show(Atlas.trophy?.get(trophy.icon));
        // The ribbon is optional; without one only the trophy's own icon is seen.
        fullIcon.node.active = !string.IsNullOrEmpty(trophy.ribbon);
        if (fullIcon.node.active) fullIcon.sprite = Atlas.trophy?.get(trophy.ribbon);
    }

    void setRune(Rune rune)
    {
        runeSymbol.setRune(rune);
        showStars(rune.star);
        levelLabel.node.active = true;
        // Level 1 is left blank, so a number appears from level 2 on.
        levelLabel.text = rune.level > 1 ? RuneCell.levelOf(rune) : "";
    }

    void setStone(Stone stone)
    {
        gemSymbol.node.active = true;
        gemSymbol.update((int)stone.type, (int)stone.quality, stone.runeType, stone.isOld);
        // Amplifiers and converters are told apart by their attribute, other stones by their slot,
        // so one of the two signs is on and the other off.
        bool isForAttr = stone.type is STONE_TYPE.STONE_AMPLIFIER or STONE_TYPE.STONE_CONVERTER;
        (stoneAttrIcon.node.active, stoneSlotLabel.node.active) = (isForAttr, !isForAttr);
        if (isForAttr) stoneAttrIcon.sprite = ThingIcons.attribute(stone.attr);
        else stoneSlotLabel.text = strutil.SLOT_NUMBERS[(int)stone.slot];
    }

    void setMonster(Monster monster)
    {
        fullIcon.node.active = levelLabel.node.active = true;
        fullIcon.sprite = Atlas.chara?.get(monster.display);
        showStars(monster.star);
        levelLabel.text = monster.level.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>A box to choose from: waiting, opened or sold.</summary>
    void setPicking(LootBox box)
    {
        show(Config.sprite.getLootChest(box.isMissing ? RUNE_QUALITY.RQ_GENERAL : box.getQuality()));
        (soldLabel.node.active, openedLabel.node.active) = (box.status == PICK_STATUS.SOLD, box.status == PICK_STATUS.OPEN);
        // Only a box that is present and PENDING stays bright. An OPEN one, for example, gets the
        // opened label and is dimmed by updateBlock.
        pickingProcessed = box.isMissing || box.status != PICK_STATUS.PENDING;
    }

    void setMissing(Sprite picture)
    {
        show(picture);
        soldLabel.node.active = pickingProcessed = true;
    }

    public override bool canSelect() => data != null;

    public override void decorate(string decorater, int value)
    {
        // Values above 0 switch a decoration on. The check mark leaves the cover alone, while
        // "inactive" has to recompute it; other words are ignored.
        if (decorater == "checked") checkObj.active = value > 0;
        if (decorater != "inactive") return;
        isInactive = value > 0;
        updateBlock();
    }

    void updateBlock()
    {
        // Either reason is enough, so lifting "inactive" does not brighten a cell whose loot is
        // already sold or opened.
        blackObj.active = pickingProcessed || isInactive;
        if (button != null) button.inactive = blackObj.active;
    }
}
