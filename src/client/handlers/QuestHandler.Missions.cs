using commdef;
using runtime.monster;
using runtime.quest;
using runtime.rune;
using static commdef.MISSION_CONDITION;

namespace module.handler;

/// <summary>
/// Missions about what a player owns or has reached are counted here; the server judges them by the same rules when the reward is asked
/// for. Those about what he does come counted from the server.
/// </summary>
public sealed partial class QuestHandler
{
    void recheckMissionAllHandler()
    {
        foreach (var quest in Runtime.quest.mission.quests.Values)
            if (!quest.claimed) recheckMission(quest, notify: false);
    }

    void recheckMissionHandler(MissionQuestVO quest) => recheckMission(quest, notify: true);

    void recheckMissionCategoryHandler(MISSION_CATEGORY category)
    {
        bool hasChanged = false;
        // Records change before the login has brought any missions.
        foreach (var quest in Runtime.quest?.mission.quests.Values ?? Enumerable.Empty<MissionQuestVO>())
            if (!quest.claimed && quest.template.category == (int)category && recheckMission(quest, notify: true))
            {
                sys.dispatch(QuestNotification.MISSION_QUEST_UPDATE, quest);
                hasChanged = true;
            }
        if (hasChanged) sys.dispatch(MissionNotification.UPDATE);
    }

    /// <returns>It stands elsewhere than before.</returns>
    bool recheckMission(MissionQuestVO quest, bool notify)
    {
        var (completed, value) = (quest.completed, quest.curValue);
        quest.maxValue = quest.template.goal;
        quest.curValue = Math.Min(quest.maxValue, count(quest) ?? quest.curValue);
        if (notify && quest.status == QUEST_STATUS.ACTIVE && quest.completed && !completed) missionCompleteHandler(quest);
        return quest.curValue != value;
    }

    /// <returns>Null for what the server counts.</returns>
    static int? count(MissionQuestVO quest)
    {
        var (first, second, third) = (quest.template.conditionParam1, quest.template.conditionParam2, quest.template.conditionParam3);
        return quest.template.conditionType switch
        {
            MC_MONSTER_OWN_FULLY_SKILLED_X_NATSTAR_N_COUNT => monsters(monster => monster.template.defaultStar == first && monster.fullySkilled),
            MC_MONSTER_OWN_FULLY_SKILLED_X_TAG_N_COUNT => monsters(monster => has(monster, first) && monster.fullySkilled),
            MC_MONSTER_OWN_LEVEL_X_OR_ABOVE_N_COUNT => monsters(monster => monster.level >= first),
            MC_MONSTER_OWN_STAR_X_OR_ABOVE_Y_TAG_N_COUNT => monsters(monster => monster.star >= first && has(monster, second)),
            MC_MONSTER_OWN_STAR_X_OR_ABOVE_Y_SCHOOL_N_COUNT => monsters(monster => monster.star >= first && (int)monster.template.school == second),
            MC_RUNE_OWN_X_LEVEL_OR_ABOVE_Y_TYPE_N_COUNT => Runtime.rune.all.dict.Values.Count(rune => rune.level >= first && rune.type == second),
            MC_RUNE_EQUIP_Y_TYPE_TO_X_TAG_MONSTER_N_COUNT => best(first, monster => worn(monster, rune => rune.type == second)),
            MC_RUNE_EQUIP_Y_TYPE_Z_LEVEL_OR_ABOVE_TO_X_TAG_MONSTER_N_COUNT => best(first, monster => worn(monster, rune => rune.type == second && rune.level >= third)),
            MC_MONSTER_ATTR_X_TAG_SPD_TO_Y => best(first, static monster => sum(monster, static attr => attr.speed)),
            MC_MONSTER_ATTR_X_TAG_CR_TO_Y => best(first, static monster => sum(monster, static attr => attr.critRate)),
            MC_MONSTER_ATTR_X_TAG_HP_TO_Y => best(first, static monster => sum(monster, static attr => attr.hp)),
            MC_MONSTER_ATTR_X_TAG_ACC_TO_Y => best(first, static monster => sum(monster, static attr => attr.accuracy)),
            MC_MONSTER_ATTR_X_TAG_ATK_TO_Y => best(first, static monster => sum(monster, static attr => attr.attack)),
            MC_SCENARIO_X_PROGRESS => once(Runtime.scenario.isComplete(first)),
            MC_COMMON_BUY_X_ARENASHOP_N_TIMES => Runtime.shop.gloryShopRecords.GetValueOrDefault(first)?.buyCount ?? 0,
            MC_COMMON_BUY_X_GUILDSHOP_N_TIMES => Runtime.shop.guildShopRecords.GetValueOrDefault(first)?.buyCount ?? 0,
            MC_COMMON_X_ARENATECH_TO_Y_LEVEL => Runtime.tech.getTechLevel(Runtime.user.id, first),
            MC_COMMON_X_GUILDTECH_TO_Y_LEVEL => Runtime.tech.getGuildTechLevel(Runtime.user.id, first),
            MC_ARENA_TIER_X_OR_ABOVE => once((int)Runtime.arena.current.tier >= first),
            MC_ARENA_TALLY_TIER_X_OR_ABOVE => once((int)Runtime.arena.best.tier >= first),
            MC_DUNGEON_X_FLOOR_Y_PROGRESS => Runtime.dungeon.getFloor((DUNGEON_TYPE)first),
            MC_RIFT_X_RANK_Y_PROGRESS => once(Runtime.rift.getRecord(first) is { } record && (int)record.rank >= second),
            MC_TOWER_DIFFICULTY_X_FLOOR_Y_PROGRESS => Runtime.tower.getFloor((TOWER_DIFFICULTY)first),
            MC_GUILD_JOIN_OR_CREATE => once(Runtime.guild is { inGuild: true }),
            MC_GUILD_DEAL_N_DAMAGE_TO_ANY_GUILDBOSS => Runtime.gboss?.bosses.Values.Select(static boss => boss.myDamage).DefaultIfEmpty().Max() ?? 0,
            MC_GUILD_SET_REP_MONSTER => once(Runtime.monster.rep != null),
            MC_COMMON_CHALLENGE_X_COMPLETE => once(Runtime.quest.getChallenge(first) is not { freeReward.claimed: false }),
            MC_COMMON_CHALLENGE_BATTLEPASS_X_COMPLETE_N_COUNT => Runtime.quest.getBattlepass(first)?.completeCount ?? 0,
            _ => null,
        };
    }

    static int once(bool isDone) => isDone ? 1 : 0;
    static bool has(Monster monster, int tag) => monster.template.tags.Contains(tag);
    static int monsters(Func<Monster, bool> fits) => Runtime.monster.bag.Count(fits);
    static int worn(Monster monster, Func<Rune, bool> fits) => monster.runes.Values.Count(rune => rune != null && fits(rune));
    static int sum(Monster monster, Func<MonsterAttr, int> get) => get(monster.baseAttr) + (monster.extraAttr is { } extra ? get(extra) : 0);
    static int best(int tag, Func<Monster, int> measure) => Runtime.monster.bag.Where(monster => has(monster, tag)).Select(measure).DefaultIfEmpty().Max();
}
