/*
 * Shows one field of the prize wheel, either an upgrade field or a prize whose colour and reward
 * follow the slot's level. refresh stores what it found in isUpgrade and curReward, and explain
 * reads both to open the matching help.
 */
using dbc;
using runtime.common;
using runtime.loopevent;

/// <summary>A field of the wheel. Its colour tells how far its prize has grown.</summary>
public sealed class WheelSlot : ListItem
{
    public Color level1Color = Color.white, level2Color = Color.white, level3Color = Color.white;

    [Part] Image itemIcon, bgImage;
    [Part] Text countLabel;
    [Part] Node highlightObj, currentObj;

    LoopeventPlayReward? curReward;
    bool isUpgrade;

    protected override void onAwake() => button?.onClick = explain;

    public override void refresh()
    {
        if (data is not PrizewheelSlot slot) return;
        isUpgrade = slot.template.isUpgrade;
        if (isUpgrade)
        {
            bgImage.color = level1Color;
            itemIcon.sprite = Config.sprite.iconEventMinerUpgrade;
            countLabel.text = "";
            return;
        }
        // Any level outside 1 to 3 gives no prize, and refresh then returns without touching the
        // field.
        var (color, prize) = slot.level switch
        {
            1 => (level1Color, slot.template.reward1),
            2 => (level2Color, slot.template.reward2),
            3 => (level3Color, slot.template.reward3),
            _ => (default, null)
        };
        if (prize == null) return;
        bgImage.color = color;
        curReward = prize;
        countLabel.text = PlayPrizes.count(prize);
        // Count and curReward are already set by now, so a prize without an icon can still be
        // explained.
        if (PlayPrizes.icon(prize) is not { } icon) return;
        itemIcon.sprite = icon;
        itemIcon.enabled = true;
    }

    public void setHighlight(bool value) => highlightObj.active = value;
    protected override void updateSelect(bool value) => currentObj.active = value;

    /// <summary>
    /// isUpgrade must be asked first, because curReward may still hold the prize of an earlier
    /// refresh.
    /// </summary>
    void explain() => View.open(WINDOW_ID.ITEMHELP, isUpgrade ? new HelpItem(HELP_ITEM.EVENT_PW_UPGRADE, commdef.RUNE_QUALITY.RQ_GENERAL) : curReward);
}
