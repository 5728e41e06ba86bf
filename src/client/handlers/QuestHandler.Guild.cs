using runtime.guildquest;
using static commdef.GUILDQUEST_CONDITION_TYPE;

namespace module.handler;

/// <summary>Quests that follow from what the members of the guild do together.</summary>
public sealed partial class QuestHandler
{
    void recheckGuildQuestAllHandler()
    {
        foreach (var quest in Runtime.gquest?.quests.Values ?? Enumerable.Empty<GuildQuestVO>()) recheckGuildQuest(quest, notify: false);
    }

    void recheckGuildQuestHandler(commdef.GUILDQUEST_CONDITION_TYPE condition)
    {
        foreach (var quest in Runtime.gquest?.quests.Values ?? Enumerable.Empty<GuildQuestVO>())
            if (quest.template?.condition.type == condition) recheckGuildQuest(quest, notify: true);
    }

    void recheckGuildQuest(GuildQuestVO quest, bool notify)
    {
        var (value, canClaim) = (quest.curValue, quest.canClaim);
        var done = Runtime.gquest!.statistic;
        quest.curValue = quest.template?.condition.type switch
        {
            GQCT_DATA_GUILD_GUILDWAR_WIN_N_TIMES => done.guildwarWin,
            GQCT_DATA_GUILD_SIEGE_COLLECT_N_RESOURCE => done.siegeResource,
            GQCT_DATA_MEMBER_ARENA_WIN_N_TIMES => done.memberArenaWin,
            GQCT_DATA_MEMBER_DUNGEON_CLEAR_N_TIMES => done.memberDungeonClear,
            GQCT_DATA_MEMBER_RIFT_CLEAR_N_TIMES => done.memberRiftClear,
            GQCT_DATA_MEMBER_RAID_CLEAR_N_TIMES => done.memberRaidClear,
            GQCT_DATA_MEMBER_ATTRGEON_CLEAR_N_TIMES => done.memberAttrgeonClear,
            GQCT_DATA_MEMBER_EVOLVE_MAX_STAR_N_TIMES => done.memberEvolveMax,
            GQCT_DATA_MEMBER_TALENT_EVOLVE_MAX_STAR_N_TIMES => done.memberTalentMax,
            GQCT_DATA_MEMBER_RUNE_MAX_LEVEL_N_TIMES => done.memberRuneMax,
            GQCT_DATA_MEMBER_SUMMON_N_TIMES => done.memberSummon,
            GQCT_DATA_MEMBER_ENTER_GUILDBOSS_N_TIMES => done.memberGuildbossAttack,
            GQCT_DATA_MEMBER_RELIGEON_CLEAR_N_TIMES => done.memberReligeonClear,
            _ => value,
        };
        if (quest.curValue != value) sys.dispatch(GuildQuestNotification.QUEST_UPDATE, quest);
        if (notify && quest.canClaim != canClaim) guildQuestCompleteHandler(quest);
    }
}
