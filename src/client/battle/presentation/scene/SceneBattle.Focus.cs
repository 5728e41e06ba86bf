using commdef;
using runtime.battle;
using static commdef.FOCUS_TARGET_TYPE;

/// <summary>Whom automatic play attacks and helps first.</summary>
public sealed partial class SceneBattle
{
    Node? auraFocus, auraSupport;
    UnitSkillBar? _unitSkillBar;

    void initAuras()
    {
        auraFocus = PrefabHelper.inst(Config.battle.auraFocus, node);
        auraSupport = PrefabHelper.inst(Config.battle.auraSupport, node);
        hide(auraFocus);
        hide(auraSupport);
    }

    static void hide(Node? aura)
    {
        if (aura != null) aura.active = false;
    }

    /// <param name="unitId">0 for nobody.</param>
    /// <param name="isManual">The player's own choice goes to the server.</param>
    public void focusUnit(int unitId, bool isManual)
    {
        if (battle.info.battleType is BATTLE_TYPE.BTL_RIFT or BATTLE_TYPE.BTL_RAID) return;
        if (unitId != battle.focusEnemyId) hide(auraFocus);
        battle.focusEnemyId = unitId;
        if (isManual || unitId == 0) battle.manualEnemyId = unitId;
        showFocus();
    }

    public void supportUnit(int unitId)
    {
        if (unitId != battle.focusAllyId) hide(auraSupport);
        battle.focusAllyId = unitId;
        showSupport();
    }

    void showFocus()
    {
        if (getRole(battle.focusEnemyId) is { } role) show(auraFocus, role, role.originWorldPosition);
        else hide(auraFocus);
    }

    void showSupport()
    {
        if (getRole(battle.focusAllyId) is { } role) show(auraSupport, role, role.originWorldPosition);
        else hide(auraSupport);
    }

    void unselectUnit(int unitId)
    {
        if (battle.focusEnemyId == unitId) focusUnit(0, true);
        if (battle.focusAllyId == unitId) supportUnit(0);
        unturnUnit(unitId);
    }

    public void unselectUnit()
    {
        focusUnit(0, true);
        supportUnit(0);
    }

    void onAutoChanged()
    {
        if (!battle.isAuto) unselectUnit();
    }

    public void onTacticChanged() => focusUnit(0, true);
    void onAllySupportChanged() => supportUnit(0);

    public void showAuto()
    {
        hideIndicators();
        tacticFocus();
        showFocus();
        allyFocus();
        showSupport();
    }

    void tacticFocus()
    {
        if (battle.focusEnemyId != 0 && getRole(battle.focusEnemyId) != null) return;
        battle.focusEnemyId = 0;
        foreach (var order in orders())
        {
            if (getAttackTarget(order) is not { } unit) continue;
            focusUnit(unit.id, false);
            return;
        }
    }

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

    void allyFocus()
    {
        if (battle.focusAllyId != 0 && getRole(battle.focusAllyId) != null) return;
        battle.focusAllyId = 0;
        if (battle.getUnitByMonsterId(BattleHelper.getFocusId(battle.info)) is { unselectable: false, isDied: false } unit) supportUnit(unit.id);
    }

    /// <summary>What somebody else is choosing from.</summary>
    public void showSkillBar()
    {
        if (battle.operatingUnit is not { } unit || getRole(unit.id) is not { } role) return;
        if (_unitSkillBar == null)
        {
            _unitSkillBar = PrefabHelper.inst(PREFAB_TYPE.BATTLE, "unit_skill_bar", BattleHelper.floatingLayer)?.get<UnitSkillBar>();
            if (_unitSkillBar == null) return;
            sys.dispatch(BattleEvent.ADD_FLOATING, _unitSkillBar.node);
        }
        _unitSkillBar.setUnit(unit);
        _unitSkillBar.showAt(role.curAnchor.UIAnchor!);
    }

    public void hideSkillBar() => _unitSkillBar?.hide();
}
