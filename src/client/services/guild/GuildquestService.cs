using commdef;
using op;
using pb_guildquest;
using runtime.guildquest;
using static commdef.GUILDQUEST_CONDITION_TYPE;

namespace module.service;

/// <summary>The errands that the members of a guild run together in a week.</summary>
public sealed class GuildquestService : ServiceBase
{
    const int contributionSeconds = 60;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        listen<S_UPDATE>(updateHandler);
        listen<S_START>(startHandler);
        listen<S_QUEST_UPDATE>(questUpdateHandler);
        recv<S_GET_QUEST_REWARD>(getQuestRewardHandler);
        recv<S_GET_PROGRESS_REWARD>(getProgressRewardHandler);
        recv<S_QUERY_CONTRIBUTION>(queryContributionHandler);
    }

    /// <summary>Without a guild there are none, whatever is told about them.</summary>
    void listen<T>(Action<Data, T> handler) where T : protocol.Message => recv<T>(message =>
    {
        if (Runtime.gquest is { } data) handler(data, message);
    });

    public void getQuestReward(int questId) => send(OPCODE.GUILDQUEST_C_GET_QUEST_REWARD, C_GET_QUEST_REWARD.CreateBuilder().SetQuestId(questId).Build());
    public void getProgressReward(int id) => send(OPCODE.GUILDQUEST_C_GET_PROGRESS_REWARD, C_GET_PROGRESS_REWARD.CreateBuilder().SetId(id).Build());

    /// <summary>For a minute the last answer will do.</summary>
    public void queryContribution()
    {
        if (Runtime.gquest is { contributionCooldown.expired: false })
        {
            sys.dispatch(GuildQuestNotification.CONTRIBUTION);
            return;
        }
        Runtime.gquest?.contributionCooldown.reset(contributionSeconds);
        send(OPCODE.GUILDQUEST_C_QUERY_CONTRIBUTION, C_QUERY_CONTRIBUTION.DefaultInstance);
    }

    static void initHandler(S_INIT message)
    {
        var data = new Data();
        if (message.HasData)
        {
            data.guildId = message.Data.GuildId;
            data.point = message.Data.Point;
            data.endTime = Runtime.time.until(message.Data.EndUtc);
            var done = message.Data.Data;
            data.statistic = new()
            {
                guildwarWin = done.GuildwarWin, siegeResource = done.SiegeResource, memberArenaWin = done.MemberArenaWin,
                memberDungeonClear = done.MemberDungeonClear, memberAttrgeonClear = done.MemberAttrgeonClear, memberReligeonClear = done.MemberReligeonClear,
                memberRiftClear = done.MemberRiftClear, memberRaidClear = done.MemberRaidClear, memberEvolveMax = done.MemberEvolveMax,
                memberTalentMax = done.MemberTalentMax, memberRuneMax = done.MemberRuneMax, memberSummon = done.MemberSummon,
                memberGuildbossAttack = done.MemberGuildbossAttack
            };
        }
        add(data, message.QuestList);
        data.collectedProgresses.UnionWith(message.CollectedProgressRewardList);
        Runtime.gquest = data;
        sys.dispatch(GuildQuestNotification.REFRESH);
        sys.dispatch(GuildQuestNotification.RECHECK_ALL);
    }

    static void add(Data data, IEnumerable<GuildQuestData> quests)
    {
        foreach (var quest in quests) data.add(new(quest));
    }

    static void startHandler(Data data, S_START message)
    {
        data.statistic = new();
        data.point = 0;
        data.guildId = message.GuildId;
        data.endTime = Runtime.time.until(message.EndUtc);
        data.groups.Clear();
        data.quests.Clear();
        data.collectedProgresses.Clear();
        data.contributionCooldown.reset(0);
        add(data, message.QuestList);
        sys.dispatch(GuildQuestNotification.REFRESH);
    }

    static void updateHandler(Data data, S_UPDATE message)
    {
        int before = data.point;
        if (message.HasPoint) data.point = message.Point;
        if (data.point != before) sys.dispatch(GuildQuestNotification.UPDATE_PROGRESS);
        if (!message.HasAccumulateUpdate) return;
        var (done, now) = (data.statistic, message.AccumulateUpdate);
        update(now.HasGuildwarWin, ref done.guildwarWin, now.GuildwarWin, GQCT_DATA_GUILD_GUILDWAR_WIN_N_TIMES);
        update(now.HasSiegeResource, ref done.siegeResource, now.SiegeResource, GQCT_DATA_GUILD_SIEGE_COLLECT_N_RESOURCE);
        update(now.HasMemberArenaWin, ref done.memberArenaWin, now.MemberArenaWin, GQCT_DATA_MEMBER_ARENA_WIN_N_TIMES);
        update(now.HasMemberDungeonClear, ref done.memberDungeonClear, now.MemberDungeonClear, GQCT_DATA_MEMBER_DUNGEON_CLEAR_N_TIMES);
        update(now.HasMemberAttrgeonClear, ref done.memberAttrgeonClear, now.MemberAttrgeonClear, GQCT_DATA_MEMBER_ATTRGEON_CLEAR_N_TIMES);
        update(now.HasMemberReligeonClear, ref done.memberReligeonClear, now.MemberReligeonClear, GQCT_DATA_MEMBER_RELIGEON_CLEAR_N_TIMES);
        update(now.HasMemberRiftClear, ref done.memberRiftClear, now.MemberRiftClear, GQCT_DATA_MEMBER_RIFT_CLEAR_N_TIMES);
        update(now.HasMemberRaidClear, ref done.memberRaidClear, now.MemberRaidClear, GQCT_DATA_MEMBER_RAID_CLEAR_N_TIMES);
        update(now.HasMemberEvolveMax, ref done.memberEvolveMax, now.MemberEvolveMax, GQCT_DATA_MEMBER_EVOLVE_MAX_STAR_N_TIMES);
        update(now.HasMemberTalentMax, ref done.memberTalentMax, now.MemberTalentMax, GQCT_DATA_MEMBER_TALENT_EVOLVE_MAX_STAR_N_TIMES);
        update(now.HasMemberRuneMax, ref done.memberRuneMax, now.MemberRuneMax, GQCT_DATA_MEMBER_RUNE_MAX_LEVEL_N_TIMES);
        update(now.HasMemberSummon, ref done.memberSummon, now.MemberSummon, GQCT_DATA_MEMBER_SUMMON_N_TIMES);
        update(now.HasMemberGuildbossAttack, ref done.memberGuildbossAttack, now.MemberGuildbossAttack, GQCT_DATA_MEMBER_ENTER_GUILDBOSS_N_TIMES);
    }

    static void update(bool isTold, ref int count, int now, GUILDQUEST_CONDITION_TYPE condition)
    {
        if (!isTold) return;
        count = now;
        sys.dispatch(GuildQuestNotification.RECHECK, condition);
    }

    static void questUpdateHandler(Data data, S_QUEST_UPDATE message)
    {
        if (data.getQuest(message.QuestId) is not { } quest) return;
        bool couldClaim = quest.canClaim;
        if (message.HasCurrentValue) quest.curValue = message.CurrentValue;
        if (message.HasCollectTimes) quest.collectTimes = message.CollectTimes;
        quest.refresh();
        sys.dispatch(GuildQuestNotification.QUEST_UPDATE, quest);
        if (!couldClaim && quest.canClaim) sys.dispatch(GuildQuestNotification.QUEST_COMPLETE, quest);
    }

    void getQuestRewardHandler(S_GET_QUEST_REWARD message)
    {
        if (succeeded(message, message.Result) && Runtime.gquest?.getQuest(message.QuestId) is { } quest)
            sys.dispatch(GetItemNotification.GUILD_QUEST, quest.id, quest.isRare);
    }

    void getProgressRewardHandler(S_GET_PROGRESS_REWARD message)
    {
        if (!succeeded(message, message.Result) || !message.HasId || Runtime.gquest is not { } data) return;
        data.collectedProgresses.Add(message.Id);
        sys.dispatch(GuildQuestNotification.UPDATE_PROGRESS);
    }

    void queryContributionHandler(S_QUERY_CONTRIBUTION message)
    {
        if (!succeeded(message, message.Result) || Runtime.gquest is not { } data) return;
        data.contributions = [.. message.ContributionList.Select(static member => new GuildQuestContributionVO(member) { member = Runtime.guild?.getMember(member.UserId) })];
        sys.dispatch(GuildQuestNotification.CONTRIBUTION);
    }
}
