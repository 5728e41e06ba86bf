/*
 * Shows one day of a festival's progress rewards. refresh derives the button, its label and the
 * marks from the reward in data; a tap on the cell explains the item, and a tap on the button asks
 * for it by event.
 */
using runtime.festival;

/// <summary>A day of a festival with its reward. It can be taken only while it is the current one.</summary>
public abstract class FestivalPointProgressRewardRenderer : ListItem
{
    [Part] Text titleLabel;
    [Part] ItemCell itemCell;
    [Part] Button getBtn;
    [Part] Node completeObj, currentObj;
    [Part] Image highlightObj;

    protected override void onAwake()
    {
        getBtn.onClick = collect;
        itemCell.button!.onClick = explain;
    }

    void collect()
    {
        // The event names the festival and not the day, which fits a button that is enabled for
        // the current day only.
        if (data is FestivalProgressRewardVO reward) sys.dispatch(FestivalEvent.GET_PROGRESS_REWARD, reward.template.festivalId);
    }

    void explain()
    {
        if (data is FestivalProgressRewardVO reward) View.open(WINDOW_ID.ITEMHELP, reward.template.reward);
    }

    public override void refresh()
    {
        if (data is not FestivalProgressRewardVO reward) return;
        titleLabel.text = strutil.param(DBC.text.day_n, reward.template.day);
        itemCell.data = reward.template.reward;
        itemCell.refresh();
        (highlightObj.node.active, currentObj.active) = (reward.template.isSpotlight, reward.isCurrent);
        (getBtn.node.active, completeObj.active) = (!reward.isCollected, reward.isCollected);
        // A day that is complete but not current still reads "collect", yet its button stays
        // disabled.
        getBtn.disabled = !(reward.isCurrent && reward.isComplete);
        getBtn.label = reward.isComplete ? DBC.text.collect : strutil.param(DBC.text.quest_progress_reward, reward.template.requirePoint);
    }
}
