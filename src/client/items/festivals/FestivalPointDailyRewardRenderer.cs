using runtime.festival;

/// <summary>What enough points of one day bring.</summary>
public abstract class FestivalPointDailyRewardRenderer : ListItem
{
    [Part] Text titleLabel, countLabel;
    [Part] Image iconImage;
    [Part] Button getBtn;
    [Part] Node completeObj;
    [Part] Text ongoingObj;

    protected override void onAwake() => getBtn.onClick = collect;

    void collect()
    {
        if (data is FestivalDailyRewardVO reward) sys.dispatch(FestivalEvent.GET_DAILY_REWARD, reward.id);
    }

    public override void refresh()
    {
        if (data is not FestivalDailyRewardVO reward) return;
        countLabel.text = ItemCell.amount(reward.template.reward.count);
        titleLabel.text = strutil.param(DBC.text.collect_n_count, reward.template.requirePoint);
        completeObj.active = reward.isCollected;
        ongoingObj.node.active = reward is { isCollected: false, isComplete: false };
        getBtn.node.active = reward is { isCollected: false, isComplete: true };
        if (ThingIcons.of(reward.template.reward.type, reward.template.reward.param) is { } icon) iconImage.sprite = icon;
    }
}
