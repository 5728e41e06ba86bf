/*
 * Shows one bounty slot of a flash event and handles claiming its reward or exchanging the bounty.
 * refresh draws the whole slot, while updateCountdown repeats as long as the item is enabled and
 * touches just the countdown label. An exchange passes several gates in order: enough gold, enough
 * diamonds, the purchase window unless silentPopup is set, and a confirmation if progress would be
 * lost. Then doRefresh dispatches REFRESH_BOUNTY.
 */
using commdef;
using runtime.common;
using runtime.flashevent;
using runtime.user;

/// <summary>A bounty in its slot: done, it pays, and whoever does not like it takes another one for a price.</summary>
public sealed class FlashBountyRenderer : ListItem
{
    const double newSeconds = 1;

    [Part] Text nameLabel, descLabel, progressLabel, countdownLabel, refreshLabel;
    [Part] Image iconImage, goodBg, normalBg, refreshIcon, newObj;
    [Part] Node endObj, ongoingObj, progressObj;
    [Part] Progresser progressBar;
    [Part] DataListVirtual rewardList;
    [Part] Button rewardBtn, refreshBtn;

    FlashBountyVO? bounty => data as FlashBountyVO;
    /// <summary>
    /// Null without a bounty, and when getEvent finds no event. The negated patterns on rewardTime
    /// below count that null as over.
    /// </summary>
    FlashEventVO? flash => bounty == null ? null : Runtime.flashevent.getEvent(bounty.eventId);

    protected override void onAwake()
    {
        rewardBtn.onClick = onRewardClick;
        refreshBtn.onClick = onRefreshClick;
        rewardList.onClick = index => View.open(WINDOW_ID.ITEMHELP, rewardList.datas![index]);
    }

    protected override void onEnable()
    {
        every(0, 1, updateCountdown);
        later(newSeconds, removeNewMark);
    }

    protected override void onDisable()
    {
        // Ends both timers started in onEnable, so that neither goes on while the item is
        // disabled.
        cancel(updateCountdown);
        cancel(removeNewMark);
    }

    public override void refresh()
    {
        if (bounty == null) return;
        updateCountdown();
        // Over means no quest, a collected reward, or an event that is missing or past its reward
        // time. Getting past this check is what makes the null-forgiving uses of quest and flash
        // below valid.
        bool isOver = bounty is { quest: null } or { questId: 0 } or { collected: true } || flash is not { rewardTime.expired: false };
        (ongoingObj.active, endObj.active) = (!isOver, isOver);
        if (isOver)
        {
            newObj.node.active = false;
            return;
        }
        var quest = bounty.quest!;
        (nameLabel.text, descLabel.text) = (quest.name, strutil.format(quest.condition.description));
        bool isGood = quest.difficulty == DIFFICULTY.DIFF_HELL;
        (goodBg.node.active, normalBg.node.active) = (isGood, !isGood);
        iconImage.sprite = Atlas.challenge?.get($"mission_{quest.category}");
        // Shows what the player would really gain: at 980 of 1000 points, a quest worth 50 is
        // listed with 20. At the maximum the result is 0 and no point entry is added to the
        // rewards.
        int points = Math.Min(flash!.maxPoint - flash.accumulatePoint, quest.rewardPoint);
        List<object> rewards = [quest.reward];
        if (points > 0) rewards.Insert(0, new UserCurrency { type = CURRENCY_TYPE.FLASHPOINT, id = bounty.eventId, count = points });
        rewardList.fill(rewards);
        progressBar.set(Math.Min(1, bounty.progress));
        progressLabel.text = strutil.progress(bounty.curValue, bounty.maxValue);
        newObj.node.active = bounty.isNew;
        // onEnable starts this timer once; a new bounty that arrives while the item is already
        // enabled needs a timer of its own.
        if (bounty.isNew) later(newSeconds, removeNewMark);
        // A gold price below 1 means that the exchange is paid in diamonds.
        bool isForDiamonds = bounty.refreshGold < 1;
        (refreshIcon.sprite, refreshLabel.text) = isForDiamonds ? (Config.sprite.iconDiamond, $"{bounty.refreshDiamond}")
            : (Config.sprite.iconGold, strutil.grouped(bounty.refreshGold));
        (rewardBtn.node.active, progressObj.active) = (bounty.completed, !bounty.completed);
        refreshBtn.node.active = flash.endTime is { expired: false } && !bounty.completed;
    }

    void updateCountdown()
    {
        if (bounty == null) return;
        // Since && binds tighter than ||, a collected bounty reads as ended here only when the
        // event's endTime has expired as well. Until then the label counts down to nextTime,
        // although refresh already shows the slot as over.
        bool isOver = bounty.questId == 0 || flash is not { rewardTime.expired: false } || bounty.collected && flash.endTime.expired;
        countdownLabel.text = isOver ? DBC.text.event_ended : bounty.nextTime.remainSecond < 1 ? DBC.text.in_coming : timeutil.D_H_M(bounty.nextTime.remainSecond);
    }

    void removeNewMark()
    {
        // More than one timer may end here; those that come after the flag was cleared do nothing,
        // so RECHECK_HINT is not sent again for the same mark.
        if (bounty is not { isNew: true }) return;
        bounty.isNew = false;
        sys.dispatch(FlasheventEvent.RECHECK_HINT);
    }

    void onRewardClick()
    {
        if (bounty != null) sys.dispatch(FlasheventEvent.GET_BOUNTY_REWARD, bounty.eventId, bounty.slot);
    }

    void onRefreshClick()
    {
        if (bounty == null) return;
        var (gold, diamond) = (bounty.refreshGold, bounty.refreshDiamond);
        // Both prices are checked before any window opens, so the player is not asked to confirm
        // something he cannot pay.
        if (Runtime.user.gold < gold) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else if (Runtime.user.diamond < diamond) sys.dispatch(UserEvent.INSUFFICIENT_DIAMOND);
        else if (Setting.user.silentPopup) checkRefreshProgress(bounty);
        else View.open(WINDOW_ID.BUY, new BuyData
        {
            gold = gold, diamond = gold >= 1 ? 0 : diamond,
            content = strutil.param(DBC.text.refresh_bounty_alert, strutil.grouped(gold >= 1 ? gold : diamond)), onYes = Handler.make(checkRefreshProgress, bounty)
        });
    }

    /// <summary>Nobody loses half a bounty by mistake.</summary>
    static void checkRefreshProgress(FlashBountyVO bounty)
    {
        if (bounty.curValue < 1) doRefresh(bounty);
        else View.confirm(strutil.param(DBC.text.refresh_bounty_progress_x_y, bounty.curValue, bounty.maxValue), Handler.make(doRefresh, bounty));
    }

    /// <summary>Battles behind the screen may have completed it while the player was asked. Then its reward waits.</summary>
    static void doRefresh(FlashBountyVO bounty)
    {
        if (!bounty.completed) sys.dispatch(FlasheventEvent.REFRESH_BOUNTY, bounty.eventId, bounty.slot);
    }
}
