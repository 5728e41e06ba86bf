/*
 * Shows a festival quest with its progress, rewards and the time at which it may be collected.
 * refresh draws the fixed parts and then calls updateCountdown, which also runs as a tick while
 * the row is enabled. Completion decides whether the button is seen, and openTime whether it can
 * be pressed.
 */
using runtime.festival;

/// <summary>Something to do at a festival. Some rewards have to wait for their hour.</summary>
public abstract class FestivalQuestRenderer : ListItem
{
    [Part] Image iconImage, endObj;
    [Part] Text titleLabel, descriptionLabel, conditionLabel, progressLabel, countdownLabel;
    [Part] Node countdownObj;
    [Part] DataListVirtual rewardList;
    [Part] Button collectBtn;

    /// <summary>
    /// Read from data at each use, so ticks and taps follow whichever quest the row holds now.
    /// </summary>
    FestivalQuestVO? quest => data as FestivalQuestVO;

    protected override void onAwake()
    {
        collectBtn.onClick = collect;
        // The text is read at the tap, so the prompt repeats the countdown as it stands then.
        collectBtn.onDisableClick = () => View.prompt(strutil.param(DBC.text.next_open_time, countdownLabel.text));
        rewardList.onClick = explain;
    }

    protected override void onEnable() => every(0, 1, updateCountdown);
    protected override void onDisable() => cancel(updateCountdown);

    void collect()
    {
        // The time is checked here again, for the button's state is only as fresh as the last
        // tick.
        if (quest is { openTime.expired: true }) sys.dispatch(FestivalEvent.GET_QUEST_REWARD, quest.id);
    }

    void explain(int index) => View.open(WINDOW_ID.ITEMHELP, quest?.template.rewards.ElementAtOrDefault(index));

    public override void refresh()
    {
        if (quest == null) return;
        var row = quest.template;
        iconImage.sprite = Atlas.getSprite(row.iconUrl);
        titleLabel.text = row.name;
        descriptionLabel.text = strutil.format(row.description);
        conditionLabel.text = quest.condition;
        // Progress is capped: a value of 12 against a count of 10 is shown as 10.
        progressLabel.text = strutil.progress(Math.Min(quest.curValue, row.conditionCount), row.conditionCount);
        rewardList.fill(row.rewards);
        // An open quest shows its progress, a complete one the button, and a collected one the end
        // mark.
        progressLabel.node.active = !quest.isComplete;
        endObj.node.active = quest is { isComplete: true, isCollected: true };
        collectBtn.node.active = quest is { isComplete: true, isCollected: false };
        updateCountdown();
    }

    void updateCountdown()
    {
        if (quest == null) return;
        (countdownObj.active, collectBtn.disabled) = (!quest.openTime.expired, !quest.openTime.expired);
        // It goes on: the row may show another quest soon.
        if (!quest.openTime.expired) countdownLabel.text = timeutil.D_H_M(quest.openTime.remainSecond);
    }
}
