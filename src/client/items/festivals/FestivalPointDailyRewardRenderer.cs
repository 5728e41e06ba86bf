/*
 * Shows the reward for the points of one day and lets the player collect it. refresh picks one of
 * three states from isCollected and isComplete, and collect only dispatches an event with the
 * reward's id. The row keeps no state of its own, so a new state appears with the next refresh.
 */
using commdef;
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
        countLabel.text = strutil.times(reward.template.reward.count);
        titleLabel.text = strutil.param(DBC.text.collect_n_count, reward.template.requirePoint);
        // Exactly one of the three is visible. Being collected wins whatever isComplete says;
        // otherwise isComplete chooses between the ongoing text and the button.
        completeObj.active = reward.isCollected;
        ongoingObj.node.active = reward is { isCollected: false, isComplete: false };
        getBtn.node.active = reward is { isCollected: false, isComplete: true };
        if (picture(reward.template.reward.type, reward.template.reward.param) is { } icon) iconImage.sprite = icon;
    }

    /// <summary>Larger ones than the signs of money, where there are some.</summary>
    static Sprite? picture(FESTIVAL_REWARD_TYPE kind, int param) => kind switch
    {
        FESTIVAL_REWARD_TYPE.FRT_GOLD => Config.sprite.iconGoldFew,
        FESTIVAL_REWARD_TYPE.FRT_DIAMOND => Config.sprite.iconDiamondFew,
        FESTIVAL_REWARD_TYPE.FRT_ENERGY => Config.sprite.iconEnergyFew,
        FESTIVAL_REWARD_TYPE.FRT_DEVILMON => Config.sprite.iconDevilmonItem,
        FESTIVAL_REWARD_TYPE.FRT_DEVILMON_4 => Config.sprite.iconDevilmonLesserItem,
        _ => ThingIcons.of(kind, param),
    };
}
