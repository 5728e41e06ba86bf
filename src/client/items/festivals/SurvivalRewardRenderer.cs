/*
 * Shows one step in a row of survival rewards and handles its tap. refresh draws the state from
 * the reward in data, and onTap reads the same flags to explain the item, claim it or point to an
 * earlier one.
 */
using System.Globalization;
using runtime.common;
using runtime.festival;

/// <summary>What so many waves bring. These rewards are taken in their order.</summary>
public sealed class SurvivalRewardRenderer : ListItem
{
    [Part] Node prevArrow, completeBg, completeLight;
    [Part] Text progressLabel;
    [Part] ItemCell itemCell;

    protected override void onAwake() => itemCell.button!.onClick = button!.onClick = onTap;

    public override void refresh()
    {
        if (data is not SurvivalRewardVO reward) return;
        // The arrow links to the step before, so number 1 has none.
        prevArrow.active = reward.number > 1;
        itemCell.data = reward.template.reward;
        itemCell.refresh();
        itemCell.enableShine(!reward.isCur);
        progressLabel.text = reward.maxValue.ToString(CultureInfo.InvariantCulture);
        (button!.inactive, button.highlighted) = (reward.isClaimed, reward.isCur);
        // The background marks what is completed and unclaimed; the light further asks that it be
        // the current one.
        completeBg.active = reward is { completed: true, isClaimed: false };
        completeLight.active = reward is { isCur: true, completed: true };
    }

    void onTap()
    {
        if (data is not SurvivalRewardVO reward) return;
        // If rewards 2 and 3 are completed and 2 is current, a tap on 2 claims it and a tap on 3
        // asks to collect the earlier one first.
        if (!reward.completed || reward.isClaimed) View.open(WINDOW_ID.ITEMHELP, reward.template.reward);
        else if (reward.isCur) sys.dispatch(FestivalEvent.GET_SURVIVAL_REWARD, reward.template.battleId);
        else View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.collect_prev_first });
    }
}
