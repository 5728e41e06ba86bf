using commdef;
using runtime.battle;

/// <summary>How fighters come to their places, change them, and leave for the next stage.</summary>
public sealed class Arrivals(SceneBattle scene) : BattlePart(scene)
{
    const float defaultPause = 0.3f;
    /// <summary>The next of several summoned ones comes a little later.</summary>
    const float summonInterval = 0.07f;

    TerrainConfig? terrain => scene.terrain;
    BattleRole? createUnit(Unit unit) => scene.fighters.createUnit(unit);
    static Camp? campOf(Unit unit) => battle.getStage(unit.stageId)?.camps.get((int)unit.camp);

    public void addCamp(Camp camp)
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

    public float playStageEnter(int stageId, bool noAnimation)
    {
        if (battle.getStage(stageId) is not { } stage || terrain == null) return 0;
        float time = spawnAlly(stage.camps.ally, terrain, noAnimation);
        if (noAnimation || !terrain.enemySpawnLater) spawnEnemy(stage.camps.enemy, noAnimation);
        return noAnimation ? 0 : time;
    }

    float spawnAlly(Camp camp, TerrainConfig terrain, bool noAnimation)
    {
        bool runs = !noAnimation && terrain.selfRunEnter;
        foreach (var unit in camp.units)
        {
            if (getRole(unit.id) is not { } role)
            {
                Log.printWarning("cant find unit");
                continue;
            }
            role.procedureVisible = true;
            if (runs && !unit.isDied) runIn(role);
            else role.resetPosition();
        }
        return (runs ? Config.battle.stagePassSecond : 0) + terrain.startDelay;
    }

    /// <summary>From behind its place.</summary>
    static void runIn(BattleRole role)
    {
        var home = role.originWorldPosition;
        role.node.position = home - role.node.forward * Config.battle.stagePassDistance;
        role.moveTo(home, Config.battle.stagePassSecond);
    }

    void spawnEnemy(Camp camp, bool noAnimation)
    {
        var units = camp.units.FindAll(static unit => !unit.isReserve);
        var extra = terrain?.extra;
        for (int i = 0; i < units.Count; i++)
        {
            if (getRole(units[i].id) is not { } role) continue;
            if (noAnimation || terrain is not { enemySpawnLater: true }) role.procedureVisible = true;
            else if (extra?.timeOf(i, units.Count) is > 0 and var time) BattleClock.invoke(false, time, role.born);
            else role.born();
        }
    }

    public float delaySpawnEnemy(int stageId, bool noAnimation)
    {
        if (noAnimation || terrain is not { enemySpawnLater: true } place) return 0;
        if (battle.getStage(stageId) is not { } stage)
        {
            Log.printError($"Cannot find battle stage, id{stageId}");
            return 0;
        }
        BattleClock.invoke(false, place.enemySpawnDelay, () => spawnEnemy(stage.camps.enemy, false));
        return place.enemySpawnDelay + (place.extra?.battleStartDelay ?? defaultPause);
    }

    /// <summary>The player's side runs on to the next stage.</summary>
    public void runOff(int stageId)
    {
        foreach (var role in scene.fighters.of(battle.getStage(stageId)?.camps.ally).Where(static role => !role.unit.isDied))
        {
            role.removeControlEffect();
            role.resetPower();
            role.moveTo(role.node.position + role.node.forward * Config.battle.stagePassDistance, Config.battle.stagePassSecond);
        }
    }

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

    public void swapUnit(int unitId)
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
        float direction = old.baseDirection;
        var place = old.basePosition;
        Fighters.destroyUnitView(old);
        if (createUnit(unit) is not { } role) return;
        role.initPosition(direction, place);
        if (unit.isReserve) return;
        if (unit.isDied) role.procedureVisible = true;
        else role.spawn();
        if (role.bar != null) role.bar.visible = !unit.isDied;
    }

    public void switchStage(int unitId)
    {
        if (getRole(unitId) is not { } role) return;
        scene.marks.unselectUnit(unitId);
        if (campOf(role.unit) is not { area: not null } camp) return;
        placeAtSpot(role, camp, Math.Max(1, camp.initCount));
        if (!role.unit.isDied) role.born();
    }
}
