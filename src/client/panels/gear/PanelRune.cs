/*
 * Draws a rune with its attributes and set, and turns button presses into rune events or windows.
 * Both showRune and showShopRune end in refresh, which prefers the rune of a shop entry, stores it
 * in gear, draws it and then decides on the buttons from ownership, fromLocation and the target
 * monster. The handlers read the rune back through data, so they act on what refresh stored last.
 */
using runtime.chat;
using runtime.rune;
using runtime.shop;
using static RUNE_LOCATION;

/// <summary>A rune in full.</summary>
public sealed class PanelRune : GearPanel
{
    [Part] RuneSymbol symbol;
    [Part] Image starBar, typeIcon;
    [Part] Text levelLabel, slotLabel, mainPropertyLabel, prefixLabel, setLabel, descLabel;
    [Part] DataListVirtual subAttrList;
    [Part] internal Button powerupBtn;

    public Rune? data => (Rune?)gear;

    protected override void onAwake()
    {
        base.onAwake();
        powerupBtn.onClick = powerup;
    }

    public void showRune(Rune rune) => show(rune);

    public void showShopRune(EventshopDetail entry)
    {
        (shopData, gear) = (entry, entry.rune);
        refresh();
    }

    public override void refresh()
    {
        if ((shopData?.rune ?? data) is not { } rune) return;
        gear = rune;
        // Runes with an id of 0 or less do not count for the newbie flags.
        if (rune.id > 0) Runtime.newbie.runeBoardDisplayed = Runtime.newbie.runeBoardDisplaying = true;
        // Runs before the cantOperate return, so that a rune that is only looked at has no
        // buttons.
        hideButtons();
        if (rune.isNew) sys.dispatch(RuneEvent.REMOVE_NEW, rune);
        draw(rune);
        showState(rune);
        if (cantOperate) return;
        bool isOwned = Runtime.rune.all.get(rune.id) != null, free = rune.equipMonster == 0;
        showButtons(rune, isOwned, fromLocation == MANAGE_GRID || _targetMonster != null);
        // The player must own the rune to strengthen it. In LOOT it must also be worn by no
        // monster, and in LOOPEVENT the button stays off; elsewhere owning it is enough.
        powerupBtn.node.active = isOwned && (fromLocation == LOOT ? free : fromLocation != LOOPEVENT);
        // Comes after showButtons so that its result for these two buttons does not stand for
        // loot.
        if (fromLocation == LOOT) markBtn.node.active = shareBtn.node.active = false;
    }

    /// <summary>
    /// The power-up button belongs to this class, so it has to be switched off here besides those
    /// of the base.
    /// </summary>
    protected override void hideButtons()
    {
        base.hideButtons();
        powerupBtn.node.active = false;
    }

    void draw(Rune rune)
    {
        symbol.setRune(rune);
        (slotLabel.text, levelLabel.text) = (strutil.SLOT_NUMBERS[(int)rune.slot], RuneCell.levelOf(rune));
        typeIcon.sprite = Atlas.rune?.get(rune.setIcon);
        (mainPropertyLabel.text, prefixLabel.text) = (write(rune.mainAttr), rune.prefixAttr == null ? "" : write(rune.prefixAttr));
        starBar.sprite = Config.sprite.stars[rune.star];
        (qualityLabel.text, qualityLabel.color) = (DBC.getDefname(DEFNAMES.RUNE_QUALITY, rune.quality), Config.color.runeLights[(int)rune.quality]);
        subAttrList.fill(rune.subAttrs);
        (setLabel.text, descLabel.text) = (rune.template.fullName, rune.setDesc);
    }

    /// <summary>
    /// The percent flag of the attribute decides how percentize writes the number; the plus sign is
    /// added here.
    /// </summary>
    static string write(RuneAttr attr) => $"{attr.name} +{strutil.percentize(attr.value, attr.isPercentType, false)}";

    /// <summary>Whether what stones have added stands apart.</summary>
    public override void changeSubAttrDisplay()
    {
        // The list keeps the same attributes in both displays, so a refresh of its rows is enough
        // and no new fill is needed. The setting is saved and applies to later runes too.
        Setting.device.divideRuneAttr = !Setting.device.divideRuneAttr;
        Setting.device.save();
        subAttrList.refresh();
    }

    void powerup() => View.open(WINDOW_ID.REINFORCE, data);
    protected override void replace() => View.open(WINDOW_ID.RUNEEQUIP, data);
    protected override void unequip() => sys.dispatch(RuneEvent.UNEQUIP, data);
    protected override void sell() => sys.dispatch(RuneEvent.SELL, data);
    protected override void tryOn() => sys.dispatch(RuneEvent.EQUIP_TMP, data);

    protected override void equip()
    {
        // Without a target monster there is no id to send, and the press does nothing.
        if (_targetMonster != null) sys.dispatch(RuneEvent.EQUIP, data, _targetMonster.id);
    }

    protected override void tryOff()
    {
        // While the guide forbids unequipping, its board shakes and no event goes out.
        if (Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_RUNE_SELL_DESTROY_UNEQUIP)) GuideManager.guideBoard?.shake();
        else sys.dispatch(RuneEvent.UNEQUIP_TMP, data);
    }

    protected override void share()
    {
        if (data != null) View.open(WINDOW_ID.SHARE, ChatShareData.of(data));
    }
}
