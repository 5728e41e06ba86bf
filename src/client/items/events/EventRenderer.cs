/*
 * Fills one event banner from an EventEntity, whose type decides which runtime state and template
 * row are read. refresh hides the title groups, then the chosen method calls show to turn one back
 * on and sets the time, the progress and the end and hint marks through the shared helpers. Apart
 * from the festival, a branch returns early when its state or row is missing; the title groups
 * then stay hidden and the other parts keep what they had.
 */
using runtime.evenz;

/// <summary>An event with its banner: what it is called, how long it lasts, and how far the player is.</summary>
public sealed class EventRenderer : ListItem
{
    [Part] Image currencyIcon, bannerImage;
    [Part] Node[] titleGroups;
    [Part] Text[] nameLabels, subTitleLabels;
    [Part] Text timeLabel, progressLabel;
    [Part] Node progressObj, hintObj, endObj;
    [Part] Progresser progressBar;

    EventEntity _data = null!;

    static dbc.UIText texts => DBC.text;

    public override void refresh()
    {
        if (data is not EventEntity entity) return;
        _data = entity;
        // show merely switches a group on, so an item reused for another event would otherwise
        // keep its former title beside the new one.
        foreach (var group in titleGroups) group.active = false;
        switch (entity.type)
        {
            case EVENT_ENTITY_TYPE.LOOPEVENT: showLoopevent(); break;
            case EVENT_ENTITY_TYPE.FESTIVAL: showFestival(); break;
            case EVENT_ENTITY_TYPE.FLASHEVENT: showFlashEvent(); break;
            case EVENT_ENTITY_TYPE.LOOPEVENT_EXPIRED: showLoopeventExpired(); break;
            case EVENT_ENTITY_TYPE.FLASHPREVIEW: showFlashPreview(); break;
        }
    }

    void show(int title, string name, string subtitle, string banner, Sprite? currency)
    {
        // Keeps an index from the template rows inside the groups: with 3 groups, a title of 5
        // uses group 2. There must be at least one group, since Clamp throws when the maximum is
        // below the minimum. The same index serves nameLabels and subTitleLabels, so the three
        // arrays must run in parallel.
        title = Math.Clamp(title, 0, titleGroups.Length - 1);
        titleGroups[title].active = true;
        (nameLabels[title].text, subTitleLabels[title].text) = (name, subtitle);
        bannerImage.sprite = Atlas.banner?.get(banner);
        currencyIcon.node.active = currency != null;
        currencyIcon.sprite = currency;
    }

    /// <param name="most">0 hides it.</param>
    void showProgress(int value, int most)
    {
        progressObj.active = most > 0;
        // Leaves before the division below can meet a maximum of zero.
        if (most <= 0) return;
        // The cast keeps the fraction: 30 of 120 gives 0.25, while 150 of 120 is held at 1.
        progressBar.set(Math.Clamp(value / (float)most, 0, 1));
        progressLabel.text = strutil.progress(value, most);
    }

    void showEnd(bool isOver, bool hint) => (endObj.active, hintObj.active) = (isOver, hint);

    static string left(string what, Countdown time) => time.expired ? texts.event_ended : $"{what} {timeutil.D_H_M(time.remainSecond)}";

    /// <summary>First until the end, then until the rewards are gone.</summary>
    static string left(Countdown end, Countdown rewards) => end.expired ? left(texts.reward_time, rewards) : left(texts.remain_time, end);

    void showLoopevent()
    {
        var state = Runtime.loopevent;
        if (!DBC.loopevents.TryGetValue(state.type, out var row)) return;
        show(0, row.name, row.describe(state.themeSchool), row.banner, Config.sprite.iconEvtpts);
        timeLabel.text = left(texts.remain_time, state.duration);
        showProgress(state.activepointToday, row.dailyMaxPoint);
        showEnd(false, state.hasPointReward() || state.hasQuestReward());
    }

    void showLoopeventExpired()
    {
        if (Runtime.loopevent_expired is not { } state || !DBC.loopevents.TryGetValue(state.type, out var row)) return;
        show(0, row.name, row.describe(state.themeSchool), row.banner, null);
        timeLabel.text = left(texts.reward_time, state.duration);
        showProgress(0, 0);
        showEnd(true, false);
    }

    void showFlashEvent()
    {
        if (Runtime.flashevent.getEvent(_data.id) is not { } flash) return;
        var row = flash.template;
        show(row.titleIndex, row.name, row.subtitle, row.banner, Atlas.symbol?.get(row.pointIcon));
        timeLabel.text = left(flash.endTime, flash.rewardTime);
        showProgress(flash.accumulatePoint, flash.maxPoint);
        // The two marks are independent: once endTime has expired the item shows as ended, yet the
        // hint stays while a reward is waiting.
        showEnd(flash.endTime.expired, flash.hasProgressReward() || flash.hasQuestReward() || flash.hasBountyReward() || flash.hasShopReward());
    }

    void showFlashPreview()
    {
        if (Runtime.flashevent.previewDict.GetValueOrDefault(_data.id) is not { } preview) return;
        // The preview takes the last title group, however many the layout has.
        show(titleGroups.Length - 1, preview.template.name, preview.template.subtitle, "banner_preview", null);
        timeLabel.text = strutil.param(texts.coming_soon, timeutil.D_H_M(preview.startTime.remainSecond));
        showProgress(0, 0);
        showEnd(false, false);
    }

    void showFestival()
    {
        var row = DBC.festivals[_data.id];
        show(row.titleIndex, row.name, "", row.banner, null);
        showProgress(0, 0);
        var festival = Runtime.festival?.getFestival(_data.id);
        // Without a runtime festival the template row still supplies title and banner, and the
        // event reads as ended.
        timeLabel.text = festival == null ? texts.event_ended : left(festival.endTime, festival.rewardTime);
        // The comparisons with false and true settle the null case: a missing festival counts as
        // over and gives no hint.
        showEnd(festival?.endTime.expired != false, festival?.hasReward() == true);
    }
}
