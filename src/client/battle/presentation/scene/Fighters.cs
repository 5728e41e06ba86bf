using commdef;
using runtime.battle;

/// <summary>An actor for every fighter, with its bar and its shadow.</summary>
public sealed class Fighters(SceneBattle scene) : BattlePart(scene)
{
    const float farewell = 1;

    Dictionary<int, BattleRole> _units = [];

    public IReadOnlyCollection<BattleRole> all => _units.Values;
    public BattleRole? find(int unitId) => _units.GetValueOrDefault(unitId);
    public IEnumerable<BattleRole> of(Camp? camp) => (camp?.units ?? []).Select(unit => find(unit.id)).OfType<BattleRole>();

    public override void forget() => _units = [];

    public BattleRole? createUnit(Unit unit)
    {
        Log.printBattle($"create unit:{unit.template.name}({unit.id})");
        if (PrefabHelper.get(PREFAB_TYPE.CHARACTER, unit.template.getPrefabName(), scene.ground.groundOf(unit.camp)) is not { } copy) return null;
        copy.localScale = Vector3.One;
        var role = copy.add<BattleRole>();
        role.init(unit);
        role.setSpeed(battle.speedScale);
        role.onVibrate = scene.vibrate;
        addBar(role);
        addShadow(role);
        role.procedureVisible = false;
        return _units[unit.id] = role;
    }

    /// <summary>Where every picture counts, a plain spot has to do.</summary>
    static void addShadow(BattleRole role)
    {
        bool isLow = Setting.device.qualityLevel == QUALITY_LEVEL.LOW;
        role.config.setEnableShadow(!isLow);
        if (!isLow || PrefabHelper.inst(PREFAB_TYPE.BATTLE, "low_shadow", role.node.parent)?.get<UnitShadow>() is not { } spot) return;
        spot.target = role.node;
        spot.node.localScale = new(role.config.scale, 1, role.config.scale);
        role.shadow = spot;
    }

    static string? barOf(Unit unit) => unit.type switch
    {
        UNIT_TYPE.UNIT_SUMMON => "unit_bar_minion",
        UNIT_TYPE.UNIT_BOSS => null,
        UNIT_TYPE.UNIT_ELITE => isSurvival ? null : "unit_bar_enemy",
        _ => unit.camp == BATTLE_CAMP.ENEMY ? "unit_bar_enemy" : "unit_bar_normal",
    };

    static bool isSurvival => battle.info.battleType == BATTLE_TYPE.BTL_FESTIVAL
        && DBC.festivalBattles.GetValueOrDefault(battle.info.festivalBattleId)?.type == FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL;

    static void addBar(BattleRole role)
    {
        if (barOf(role.unit) is not { } template || PrefabHelper.inst(PREFAB_TYPE.BATTLE, template, BattleHelper.floatingLayer) is not { } copy) return;
        var bar = copy.get<UnitBar>() ?? copy.below<UnitBar>(hidden: true).First();
        if (copy.get<FloatingUI>() is { } floating)
        {
            floating.anchor = role.curAnchor.UIAnchor;
            floating.offset = role.curAnchor.UIOffset * role.curScale;
        }
        bar.setIsPvp(BattleHelper.isPvPBattle());
        bar.init(role.unit);
        sys.dispatch(BattleEvent.ADD_FLOATING, copy);
        sys.dispatch(BattleEvent.ADD_STATUS_BAR, bar);
        bar.visible = false;
        role.bar = bar;
    }

    /// <summary>That of the other side.</summary>
    public static void changeBar(BattleRole role)
    {
        if (role.bar is not { } old) return;
        sys.dispatch(BattleEvent.REMOVE_STATUS_BAR, old);
        old.node.parent?.destroy();
        role.bar = null;
        addBar(role);
        if (role.bar != null) role.bar.visible = !role.unit.isDied;
    }

    public void showUnitBars(int stageId)
    {
        if (battle.getStage(stageId) is not { } stage) return;
        foreach (var role in of(stage.camps.ally).Concat(of(stage.camps.enemy)))
            if (role.bar != null) role.bar.visible = !role.unit.isDied;
    }

    public void hideUnitBars()
    {
        foreach (var role in all)
            if (role.bar != null) role.bar.visible = false;
    }

    public Vector3 getCampCenter(Camp camp, bool local)
    {
        var places = all.Where(role => role.visible && !role.unit.unselectable && role.unit.stageId == camp.stageId && role.unit.camp == camp.camp)
            .Select(role => local ? role.node.localPosition : role.originWorldPosition).ToList();
        float height = camp.area?.worldPosition.Y ?? 0;
        return places.Count == 0 ? new(0, height, 0)
            : new((places.Min(static p => p.X) + places.Max(static p => p.X)) / 2, height, (places.Min(static p => p.Z) + places.Max(static p => p.Z)) / 2);
    }

    /// <summary>The corners of all who stand there.</summary>
    public Vector3[] outermost() => [.. all.Where(static role => role.visible && !role.unit.isDied).SelectMany(static role => role.corners)];

    public void removeUnit(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        if (role.unit.isDied)
        {
            destroyUnit(unitId);
            return;
        }
        scene.marks.unselectUnit(unitId);
        role.disappear();
        _units.Remove(unitId);
        BattleClock.invoke(false, farewell, destroyUnitView, role);
    }

    void destroyUnit(int unitId)
    {
        scene.marks.unselectUnit(unitId);
        if (_units.Remove(unitId, out var role)) destroyUnitView(role);
    }

    public static void destroyUnitView(BattleRole role)
    {
        if (!role.alive) return;
        if (role.onAttackEnd is { } end)
        {
            end();
            role.setIsCasting(false);
        }
        role.dispose();
        // The creature may become another fighter, who begins as a new one.
        role.node.remove(role);
        PrefabHelper.free(role.node);
    }

    public void clearStage(int stageId)
    {
        foreach (int unitId in _units.Where(pair => pair.Value.unit.stageId == stageId).Select(static pair => pair.Key).ToArray()) destroyUnit(unitId);
        battle.stages.Remove(stageId);
    }
}
