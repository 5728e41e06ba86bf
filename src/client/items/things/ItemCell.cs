/*
 * Draws whatever its data holds, be it a possession, a reward, a mail attachment or the content of
 * a chest. refresh blanks the parts of the cell and hands the thing to draw(object), which picks a
 * drawing method by the thing's type. A thing without a case of its own is asked for a Reward,
 * whose kind, number and count go to the general draw. Selection runs apart from this: the
 * selected state and the active decoration meet in updateSelection.
 */
using commdef;
using dbc;
using runtime.common;
using runtime.loot;
using runtime.mail;
using runtime.quest;
using runtime.stone;
using runtime.user;

/// <summary>The cell of every reward, price and possession.</summary>
public sealed partial class ItemCell : ListItem
{
    [Part] Image itemIcon, shineBg, fullIcon;
    [Part] Text countLabel, starLabel;
    [Part] RuneSymbol runeSymbol;
    [Part] RelicSymbol relicSymbol;
    [Part] GemSymbol stoneSymbol;
    [Part] Box body, plate, soldObj;

    bool _alwaysActive;

    public override void refresh()
    {
        body.fitAround();
        itemIcon.node.active = fullIcon.node.active = false;
        runeSymbol.node.active = relicSymbol.node.active = stoneSymbol.node.active = soldObj.active = false;
        countLabel.text = "";
        // An essence below its goal turns the label red, so each drawing has to start from white
        // again.
        countLabel.color = Config.color.white;
        starLabel.text = "";
        // This sets enabled, while enableShine sets the node's active flag. The light needs both,
        // so a cell whose shine was turned off stays without it through a refresh.
        shineBg.enabled = plate.active = data != null;
        if (data != null) draw(data);
    }

    /// <summary>The light behind the picture.</summary>
    public void enableShine(bool active) => shineBg.node.active = active;

    public override bool canSelect() => data != null;
    protected override void updateSelect(bool value) => updateSelection();

    void updateSelection()
    {
        // The active decoration keeps the button lit even when the cell is not the selected one.
        if (button != null) button.selected = selected || _alwaysActive;
    }

    public override void decorate(string decorater, int value)
    {
        // Only the value 1 turns the flag on, and 0 or 2 would turn it off; decorations of another
        // name leave it as it is.
        if (decorater == "active") _alwaysActive = value == 1;
        updateSelection();
    }

    /// <summary>The first kind that fits decides; things of no known kind leave the cell empty.</summary>
    void draw(object thing)
    {
        switch (thing)
        {
            case UserItem item: draw(item); break;
            case UserCurrency money: show(ThingIcons.of(money), amount(money.count, money.percent)); break;
            case ScenarioReward row: drawScenario(row); break;
            case RuneTemplate row: show(Atlas.rune?.get(row.icon)); break;
            // Takes only attachments of runes; those of other types run on to Reward.of at the
            // end.
            case MailAttachment { type: MAIL_ITEM_TYPE.MI_RUNE } mail: show(ThingIcons.runeSet(mail.runeType), amount(mail.count)); break;
            case DungeonFloor row:
                starLabel.text = stars(row.clearRuneStar);
                show(Config.sprite.getQualityRune(RUNE_QUALITY.RQ_LEGEND));
                break;
            case RelicCategory row: show(Atlas.common?.get(row.icon)); break;
            case ChestItem item: draw(item); break;
            case TrophyVO trophy: setTrophy(trophy.template); break;
            case EssenceEntity essence: draw(essence); break;
            case GuildQuestProgress row: show(ThingIcons.guildChest(row.chestId)); break;
            case Stone stone: draw(stone); break;
            // Has to stay last, as it tries things of whatever type, and the cases above draw
            // theirs in a special way.
            case var _ when Reward.of(thing) is { } reward: draw(reward.kind, reward.param, reward.count); break;
        }
    }

    void draw(UserItem item)
    {
        if (item.type == USER_ITEM_TYPE.TROPHY) setTrophy(DBC.trophies.GetValueOrDefault(item.param));
        else if (item.type == USER_ITEM_TYPE.EMOJI_PACK) setEmojiPackage(item.param);
        else show(ThingIcons.of(item), amount(item.count, item.percent, item.hint));
    }

    void draw(ChestItem item)
    {
        soldObj.active = item.isSold;
        if (item.stone != null)
        {
            // setStone writes no count, so the single stone gets its number here.
            countLabel.text = amount(1);
            setStone(item.stone);
        }
        else if (item.rune != null) setRune(item.rune);
        else if (item.relic != null) setRelic(item.relic);
        else if (item.missingRune) show(Config.sprite.getQualityRune(RUNE_QUALITY.RQ_GENERAL));
        else if (item.missingRelic) show(Config.sprite.getQualityTagRelic(RUNE_QUALITY.RQ_GENERAL));
        else if (Reward.of(item) is { } reward) draw(reward.kind, reward.param, reward.count);
    }

    void draw(EssenceEntity essence)
    {
        // With a goal the label shows progress, and 3 of 10 would turn red below; a max of 0 means
        // no goal, and the plain amount is shown.
        show(ThingIcons.essence(essence.id), essence.max > 0 ? strutil.progress(essence.count, essence.max) : amount(essence.count));
        if (essence.max > 0 && essence.count < essence.max) countLabel.color = Config.color.red;
    }

    /// <summary>One whose quality is still open shows the runes that it is for.</summary>
    void draw(Stone stone)
    {
        if (stone.quality == stone.quality2 || stone.quality >= RUNE_QUALITY.RQ_EPIC) setStone(stone);
        else show(ThingIcons.runeSet(stone.runeType));
        // Written last, because show without a count empties the label.
        countLabel.text = amount(stone.count);
    }

    void drawScenario(ScenarioReward row)
    {
        if (row.type != SCENARIO_FIRST_DROP.SFD_RAINBOWMON)
        {
            draw(row.type, row.param, row.count);
            return;
        }
        // The reward row does not name the school: battleId leads to the floor, the floor to its
        // chapter, and the chapter's lootRainbowmon to the monster whose school is used.
        int chapter = DBC.scenarioFloors[row.battleId].chapterId;
        setRainbowmon(2, row.count, DBC.monsters[DBC.scenarios[chapter].lootRainbowmon].school);
    }
}
