using commdef;
using dbc;
using pb_common;
using pb_monster;
using server.game;
using server.modules.battles;
using server.modules.shop;
using static commdef.MISSION_CONDITION;
using Rune = pb_common.Rune;

namespace server.modules.quests;

/// <summary>
/// How far somebody is with what he has and has reached. The client reckons the same from what it knows and offers the reward, so nothing
/// here may depend on who was asked when.
/// </summary>
static class Standing
{
    /// <returns>Null for missions about what somebody does, which are counted.</returns>
    public static int? of(Player player, MissionTemplate mission)
    {
        var (first, second, third) = (mission.conditionParam1, mission.conditionParam2, mission.conditionParam3);
        return mission.conditionType switch
        {
            MC_MONSTER_OWN_FULLY_SKILLED_X_NATSTAR_N_COUNT => monsters(player, monster => born(monster).defaultStar == first && isTaught(monster)),
            MC_MONSTER_OWN_FULLY_SKILLED_X_TAG_N_COUNT => monsters(player, monster => has(monster, first) && isTaught(monster)),
            MC_MONSTER_OWN_LEVEL_X_OR_ABOVE_N_COUNT => monsters(player, monster => monster.Level >= first),
            MC_MONSTER_OWN_STAR_X_OR_ABOVE_Y_TAG_N_COUNT => monsters(player, monster => monster.Star >= first && has(monster, second)),
            MC_MONSTER_OWN_STAR_X_OR_ABOVE_Y_SCHOOL_N_COUNT => monsters(player, monster => monster.Star >= first && (int)born(monster).school == second),
            MC_RUNE_OWN_X_LEVEL_OR_ABOVE_Y_TYPE_N_COUNT => player.all<Rune>().Count(rune => rune.Value.Data.Level >= first && rune.Value.Data.Type == second),
            MC_RUNE_EQUIP_Y_TYPE_TO_X_TAG_MONSTER_N_COUNT => mostWorn(player, first, rune => rune.Type == second),
            MC_RUNE_EQUIP_Y_TYPE_Z_LEVEL_OR_ABOVE_TO_X_TAG_MONSTER_N_COUNT => mostWorn(player, first, rune => rune.Type == second && rune.Level >= third),
            MC_SCENARIO_X_PROGRESS => DBC.scenarioFloors.GetValueOrDefault(first) is { } floor && hasWon(player, floor.chapterId, floor.difficulty, floor.floor) ? 1 : 0,
            MC_COMMON_BUY_X_ARENASHOP_N_TIMES => bought(player.get<pb_shop.S_INIT>().ArenashopBuyRecordList, first),
            MC_COMMON_BUY_X_GUILDSHOP_N_TIMES => bought(player.get<pb_shop.S_INIT>().GuildshopBuyRecordList, first),
            MC_COMMON_X_ARENATECH_TO_Y_LEVEL => Techs.levelOf(player.get<pb_shop.S_INIT>().ArenatechList, first),
            MC_COMMON_X_GUILDTECH_TO_Y_LEVEL => Techs.levelOf(player.get<pb_shop.S_INIT>().GuildtechList, first),
            MC_ARENA_TIER_X_OR_ABOVE => (int)player.get<pb_arena.S_INIT>().HistoryCurrent.Tier >= first ? 1 : 0,
            MC_ARENA_TALLY_TIER_X_OR_ABOVE => (int)player.get<pb_arena.S_INIT>().HistoryBest.Tier >= first ? 1 : 0,
            MC_DUNGEON_X_FLOOR_Y_PROGRESS => depth(player, BATTLE_TYPE.BTL_DUNGEON, first),
            MC_TOWER_DIFFICULTY_X_FLOOR_Y_PROGRESS =>
                player.get<pb_tower.S_INIT>() is var tower && first == (int)TOWER_DIFFICULTY.TD_HARD ? tower.HardProgress : tower.NormalProgress,
            MC_GUILD_JOIN_OR_CREATE => player.get<pb_kept.ErrandWeek>().GuildId != 0 ? 1 : 0,
            MC_GUILD_SET_REP_MONSTER => player.user.RepMonster != 0 ? 1 : 0,
            MC_COMMON_CHALLENGE_X_COMPLETE => !DBC.challenges.ContainsKey(first) || player.all<pb_quest.ChallengeClaim>().find(first)?.FreeClaimed == true ? 1 : 0,
            MC_COMMON_CHALLENGE_BATTLEPASS_X_COMPLETE_N_COUNT =>
                player.all<pb_quest.ChallengeClaim>().Count(claim => DBC.challenges.GetValueOrDefault(claim.Key)?.battlepass == first),
            _ => null,
        };
    }

    /// <summary>
    /// How much further he may be with challenges that the client judges. Nobody hears of those until their own rewards are asked for, so
    /// whoever asks for what they lead to is believed, even if he has done none.
    /// </summary>
    public static int unheard(Player player, MissionTemplate mission) => mission.conditionType == MC_COMMON_CHALLENGE_BATTLEPASS_X_COMPLETE_N_COUNT
        ? DBC.challenges.Values.Count(challenge => challenge.battlepass == mission.conditionParam1 && challenge.isClientCondition
            && player.all<pb_quest.ChallengeClaim>().find(challenge.id) == null) : 0;

    static MonsterTemplate born(RawMonster monster) => DBC.monsters[monster.Base.Template];
    static bool has(RawMonster monster, int tag) => born(monster).tags.Contains(tag);
    static bool isTaught(RawMonster monster) => monster.SpellList.All(spell => spell.Level >= DBC.skills[born(monster).skills[spell.Index]].maxLevel);
    public static int monsters(Player player, Func<RawMonster, bool> fits) => player.all<RawMonster>().Count(monster => fits(monster.Value));

    static int mostWorn(Player player, int tag, Func<RuneData, bool> fits) => player.all<RawMonster>().Where(monster => has(monster.Value, tag))
        .Select(monster => monster.Value.RuneList.Count(id => player.all<Rune>().find(id) is { } rune && fits(rune.Data))).DefaultIfEmpty().Max();

    static int bought(IEnumerable<pb_shop.BuyRecord> records, int goods) => records.FirstOrDefault(record => record.Id == goods)?.BuyCount ?? 0;

    /// <summary>The deepest floor that he has cleared there.</summary>
    public static int depth(Player player, BATTLE_TYPE kind, int place) =>
        Depths.known(player, kind).ProgressList.FirstOrDefault(progress => progress.Id == place)?.Floor ?? 0;

    public static bool hasWon(Player player, int chapter, DIFFICULTY difficulty, int floor) =>
        player.get<pb_scenario.S_INIT>().ProgressList.Any(road => road.ScenarioId == chapter && (road.Difficulty, road.Floor).CompareTo((difficulty, floor)) >= 0);

    public static bool hasWonAll(Player player, DIFFICULTY difficulty) =>
        DBC.scenarios.Values.All(chapter => hasWon(player, chapter.id, difficulty, chapter.battles.Length));

    public static int towerTop(Player player, TOWER_DIFFICULTY difficulty) =>
        player.get<pb_tower.S_INIT>() is var tower && difficulty == TOWER_DIFFICULTY.TD_HARD ? tower.HardProgressHistory : tower.NormalProgressHistory;
}
