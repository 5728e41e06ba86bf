/*
 * Sets the window up for the kind of place that was opened and fills the enemy side. initMode
 * picks one init method, which calls begin for the steps all kinds share and then puts the enemies
 * in the slots that begin created. Heroic dungeon floors take another path: their enemies are
 * rebuilt from the enabled options, at the start and whenever an option changes.
 */
using commdef;
using dbc;
using runtime.common;

/// <summary>The four kinds of places that share this window.</summary>
public sealed partial class WindowPrepare
{
    /// <summary>
    /// The first place is the centre, the second 200 to the left and the third 200 to the right.
    /// </summary>
    static readonly Vector2[] teamDungeonPositions = [default, new(-200, 0), new(200, 0)];

    /// <summary>
    /// The limit itself counts: with a heroicFloor of 11, floor 11 is heroic and floor 10 isn't.
    /// </summary>
    bool isHeroic => dungeon != null && dungeon.floor >= DBC.dungeonConstants.heroicFloor;

    void initMode()
    {
        strategyBtn.node.active = scenario == null;
        deckBtn.node.active = dungeon != null;
        heroicBtn.node.active = isHeroic;
        ruleLabel.text = "";
        if (scenario != null) initScenario(scenario);
        else if (dungeon != null) initDungeon(dungeon);
        else if (attrgeon != null) initattrgeon(attrgeon);
        else if (religeon != null) initReligeon(religeon);
        // On a heroic floor initDungeon has just filled the list of options; elsewhere it is
        // emptied and its background hidden.
        if (isHeroic) return;
        heroicList.fill(null);
        heroicListBg.active = false;
    }

    /// <summary>A team of this size, and the enemies in their places.</summary>
    void begin(BATTLE_SCENE scene, BATTLE_TYPE type, string name, SCHOOL school, int size, setting.battle.Formation saved, Vector2[] enemyPlaces)
    {
        // Scene, battle type and school are stored first because costs, rates and battlePlace are
        // worked out from them. The saved formation and the new builder must be there before
        // updateFormation, and the enemy slots before the caller fills them.
        curScene = scene;
        _battleType = type;
        titleLabel.text = name;
        _localSchool = school;
        MonsterHelper.pushUIBattleScene(scene);
        leaderLabel.setScene(scene);
        currencyArea.setStyle(CURRENCY_TYPE.ENERGY, scene == BATTLE_SCENE.DUNGEON ? CURRENCY_TYPE.LUCKYCHARM : CURRENCY_TYPE.NONE,
            CURRENCY_TYPE.NONE, CURRENCY_TYPE.NONE);
        curFormation = saved;
        _builder = new(scene, size, MONPLACE.PREPARE);
        updateFormation();
        createEnemySlots(enemyPlaces);
    }

    void initScenario(ScenarioFloor floor)
    {
        var chapter = DBC.scenarios[floor.chapterId];
        var enemies = DBC.scenarioEnemies[floor.enemyId].getList();
        // The layout is looked up by the number of enemies and held to the last entry: with 5
        // layouts, 3 enemies use index 3 and 7 enemies use index 4.
        begin(BATTLE_SCENE.SCENARIO, BATTLE_TYPE.BTL_SCENARIO, chapter.name, chapter.school, DBC.scenarioConstants.battleMonsterMax,
            Setting.formation.getFormation(BATTLE_SCENE.SCENARIO), teamPositions[Math.Min(enemies.Length, teamPositions.Length - 1)]);
        locationLabel.text = strutil.aside(strutil.param(DBC.text.n_floor, floor.floor), DBC.getDefname(DEFNAMES.DIFFICULTY, floor.difficulty));
        updateEnemySlots(enemies);
    }

    void initDungeon(DungeonFloor floor)
    {
        var place = DBC.dungeons[floor.type];
        begin(BATTLE_SCENE.DUNGEON, BATTLE_TYPE.BTL_DUNGEON, place.name, place.school, DBC.dungeonConstants.battleMonsterMax,
            Setting.dungeon.getFormation(floor.type), teamDungeonPositions);
        locationLabel.text = isHeroic ? DBC.text.heroic_dungeon : strutil.param(DBC.text.basement_n, floor.floor);
        if (!isHeroic)
        {
            // In a row of 5, 8, 0, 0 the last id that isn't 0 is 8, so wave 8 is shown. A row of
            // zeros alone would make Last throw.
            updateEnemySlots(waveOf(floor.enemyIds));
            return;
        }
        // The button stays highlighted on opening until HMChecked is set in the user's settings.
        heroicBtn.highlighted = !Setting.user.HMChecked;
        updateDungeonHeroicEnemies();
    }

    void initattrgeon(AttrgeonFloor floor)
    {
        var place = DBC.attrgeons[floor.school];
        begin(BATTLE_SCENE.ATTRGEON, BATTLE_TYPE.BTL_ATTRGEON, place.name, place.school, DBC.attrgeonConstants.battleMonsterMax,
            Setting.attrgeon.getFormation(floor.school), teamDungeonPositions);
        locationLabel.text = strutil.param(DBC.text.basement_n, floor.floor);
        string school = strutil.warp(DBC.getDefname(DEFNAMES.SCHOOL_TYPE, floor.school), Config.color.getSchoolColor(floor.school));
        ruleLabel.text = strutil.param(DBC.text.only_n_school_can_battle, school);
        updateEnemySlots(waveOf(floor.enemyIds));
        // The alert needs a schedule whose remaining time has run down to 0 or below. Without a
        // schedule or a remainTime the pattern doesn't match and the window stays open.
        if (Runtime.attrgeon.schedules.GetValueOrDefault(floor.school)?.remainTime is { remainSecond: <= 0 })
            View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.attrgeon_closed, onOK = Handler.make(close) });
    }

    void initReligeon(ReligeonFloor floor)
    {
        var place = DBC.religeons[floor.id];
        begin(BATTLE_SCENE.RELIGEON, BATTLE_TYPE.BTL_RELIGEON, place.name, place.school, DBC.religeonConstants.battleMonsterMax,
            Setting.religeon.getFormation(floor.id), teamDungeonPositions);
        locationLabel.text = strutil.param(DBC.text.basement_n, floor.floor);
        updateEnemySlots(waveOf(floor.enemyIds));
    }

    /// <summary>Those who wait at the end. A row may name fewer waves than are fought, since they come again.</summary>
    static Enemy[] waveOf(int[] enemyIds) => DBC.dungeonEnemies[enemyIds.Last(static id => id != 0)].getList();

    void updateEnemySlots(Enemy[] enemies)
    {
        // Goes by slots, not enemies: slots left over get null and are refreshed too, so no enemy
        // of an earlier call stays in them. Enemies beyond the last slot aren't shown.
        for (int i = 0; i < rivalSlots.Count; i++)
        {
            rivalSlots[i].enemy = enemies.ElementAtOrDefault(i);
            rivalSlots[i].refresh();
        }
    }

    void onHeroicOptionChanged()
    {
        if (isHeroic) updateDungeonHeroicEnemies();
        // The heroic decrease is part of the rate, so the label has to follow the options.
        updateMFLabel();
    }

    /// <summary>The chosen options change what the boss and its guards can do.</summary>
    void updateDungeonHeroicEnemies()
    {
        // The wrappers are made anew on each call, and the options are applied to them from
        // scratch. A switched-off option therefore leaves no skill behind.
        var enemies = waveOf(dungeon!.enemyIds);
        var wards = enemies.Where(static enemy => enemy.type == UNIT_TYPE.UNIT_WARD).Select(static enemy => new HeroicEnemy(enemy)).ToList();
        // If a wave names several bosses the last one is taken; without any, boss is null and the
        // boss options have no effect.
        var boss = enemies.Where(static enemy => enemy.type == UNIT_TYPE.UNIT_BOSS).Select(static enemy => new HeroicEnemy(enemy)).LastOrDefault();
        // The boss goes first to get the first slot, and the wards follow in the order of the
        // wave.
        List<HeroicEnemy> all = boss == null ? wards : [boss, .. wards];
        var options = Runtime.dungeon.heroicDict[dungeon.type].options.FindAll(static option => option.enabled);
        foreach (var option in options.Select(static option => option.template))
            switch (option.optionType)
            {
                case DUNGEON_HEROIC_OPTION.DHO_BOSS_ADD_SPELL: boss?.newSkills.Add(option.optionParam1); break;
                // Parameters 12 and 15 make 15 stand in for skill 12. The guard is needed because
                // storing into replaceSkills would throw without a boss.
                case DUNGEON_HEROIC_OPTION.DHO_BOSS_REPLACE_SPELL_NUMBER when boss != null: boss.replaceSkills[option.optionParam1] = option.optionParam2; break;
                // The parameters are shifted by one here: the first picks the wards by template,
                // the second is the skill replaced and the third its replacement. Wards of the
                // same template all get it.
                case DUNGEON_HEROIC_OPTION.DHO_TOWER_REPLACE_SPELL_NUMBER:
                    foreach (var ward in wards.Where(ward => ward.info.template == option.optionParam1)) ward.replaceSkills[option.optionParam2] = option.optionParam3;
                    break;
                case DUNGEON_HEROIC_OPTION.DHO_ALL_ENEMY_ADD_SPELL:
                    foreach (var enemy in all) enemy.newSkills.Add(option.optionParam1);
                    break;
            }
        heroicList.fill(options);
        heroicListBg.active = options.Count > 0;
        for (int i = 0; i < rivalSlots.Count; i++)
        {
            // Null for the slots past the last enemy, which clears them.
            rivalSlots[i].heroicEnemy = all.ElementAtOrDefault(i);
            rivalSlots[i].refresh();
        }
    }


    protected override void onStrategyClick()
    {
        // A dungeon is passed by its type, the other two by their records. The story has no
        // branch, and initMode hides the button there.
        if (dungeon != null) View.open(WINDOW_ID.STRATEGY, dungeon.type);
        else if (attrgeon != null) View.open(WINDOW_ID.STRATEGY, DBC.attrgeons[attrgeon.school]);
        else if (religeon != null) View.open(WINDOW_ID.STRATEGY, DBC.religeons[religeon.id]);
    }

    void onHeroicClick()
    {
        if (dungeon == null) return;
        heroicBtn.highlighted = false;
        View.open(WINDOW_ID.DUNGEONHERO, dungeon.type);
    }
}
