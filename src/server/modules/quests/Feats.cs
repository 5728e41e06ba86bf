using commdef;
using pb_common;
using pb_monster;
using server.game;
using server.modules.events;
using server.modules.guild;

namespace server.modules.quests;

/// <summary>
/// What players do that several count, one method for each deed: missions, the goals of the week, errands, the fair and short events.
/// What only one of them counts is said to that one.
/// </summary>
static class Feats
{
    /// <summary>After a battle, be it in the bag or in a box.</summary>
    public static void runeFound(Player player, RuneData rune)
    {
        MissionModule.count(player, MISSION_CONDITION.MC_RUNE_LOOT_X_TYPE_N_TIMES, rune.Type);
        Errands.count(player, GUILDQUEST_CONDITION_TYPE.GQCT_DROP_X_QUALITY_RUNE_N_COUNT, rune.OriginalAttrCount);
    }

    /// <param name="gold">What it has brought; below 0 if the player has it back.</param>
    public static void runeSold(Player player, int gold) => FlashEvents.count(player, FLASHEVENT_CONDITION.FEC_SELL_RUNE_GAIN_N_GOLD, gold);

    public static void runeStrengthened(Player player, RuneData before, RuneData now)
    {
        int levels = now.Level - before.Level;
        MissionModule.count(player, MISSION_CONDITION.MC_RUNE_POWERUP_X_TYPE_N_TIMES, now.Type, levels);
        FairQuests.count(player, LOOPEVENT_QUEST_CONDITION.LAC_RUNE_BY_THEME_SCHOOL_POWERUP_TIMES, (int)DBC.getRuneSchool(now.Type), levels);
        FlashEvents.reach(player, FLASHEVENT_CONDITION.FEC_POWERUP_RUNE_TO_LEVEL_X_N_TIMES, before.Level, now.Level);
    }

    /// <param name="isStrengthened">Missions ask for the workshop; for all others it is the same how a monster grows.</param>
    public static void monsterGrown(Player player, RawMonster before, RawMonster now, bool isStrengthened)
    {
        if (now.Level == before.Level) return;
        if (isStrengthened) MissionModule.count(player, MISSION_CONDITION.MC_MONSTER_LEVELUP_N_TIMES);
        else WeeklyModule.count(player, WEEKLY_QUEST_CONDITION.WQC_MONSTER_LEVELUP);
        Errands.countLevels(player, before.Level, now.Level);
        FairQuests.count(player, LOOPEVENT_QUEST_CONDITION.LAC_MONSTER_BY_THEME_SCHOOL_LEVELUP, (int)DBC.monsters[now.Base.Template].school, now.Level - before.Level);
        FlashEvents.reach(player, FLASHEVENT_CONDITION.FEC_LEVELUP_TO_X_LEVEL_N_TIMES, before.Level, now.Level);
    }

    public static void monsterEvolved(Player player, int star)
    {
        MissionModule.count(player, MISSION_CONDITION.MC_MONSTER_EVOLVE_N_TIMES);
        FlashEvents.reach(player, FLASHEVENT_CONDITION.FEC_EVOLVE_TO_X_STAR_N_TIMES, star - 1, star);
    }

    public static void monsterCalled(Player player)
    {
        MissionModule.count(player, MISSION_CONDITION.MC_MONSTER_SUMMON_N_TIMES);
        Errands.count(player, GUILDQUEST_CONDITION_TYPE.GQCT_DATA_MEMBER_SUMMON_N_TIMES);
    }

    /// <summary>In the arena, against whomever.</summary>
    public static void duelBegun(Player player)
    {
        MissionModule.count(player, MISSION_CONDITION.MC_ARENA_BATTLE_N_TIMES);
        Errands.count(player, GUILDQUEST_CONDITION_TYPE.GQCT_ENTER_ARENA_N_TIMES);
    }

    public static void battleWon(Player player, BATTLE_TYPE kind)
    {
        Errands.countWin(player, kind);
        FairQuests.countWin(player, kind);
    }
}
