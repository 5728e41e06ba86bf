/*
 * Draws five kinds of quest data in one common shape and sends the matching claim event. refresh
 * picks the case by the type of data, turns it into a name, a description, rewards and a Status,
 * and hands these to draw, which alone sets the labels and groups. collect switches over the same
 * types again when getBtn is clicked, so a new kind needs a case in both, or its button would do
 * nothing.
 */
using commdef;
using runtime.aiarena;
using runtime.flashevent;
using runtime.loopevent;
using runtime.payment;
using runtime.quest;
using runtime.user;

/// <summary>A quest of any kind: of the week, of an event, of the AI arena, or a gift for payments.</summary>
public sealed class QuestRenderer : ListItem
{
    /// <summary>How a kind of quest stands.</summary>
    /// <param name="isOver">Nothing can be done about it any more.</param>
    readonly record struct Status(int value, int goal, bool isOver, bool canClaim, bool isLocked = false, bool isLate = false);

    const float overAlpha = 0.8f;

    [Part] Box completeGroup, ongoingGroup;
    [Part] Text nameLabel, descLabel, progressLabel;
    [Part] Box outdateLabel, completeLabel, lockLabel;
    [Part] DataListVirtual rewardList;
    [Part] Button getBtn;

    protected override void onAwake()
    {
        getBtn.onClick = collect;
        rewardList.onClick = explain;
    }

    public override void refresh()
    {
        // Assigned for every kind of data, so the highlight goes out when this item is given
        // something other than the current arena reward.
        button?.highlighted = data is AiarenaRewardVO reward && reward.number == Runtime.aiarena.rewardData.number;
        switch (data)
        {
            case EventQuestVO quest:
                draw(quest.template.name, describe(quest), [quest.template.reward], new(quest.curValue, quest.maxValue, quest.getted, quest.completed));
                break;
            case PaymentGiftVO gift:
                // A gift that ran out unclaimed is over and late but not locked; one that was
                // claimed is over and not late, even if its time has passed. Locked means not
                // active yet, hence the test against outdate.
                draw(strutil.param(DBC.text.day_n, gift.day), strutil.param(DBC.text.daily_payment_desc, gift.maxValue), gift.template.items,
                    new(gift.curValue, gift.maxValue, gift.getted || gift.outdate, gift.completed, !gift.active && !gift.outdate, gift.outdate && !gift.getted));
                break;
            case WeeklyQuestVO quest:
                // Without weekly data the comparison with null is false, so the quest shows as
                // locked and can't be claimed.
                bool isReached = Runtime.quest.weekly?.day >= quest.day;
                draw(quest.template.condition.name, quest.description, [quest.template.reward],
                    new(quest.curValue, quest.maxValue, quest.getted, isReached && quest.completed, !isReached));
                break;
            case AiarenaRewardVO prize:
                draw(prize.name, prize.description, [prize.template], new(prize.curValue, prize.maxValue, prize.isClaimed, prize.completed));
                break;
            case FlashQuestVO quest:
                // Over when the event is gone, when its reward time has expired, or when the
                // player already holds maxPoint, since further points would bring nothing. The
                // pattern has to match before flash may be read.
                bool isOver = Runtime.flashevent?.getEvent(quest.template.eventId) is not { rewardTime.expired: false } flash || flash.accumulatePoint >= flash.maxPoint;
                // The template holds a bare number of points, so it is wrapped as a currency of
                // this event for the reward list to draw.
                var points = new UserCurrency { type = CURRENCY_TYPE.FLASHPOINT, id = quest.template.eventId, count = quest.template.rewardPoint };
                draw(quest.template.name, quest.template.condition.description, [points], new(quest.curValue, quest.maxValue, isOver, quest.canClaim));
                break;
        }
    }

    void draw(string name, string description, object[] rewards, Status status)
    {
        nameLabel.text = name;
        descLabel.text = description;
        progressLabel.text = strutil.progress(status.value, status.goal);
        rewardList.fill(rewards);
        (completeGroup.active, ongoingGroup.active) = (status.isOver, !status.isOver);
        (rewardList.node.get<Fader>() ?? rewardList.node.add<Fader>()).alpha = status.isOver ? overAlpha : 1;
        outdateLabel.active = status.isLate;
        completeLabel.active = !status.isLate;
        lockLabel.active = status.isLocked;
        getBtn.node.active = status.canClaim;
        // The progress gives way to the button once the quest can be claimed, and is hidden as
        // well while it is locked.
        progressLabel.node.active = !status.canClaim && !status.isLocked;
    }

    /// <summary>Some quests name a quality or a star, all others the school of the event.</summary>
    static string describe(EventQuestVO quest)
    {
        int param = quest.template.conditionParam;
        string subject = quest.template.conditionType switch
        {
            LOOPEVENT_QUEST_CONDITION.LAC_RUNE_QUALITY_X_LOOT => DBC.getDefname(DEFNAMES.RUNE_QUALITY, param),
            LOOPEVENT_QUEST_CONDITION.LAC_RUNE_STAR_X_LOOT or LOOPEVENT_QUEST_CONDITION.LAC_MONSTER_STAR_X_SUMMON => $"{param}",
            _ => strutil.param(DBC.text.n_school, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, quest.themeSchool)),
        };
        // The text of the condition takes the grouped goal first and the subject second; swapping
        // them would put the numbers in the wrong places.
        return strutil.param(DBC.getDefname(DEFNAMES.LOOPEVENT_QUEST_CONDITION_NAME, quest.template.conditionType), strutil.grouped(quest.maxValue), subject);
    }

    void collect()
    {
        switch (data)
        {
            case EventQuestVO quest: sys.dispatch(LoopeventEvent.GET_QUEST_REWARD, quest.id); break;
            case PaymentGiftVO: sys.dispatch(PaymentEvent.GET_POINT_REWARD); break;
            case WeeklyQuestVO quest: sys.dispatch(WeeklyQuestEvent.GET_REWARD, quest.id); break;
            case AiarenaRewardVO: sys.dispatch(AiarenaEvent.GET_REWARD); break;
            case FlashQuestVO quest: sys.dispatch(FlasheventEvent.GET_QUEST_REWARD, quest.id); break;
        }
    }

    void explain(int index) => View.open(WINDOW_ID.ITEMHELP, rewardList.datas![index]);
}
