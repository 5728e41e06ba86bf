using commdef;
using runtime.battle;
using runtime.continuous;
using setting.battle;

/// <summary>Where the battles are fought, against whom, and by whom.</summary>
public sealed partial class WindowBackground
{
    readonly List<UsingMonster> defaultMonsters = [];
    /// <summary>Only raids take a second team.</summary>
    Formation? formation1, formation2;

    IEnumerable<int> team => [.. formation1?.monsters ?? [], .. formation2?.monsters ?? []];

    void updateInfo()
    {
        (formation1, formation2) = (null, null);
        lootPage.setBattleType(run.location?.getBattleType() ?? BATTLE_TYPE.BTL_NONE);
        if (run.location is { } place) showPlace(place);
        else showPlace(DBC.text.expedition_unknown, 0, 0);
        defaultMonsters.Clear();
        defaultMonsters.AddRange(team.Select(Runtime.monster.get).OfType<runtime.monster.Monster>().Select(static monster => new UsingMonster(monster)));
    }

    void showPlace(BattleLocation place)
    {
        string below = " " + strutil.param(DBC.text.basement_n, place.floor);
        switch (place.getBattleType())
        {
            case BATTLE_TYPE.BTL_SCENARIO:
                var stage = DBC.scenarioFloors[place.scenarioId];
                formation1 = Setting.formation.getFormation(BATTLE_SCENE.SCENARIO);
                showPlace(stage.fullname, 3, stage.sceneId);
                showBoss(DBC.scenarioEnemies[stage.enemyId].getBoss()?.template ?? 0);
                break;
            case BATTLE_TYPE.BTL_DUNGEON:
                var dungeon = DBC.dungeonFloors[place.dungeonType][place.floor];
                formation1 = Setting.dungeon.getFormation(place.dungeonType);
                showPlace(DBC.dungeons[place.dungeonType].name + (place.floor < DBC.dungeonConstants.heroicFloor ? below : " " + DBC.text.heroic_mode), 4,
                    dungeon.sceneId);
                showKeeper(dungeon.enemyIds);
                break;
            case BATTLE_TYPE.BTL_ATTRGEON:
                var grotto = DBC.attrgeonFloors[place.attrgeonSchool][place.floor];
                formation1 = Setting.attrgeon.getFormation(place.attrgeonSchool);
                showPlace(DBC.attrgeons[place.attrgeonSchool].name + below, 3, grotto.sceneId);
                showKeeper(grotto.enemyIds);
                break;
            case BATTLE_TYPE.BTL_RELIGEON:
                var shrine = DBC.religeonFloors[place.religeonId][place.floor];
                formation1 = Setting.religeon.getFormation(place.religeonId);
                showPlace(DBC.religeons[place.religeonId].name + below, 4, shrine.sceneId);
                showKeeper(shrine.enemyIds);
                break;
            case BATTLE_TYPE.BTL_RIFT:
                formation1 = Setting.rift.getFormation(place.riftBossId);
                showPlace(DBC.monsters[place.riftBossId].name, 1, DBC.rifts[place.riftBossId].sceneId);
                showBoss(place.riftBossId);
                break;
            case BATTLE_TYPE.BTL_RAID:
                var raid = DBC.raids[place.raidSchool];
                (formation1, formation2) = (Setting.raid.getFormation(place.raidSchool, 1), Setting.raid.getFormation(place.raidSchool, 2));
                showPlace(raid.name, 1, raid.sceneId);
                bossIcon.sprite = Art.find(raid.icon);
                break;
        }
    }

    /// <param name="scene">0 for none.</param>
    void showPlace(string name, int waves, int scene)
    {
        locationLabel.text = name;
        for (int i = 0; i < waveObjs.Length; i++) waveObjs[i].active = i < waves;
        waveGroup.layout();
        placeImage.sprite = scene == 0 ? null : Art.find($"far_view {(scene - 1) % backgrounds} {DBC.scenes[scene].engineScene}");
        showBoss(0);
    }

    /// <summary>How many kinds of scenery are painted.</summary>
    const int backgrounds = 3;

    /// <summary>He waits in the last wave.</summary>
    void showKeeper(int[] waves) => showBoss(DBC.dungeonEnemies[waves[^1]].boss.template);

    void showBoss(int templateId)
    {
        bossIcon.sprite = DBC.monsters.TryGetValue(templateId, out var boss) ? MonsterArt.body(boss.display) : null;
        bossIcon.enabled = bossIcon.sprite != null;
    }
}
