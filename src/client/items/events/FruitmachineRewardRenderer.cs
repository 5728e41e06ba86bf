/*
 * Shows one row of the fruit machine's prize table: the symbol repeated, and what that many of it
 * bring.
 */
using commdef;
using dbc;

/// <summary>What so many equal symbols bring.</summary>
public sealed class FruitmachineRewardRenderer : ListItem
{
    [Part] Image[] icons;
    [Part] Node[] items;
    [Part] Text rewardLabel;

    public override void refresh()
    {
        if (data is not FruitmachineTemplate row) return;
        for (int i = 0; i < items.Length; i++)
        {
            // A count of 2 shows the first two items and hides the rest. icons is read with the
            // same index, so it must be at least as long as items.
            items[i].active = i < row.count;
            if (FruitSlot.spriteOf(row.symbol) is { } icon) icons[i].sprite = icon;
        }
        if (row.reward.type != LOOPEVENT_PLAY_REWARD.LEPR_NONE) rewardLabel.text = row.reward.count.ToString();
        else if (row.multiplier >= 1) rewardLabel.text = strutil.param(DBC.text.fruitmachine_bomb_label, row.multiplier);
        else if (row.bonusTime >= 1) rewardLabel.text = strutil.param(DBC.text.fruitmachine_3bomb_label, row.bonusTime);
    }
}
