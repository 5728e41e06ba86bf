using commdef;
using runtime.battle;

/// <summary>An actor for every fighter, at its place.</summary>
public sealed partial class SceneBattle
{
    /// <summary>The next of several summoned ones comes a little later.</summary>
    const float summonInterval = 0.07f;

    Dictionary<int, BattleRole> _units = [];
    Dictionary<int, List<int>> dieLiveUnits = [];
    Dictionary<int, HashSet<int>> hangingStanceUnits = [];

    public BattleRole? getRole(int unitId) => _units.GetValueOrDefault(unitId);

    void addCamp(Camp camp)
    {
        if (BattleHelper.getAreas(camp.stageId) is not { } areas) return;
        camp.area = areas.get((int)camp.camp);
        int? rows = camp.camp != BATTLE_CAMP.ALLY ? null : battle.info.battleType switch
        {
            BATTLE_TYPE.BTL_RAID => DBC.raidConstants.lineMonsterMax,
            BATTLE_TYPE.BTL_RIFT => DBC.riftConstants.lineMonsterMax,
            _ => null,
        };
        if (rows is { } lineMax) addRiftAllyCamp(camp, camp.area, lineMax);
        else addNormalCamp(camp);
    }

    void addNormalCamp(Camp camp)
    {
        foreach (var unit in camp.units)
        {
            var role = createUnit(unit);
            if (role != null) placeAtSpot(role, camp, Math.Max(camp.initCount, camp.units.Count));
        }
        if (camp.reserveUnit != null) createUnit(camp.reserveUnit);
    }

    void placeAtSpot(BattleRole role, Camp camp, int count, bool byServer = false)
    {
        var area = camp.area!;
        var leader = camp.units.Find(static unit => unit.type == UNIT_TYPE.UNIT_BOSS);
        var preset = area.tryGetPreset(count, -1, leader != null);
        var spots = preset?.positions ?? BattleHelper.getSpawnSpots(area, count, -1);
        int number = byServer || preset != null ? role.unit.serverPosition : role.unit.position;
        // Wherever a great one comes in the list, his place is the first.
        if (preset?.type == FORMPRESET_TYPE.LED) number = role.unit == leader ? 1 : number < leader!.serverPosition ? number + 1 : number;
        var spot = spots[Math.Clamp(number - 1, 0, spots.Length - 1)];
        var opposite = BattleHelper.getAreas(camp.stageId)!.get(1 - (int)camp.camp).worldPosition;
        role.initPosition(BattleHelper.getInitDirection(spot.W, spot.AsVector3(), opposite, terrain!.lookCenterRate), spot.AsVector3());
    }

    void addRiftAllyCamp(Camp camp, SpawnArea area, int lineMax)
    {
        var front = camp.units.FindAll(unit => unit.serverPosition <= lineMax);
        var back = camp.units.FindAll(unit => unit.serverPosition > lineMax);
        var (frontSpots, backSpots) = area.tryGetPreset(camp.units.Count, front.Count) is { } preset && preset.positions.Length >= camp.units.Count
            ? (preset.positions[..front.Count], preset.positions[front.Count..])
            : BattleHelper.getRiftSpawnSpots(area, front.Count, back.Count, lineMax);
        foreach (var (unit, spot) in front.Zip(frontSpots).Concat(back.Zip(backSpots))) createUnit(unit)?.initPosition(spot.W, spot.AsVector3());
    }

    BattleRole? createUnit(Unit unit)
    {
        Log.printBattle($"create unit:{unit.template.name}({unit.id})");
        var parent = (unit.camp == BATTLE_CAMP.ALLY ? allyGround : enemyGround)?.node ?? node;
        if (PrefabHelper.get(PREFAB_TYPE.CHARACTER, unit.template.getPrefabName(), parent) is not { } copy) return null;
        copy.localScale = Vector3.One;
        var role = copy.get<BattleRole>() ?? copy.add<BattleRole>();
        role.init(unit);
        role.setSpeed(battle.speedScale);
        role.onVibrate = vibrate;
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

    void addBar(BattleRole role)
    {
        if (barOf(role.unit) is not { } template || PrefabHelper.inst(PREFAB_TYPE.BATTLE, template, BattleHelper.floatingLayer) is not { } copy) return;
        var bar = copy.get<UnitBar>() ?? copy.below<UnitBar>(hidden: true).First();
        if (copy.get<FloatingUI>() is { } floating) (floating.anchor, floating.offset) = (role.curAnchor.UIAnchor, role.curAnchor.UIOffset * role.curScale);
        bar.setIsPvp(BattleHelper.isPvPBattle());
        bar.init(role.unit);
        sys.dispatch(BattleEvent.ADD_FLOATING, copy);
        sys.dispatch(BattleEvent.ADD_STATUS_BAR, bar);
        bar.visible = false;
        role.bar = bar;
    }

    public void showUnitBars(int stageId)
    {
        if (battle.getStage(stageId) is not { } stage) return;
        foreach (var role in rolesOf(stage.camps.ally).Concat(rolesOf(stage.camps.enemy)))
            if (role.bar != null) role.bar.visible = !role.unit.isDied;
    }

    public void hideUnitBars()
    {
        foreach (var role in _units.Values)
            if (role.bar != null) role.bar.visible = false;
    }

    public Vector3 getCampCenter(Camp camp, bool local)
    {
        var places = _units.Values.Where(role => role.visible && !role.unit.unselectable && role.unit.stageId == camp.stageId && role.unit.camp == camp.camp)
            .Select(role => local ? role.node.localPosition : role.originWorldPosition).ToList();
        float height = camp.area?.worldPosition.Y ?? 0;
        return places.Count == 0 ? new(0, height, 0)
            : new((places.Min(static p => p.X) + places.Max(static p => p.X)) / 2, height, (places.Min(static p => p.Z) + places.Max(static p => p.Z)) / 2);
    }

    static Camp? campOf(Unit unit) => battle.getStage(unit.stageId)?.camps.get((int)unit.camp);

    public void spawnUnits(int[] unitIds)
    {
        foreach (var unit in unitIds.Select(battle.getUnit).OfType<Unit>())
        {
            if (campOf(unit) is not { area: not null } camp || createUnit(unit) is not { } role) continue;
            placeAtSpot(role, camp, camp.initCount > 0 ? camp.initCount : unitIds.Length, byServer: true);
            role.procedureVisible = true;
            runIn(role);
            if (role.bar != null) role.bar.visible = true;
        }
    }

    public void summonUnits(int[] unitIds)
    {
        for (int i = 0; i < unitIds.Length; i++) BattleClock.invoke(true, i * summonInterval, summonUnit, unitIds[i]);
    }

    void summonUnit(int unitId)
    {
        if (battle.getUnit(unitId) is not { } unit || campOf(unit) is not { area: not null } camp || createUnit(unit) is not { } role) return;
        placeAtSpot(role, camp, Math.Max(1, camp.initCount), byServer: true);
        role.born();
        if (role.bar != null) role.bar.visible = true;
    }

    public void swapUnit(int stageId, int unitId)
    {
        if (battle.getUnit(unitId) is not { } leaving || campOf(leaving) is not { reserveUnit: { } entering } camp) return;
        (leaving.position, entering.position) = (entering.position, leaving.position);
        (leaving.serverPosition, entering.serverPosition) = (entering.serverPosition, leaving.serverPosition);
        (leaving.originPosition, entering.originPosition) = (entering.originPosition, leaving.originPosition);
        camp.units.Remove(leaving);
        camp.units.Add(entering);
        camp.reserveUnit = leaving;
        if (getRole(leaving.id) is { } old) old.procedureVisible = false;
        if (getRole(entering.id) is { } role)
        {
            role.procedureVisible = true;
            placeAtSpot(role, camp, Math.Max(1, camp.initCount), byServer: true);
            role.born();
            if (role.bar != null) role.bar.visible = true;
        }
        BubblePlayer.play(new BubbleEntity(leaving.id, BUBBLE_TYPE.SWAP));
    }

    public void transformUnit(int unitId)
    {
        if (battle.getUnit(unitId) is not { } unit || getRole(unitId) is not { } old) return;
        var (direction, place) = (old.baseDirection, old.basePosition);
        destroyUnitView(old);
        if (createUnit(unit) is not { } role) return;
        role.initPosition(direction, place);
        if (unit.isReserve) return;
        if (unit.isDied) role.procedureVisible = true;
        else role.spawn();
        if (role.bar != null) role.bar.visible = !unit.isDied;
    }

    /// <summary>It fights for the other side now.</summary>
    public void switchUnit(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        switchStage(unitId);
        if (role.bar is { } old)
        {
            sys.dispatch(BattleEvent.REMOVE_STATUS_BAR, old);
            old.node.parent?.destroy();
            role.bar = null;
            addBar(role);
            if (role.bar != null) role.bar.visible = !role.unit.isDied;
        }
        focusUnit(0, false);
        supportUnit(0);
    }

    public void switchStage(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        unselectUnit(unitId);
        if (campOf(role.unit) is not { area: not null } camp) return;
        placeAtSpot(role, camp, Math.Max(1, camp.initCount));
        if (!role.unit.isDied) role.born();
    }

    public void switchStance(int unitId, int stance)
    {
        if (getRole(unitId) is not { } role) return;
        if (!hangingStanceUnits.TryGetValue(role.unit.stageId, out var waiting)) hangingStanceUnits[role.unit.stageId] = waiting = [];
        waiting.Add(unitId);
        role.turnStance(stance);
    }

    void onUnitStanceComplete(int unitId)
    {
        if (getRole(unitId) is { } role && hangingStanceUnits.TryGetValue(role.unit.stageId, out var waiting)) waiting.Remove(unitId);
    }

    public void updateUnit(int unitId) => getRole(unitId)?.update();
    public void refreshUnit(int unitId) => getRole(unitId)?.refresh();

    public void updateBuff(int unitId)
    {
        if (getRole(unitId) is { unit.isDied: false } role) role.refreshBuff();
    }
}
