using commdef;
using runtime.battle;

/// <summary>The rings under who acts, and under whom automatic play attacks and helps first.</summary>
public sealed class Marks(SceneBattle scene) : BattlePart(scene)
{
    readonly Dictionary<int, int> curTurnUnits = [];
    readonly Dictionary<int, Node?> auraTurnDict = [];
    Node? auraFocus, auraSupport;
    UnitSkillBar? _unitSkillBar;

    public void initAuras()
    {
        auraFocus = PrefabHelper.inst(Config.battle.auraFocus, node);
        auraSupport = PrefabHelper.inst(Config.battle.auraSupport, node);
        hide(auraFocus);
        hide(auraSupport);
    }

    public override void forget()
    {
        foreach (var aura in auraTurnDict.Values) hide(aura);
    }

    static void hide(Node? aura)
    {
        if (aura != null) aura.active = false;
    }

    static void show(Node? aura, BattleRole role, Vector3 place)
    {
        if (aura == null) return;
        aura.localScale = new(role.config.scale * role.config.colliderRadius);
        aura.position = place;
        aura.active = true;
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

    /// <summary>The player names somebody, or takes it back.</summary>
    public void prefer(Unit unit)
    {
        if (unit.camp == BATTLE_CAMP.ENEMY) focusUnit(battle.focusEnemyId == unit.id ? 0 : unit.id, true);
        else supportUnit(battle.focusAllyId == unit.id ? 0 : unit.id);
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

    public void unselectUnit(int unitId)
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

    public void showAuto()
    {
        tacticFocus();
        showFocus();
        allyFocus();
        showSupport();
    }

    void tacticFocus()
    {
        if (battle.focusEnemyId != 0 && getRole(battle.focusEnemyId) != null) return;
        battle.focusEnemyId = 0;
        if (Tactics.firstTarget() is { } unit) focusUnit(unit.id, false);
    }

    void allyFocus()
    {
        if (battle.focusAllyId != 0 && getRole(battle.focusAllyId) != null) return;
        battle.focusAllyId = 0;
        if (battle.getUnitByMonsterId(BattleHelper.getFocusId(battle.info)) is { unselectable: false, isDied: false } unit) supportUnit(unit.id);
    }

    public void updateAuraPosition(Vector3 position)
    {
        foreach (var (stageId, unit) in battle.turnUnits)
            if (unit != null && getRole(unit.id) is { } role && auraTurnDict.GetValueOrDefault(stageId) is { } aura) aura.position = role.node.position;
    }

    Node? getTurnAura(int stageId) => auraTurnDict.TryGetValue(stageId, out var aura) ? aura : auraTurnDict[stageId] = PrefabHelper.inst(Config.battle.auraTurn, node);

    public void turnUnit(int unitId)
    {
        if (curTurnUnits.ContainsValue(unitId) || battle.getUnit(unitId) is not { } unit) return;
        curTurnUnits[unit.stageId] = unitId;
        // The bosses of rifts and raids would fill the whole circle.
        if (unit.type == UNIT_TYPE.UNIT_BOSS && battle.info.battleType is BATTLE_TYPE.BTL_RIFT or BATTLE_TYPE.BTL_RAID) return;
        if (getRole(unitId) is { } role) show(getTurnAura(unit.stageId), role, role.node.position);
    }

    public void unturnUnit(int unitId)
    {
        foreach (int stageId in curTurnUnits.Where(pair => pair.Value == unitId).Select(static pair => pair.Key).ToArray())
        {
            curTurnUnits.Remove(stageId);
            hide(auraTurnDict.GetValueOrDefault(stageId));
        }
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
