using commdef;
using runtime.battle;
using static commdef.FOCUS_TARGET_TYPE;

/// <summary>Whom automatic play attacks first, as the player has ordered for this place.</summary>
static class Tactics
{
    static Data battle => Runtime.battle;

    public static Unit? firstTarget() => orders().Select(getAttackTarget).FirstOrDefault(static unit => unit != null);

    static List<FOCUS_TARGET_TYPE> orders()
    {
        static List<FOCUS_TARGET_TYPE> of(AutoTactic tactic, int mid, int final) => battle.stageNum == mid ? tactic.mid : battle.stageNum == final ? tactic.final : [];
        var info = battle.info;
        return info.battleType switch
        {
            BATTLE_TYPE.BTL_DUNGEON => of(Runtime.dungeon.getTactic(info.dungeonType), 2, 4),
            BATTLE_TYPE.BTL_RELIGEON => of(Runtime.religeon.getTactic(info.religeonId), 2, 4),
            BATTLE_TYPE.BTL_ATTRGEON => of(Runtime.attrgeon.getTactic(info.attrgeonSchool), 0, 3),
            _ => [],
        };
    }

    static Unit? getAttackTarget(FOCUS_TARGET_TYPE order) => battle.getStage(battle.myStageId)?.camps.enemy.units.Find(unit => unit is { unselectable: false, isDied: false } && order switch
    {
        FTT_BOSS or FTT_MID_BOSS => unit.type == UNIT_TYPE.UNIT_BOSS,
        FTT_WARD_LEFT => unit is { type: UNIT_TYPE.UNIT_WARD, wardIndex: 0 },
        FTT_WARD_RIGHT => unit is { type: UNIT_TYPE.UNIT_WARD, wardIndex: 1 },
        FTT_CREEP => unit.type == UNIT_TYPE.UNIT_NORMAL,
        _ => false,
    });
}
