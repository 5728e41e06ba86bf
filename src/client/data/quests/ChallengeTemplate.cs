using client.data;
using commdef;
using static commdef.CHALLENGE_TARGET;

namespace dbc;

/// <summary>A task of a battle pass. Its texts are those of its kind of target, filled with its own values.</summary>
public class ChallengeTemplate
{
    public int id;
    [Refers(DBCFiles.BATTLEPASS_TEMPLATE, needed = true)] public int battlepass;
    public int subtype;
    [Localized] public string name;
    public string icon;
    public int iconNum;
    public ChallengeTarget condition = new();
    public ChallengeReward rewardFree = new(), rewardBattlepass = new();
    ChallengeTargetTemplate? _target;
    string _description, _tips;

    public string description
    {
        get
        {
            createCondition();
            return _description;
        }
    }

    public string tips
    {
        get
        {
            createCondition();
            return _tips;
        }
    }

    /// <summary>Whether the client itself watches for the target: looking at something or changing a setting.</summary>
    public bool isClientCondition => condition.type
        is CT_CLIENT_VIEW_RIFT_INFO or CT_CLIENT_VIEW_DUNGEON_INFO or CT_CLIENT_SET_DUNGEON_FOCUS
        or CT_CLIENT_SET_MONSTER_AI_SITUATION or CT_CLIENT_SET_MONSTER_AI_PRIORITY or CT_CLIENT_VIEW_ATTRGEON_INFO
        or CT_CLIENT_VIEW_RELIGEON_INFO or CT_CLIENT_SET_RELIGEON_FOCUS;

    public void createCondition()
    {
        if (_target != null)
            return;
        var target = DBC.challengeTargets[condition.type];
        (_description, _tips) = (target.description, target.tips);
        if (condition.type is not (CT_NONE or CT_CLIENT_VIEW_ATTRGEON_INFO))
            _description = strutil.param(_description, getValues());
        if (condition.type == CT_MONSTER_EVOLUTION)
            _tips = strutil.param(_tips, condition.param1 - 1);
        _target = target;
    }

    object[] getValues()
    {
        var (first, second, third) = (condition.param1, condition.param2, condition.param3);
        switch (condition.type)
        {
            case CT_DUNGEON_MONSTER_CAN_BUFF or CT_DUNGEON_MONSTER_CAN_DEBUFF:
                return [dungeon(first), second, buff(third)];
            case CT_DUNGEON_MONSTER_CAN_REMOVE_BUFF or CT_DUNGEON_MONSTER_CAN_REMOVE_DEBUFF or CT_DUNGEON_MONSTER_CAN_3_HIT
                or CT_DUNGEON_MONSTER_CAN_FULL_ATB or CT_DUNGEON_CONTINUE_NO_AID or CT_DUNGEON_CLEAR_NO_AID:
                return [dungeon(first), second];
            case CT_DUNGEON_MONSTER_MAX_HP_NO_AID or CT_DUNGEON_MONSTER_STAR_NO_AID or CT_DUNGEON_MONSTER_SPEED_NO_AID
                or CT_DUNGEON_MONSTER_ACCURACY_NO_AID or CT_DUNGEON_REPEAT_AVG_TIME_NO_AID or CT_DUNGEON_TOTAL_MF_NO_AID
                or CT_DUNGEON_TOTAL_MF_ABOVE_FLOOR_NO_AID:
                return [dungeon(first), second, third];
            case CT_CLIENT_VIEW_DUNGEON_INFO:
                return [dungeon(first)];
            case CT_CLIENT_SET_DUNGEON_FOCUS:
                return [dungeon(first), DBC.getDefname(DEFNAMES.FOCUS_TARGET_TYPE_NAME, second)];

            case CT_RUNE_POWERUP_RUNE_TYPE:
                return [DBC.runes[first].name, second];
            case CT_CONVERT_X_RUNE:
                return [DBC.runes[first].name];
            case CT_RUNE_LOOT_QUALITY:
                return [strutil.warp(DBC.getDefname(DEFNAMES.RUNE_QUALITY, first), Color32.from(Config.color.fontQualities[first]))];
            case CT_LOOT_X_QUALITY_SCHOOL_RELIC or CT_LOOT_X_QUALITY_TAG_RELIC:
                return [DBC.getDefname(DEFNAMES.RUNE_QUALITY, first)];
            case CT_GAIN_X_CATEGORY_ESSENCE:
                return [DBC.getDefname(DEFNAMES.ESSENCE_TYPE_NAME, first)];

            case CT_PASS_RIFT or CT_RIFT_RANK or CT_RIFT_BOSS_GROGGY:
                return [DBC.monsters[first].name, DBC.getDefname(DEFNAMES.RIFT_RANK, second)];
            case CT_RIFT_MONSTER_COUNT_CAN_AOE or CT_RIFT_MONSTER_COUNT_CAN_SINGLE_HIT or CT_RIFT_MONSTER_COUNT_CAN_3_HIT
                or CT_RIFT_MONSTER_COUNT_CAN_HEAL or CT_RIFT_MONSTER_COUNT_CAN_SHIELD or CT_RIFT_MONSTER_COUNT_SCHOOL_ADVANTAGE:
                return [DBC.monsters[first].name, DBC.getDefname(DEFNAMES.RIFT_RANK, second), third];
            case CT_CLIENT_VIEW_RIFT_INFO:
                return [DBC.monsters[first].name];
            case CT_RIFT_REPEAT_AVG_TIME_NO_AID:
                return [DBC.monsters[first].name, second];

            case CT_PASS_TOWER:
                return [DBC.getDefname(DEFNAMES.TOWER_DIFFICULTY, first), second];
            case CT_PASS_RAID:
                return [DBC.raids[(SCHOOL)first].name];
            case CT_RAID_X_DIFFICULTY_REPEAT_AVG_TIME_NO_AID:
                return [DBC.getDefname(DEFNAMES.BATTLE_TYPE, BATTLE_TYPE.BTL_RAID), DBC.getDefname(DEFNAMES.DIFFICULTY, first), second];
            case CT_ARENA_TALLY or CT_GUILDWAR_TALLY or CT_SIEGE_TALLY or CT_RTA_TALLY:
                return [DBC.tiers[(TIER)first].name];
            case CT_SCENARIO_PASS:
                return [DBC.scenarios[DBC.scenarioFloors[first].chapterId].name, DBC.getDefname(DEFNAMES.DIFFICULTY, second)];
            case CT_SCENARIO_CLEAR:
                return [DBC.getDefname(DEFNAMES.DIFFICULTY, first)];
            case CT_SCENARIO_REPEAT_AVG_TIME_NO_AID:
                return [DBC.getDefname(DEFNAMES.DIFFICULTY, first), second];
            case CT_TECH_LEVEL:
                return [DBC.gloryTeches[first].name, second];
            case CT_ATTRGEON_X_SCHOOL_PROGRESS_Y:
                return [DBC.attrgeons[(SCHOOL)first].name, second];

            case CT_CLIENT_SET_MONSTER_AI_SITUATION:
                return [DBC.monsters[first].fullname, second, DBC.skillSituations[third].description];
            case CT_CLIENT_SET_MONSTER_AI_PRIORITY:
                return [DBC.monsters[first].fullname, second, DBC.getDefname(DEFNAMES.SKILL_PRIORITY, third)];

            case CT_CLIENT_VIEW_RELIGEON_INFO or CT_RELIGEON_X_FLOOR_Y_CLEAR_NO_AID or CT_RELIGEON_X_FLOOR_Y_CONTINUE_NO_AID
                or CT_RELIGEON_X_FLOOR_Y_MONSTER_CAN_REMOVE_DEBUFF or CT_RELIGEON_X_FLOOR_Y_MONSTER_CAN_AOE_ATB_DOWN:
                return [religeon(first), second];
            case CT_RELIGEON_X_FLOOR_Y_MONSTER_CAN_BUFF_Z or CT_RELIGEON_X_FLOOR_Y_MONSTER_CAN_DEBUFF_Z:
                return [religeon(first), second, buff(third)];
            case CT_CLIENT_SET_RELIGEON_FOCUS:
                return [religeon(first), DBC.getDefname(DEFNAMES.FOCUS_TARGET_TYPE_NAME, second)];
            case CT_RELIGEON_X_FLOOR_Y_REPEAT_AVG_TIME_NO_AID:
                return [religeon(first), second, third];
            case CT_RELIGEON_X_MONSTER_Y_WITH_RUNE_Z:
                return [religeon(first), DBC.monsters[second].fullname, DBC.runes[third].name];

            default: // the other texts have places for as many of these as they need
                return [first, second];
        }
    }

    static string dungeon(int type) => DBC.dungeons[(DUNGEON_TYPE)type].name;
    static string religeon(int id) => DBC.religeons[id].name;
    static string buff(int type) => DBC.buffs[(BUFF_TYPE)type].name;
}
