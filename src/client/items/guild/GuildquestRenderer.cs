/*
 * Shows one guild quest with its group, progress, rewards and state. An unfinished quest shows as
 * ongoing, a claimable one offers the collect button, and an ended one shows as complete with its
 * rewards faded. The refresh sets all of these from the quest and lets showRewards build the
 * reward list, whose positions explain later uses to look up what was clicked.
 */
using commdef;
using runtime.guildquest;
using runtime.user;

/// <summary>An errand of the guild, alone or together.</summary>
public sealed class GuildquestRenderer : ListItem
{
    const float overAlpha = 0.8f;

    [Part] Text nameLabel, descLabel, progressLabel, ongoingLabel, completeLabel;
    [Part] Button typeBtn, rareBtn, getBtn;
    [Part] Image typeImage;
    [Part] DataListVirtual rewardList;
    [Part] Box completeGroup, ongoingGroup, rewardGroup;
    [Part] HorizontalGroup hgroup;

    GuildQuestVO? quest;

    protected override void onAwake()
    {
        rewardList.onClick = explain;
        // The quest is read at the click and not captured here, so a reused row collects the one
        // it shows now.
        getBtn.onClick = () => sys.dispatch(GuildQuestEvent.GET_QUEST_REWARD, quest!.id);
        rareBtn.tooltip = new() { position = TOOLTIP_POSITION.RIGHT, text = DBC.text.rare_desc };
    }

    public override void refresh()
    {
        quest = data as GuildQuestVO;
        if (quest?.template is not { } row) return;
        (nameLabel.text, descLabel.text) = (quest.name, quest.description);
        // Read without a fallback: the row relies on the template naming a group that the table
        // holds.
        var group = DBC.guildQuestGroups[row.group];
        typeImage.color = Config.color.gquestColors[group.color];
        typeBtn.label = group.name;
        typeBtn.tooltip = new() { position = TOOLTIP_POSITION.RIGHT, text = group.description };
        rareBtn.node.active = quest.isRare;
        showRewards(quest);
        progressLabel.text = strutil.progress(quest.curValue, quest.maxValue);
        // Nothing more can be collected when all has been.
        getBtn.node.active = quest is { canClaim: true, isEnd: false };
        (ongoingLabel.enabled, completeLabel.enabled) = (!quest.isEnd && !quest.canClaim, quest.isEnd);
        (completeGroup.active, ongoingGroup.active) = (quest.isEnd, quest is { isEnd: false, canClaim: false });
        (rewardGroup.get<Fader>() ?? rewardGroup.add<Fader>()).alpha = quest.isEnd ? overAlpha : 1;
        hgroup.layout();
    }

    /// <summary>Points count only for the guild to which the week belongs.</summary>
    void showRewards(GuildQuestVO quest)
    {
        var rewards = new List<object>();
        var reward = quest.isRare ? quest.template!.rareReward : quest.template!.normalReward;
        // The item reward is listed only while it can still be collected: at 2 of 3 times it
        // appears, at 3 of 3 only the points below remain.
        if (quest.collectTimes < quest.rewardMaxTimes && reward.type != GUILDQUEST_REWARD_TYPE.GQRT_NONE) rewards.Add(reward.clone());
        bool counts = Runtime.gquest is { } week && week.guildId == Runtime.guild.id;
        // The points entry is added in every case, so the list is never empty. Without a current
        // week, or with one of another guild, it takes the invalid type, which explain answers
        // with an alert.
        rewards.Add(new UserItem { type = counts ? USER_ITEM_TYPE.GUILDQUEST_POINT : USER_ITEM_TYPE.GUILDQUEST_POINT_INVALID, count = quest.template.point });
        rewardList.fill(rewards);
    }

    void explain(int index)
    {
        // The index is a position in the list that showRewards filled last, so both must agree on
        // its contents.
        object? reward = rewardList.datas![index];
        if (reward is UserItem { type: USER_ITEM_TYPE.GUILDQUEST_POINT_INVALID }) View.open(WINDOW_ID.ALERT, DBC.text.gquest_pts_invalid_desc);
        else View.open(WINDOW_ID.ITEMHELP, reward);
    }
}
