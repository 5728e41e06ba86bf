/*
 * Fills the tabs for boss, minions and stages from whatever initParam holds. showContent picks an
 * init method by the parameter's type; that method keeps the template, says which walkthrough
 * types can be chosen and which tabs are hidden, and then hands names and ids to showBoss,
 * showMinions or stageList. The kept template decides later which query queryList sends, so
 * showContent has to run before the first query. clearContent forgets the template when the window
 * closes.
 */
using commdef;
using dbc;
using runtime.monster;
using static WALKTHROUGH_TYPE;

/// <summary>Who waits there: the boss, those around him, or the enemies wave by wave.</summary>
public sealed partial class WindowStrategy
{
    /// <summary>
    /// These are indexes into tabObjects, in the order in which bindPages lists them.
    /// </summary>
    const int bossTab = 0, minionTab = 1, stageTab = 2;

    [Part] AreaTab tabArea;
    [Part] ScrollView scroller, minionScroller, stageScroller;
    [Part] Text titleLabel, nameLabel, descLabel, name2Label, desc2Label;
    [Part] Image avatarIcon, attrIcon, avatar2Icon, attr2Icon;
    [Part] DataList skillList, skill2List, minionList;
    [Part] DataListVirtual stageList;
    [Part] Node boss2Group, minionEmptyObj;

    /// <summary>
    /// One of these six is set by an opening, and queryList asks for the first that is not null.
    /// </summary>
    DungeonTemplate? _dungeonTemplate;
    RiftTemplate? _riftTemplate;
    TowerFloor? _towerFloor;
    AttrgeonTemplate? _attrgeonTemplate;
    FestivalBattleTemplate? _festivalBattleTemplate;
    ReligeonTemplate? _religeonTemplate;

    void bindPages()
    {
        tabArea.tabObjects = [scroller.node, minionScroller.node, stageScroller.node];
        tabArea.onChange = _ => scroller.position = minionScroller.position = stageScroller.position = Vector2.One;
    }

    void clearContent()
    {
        // Without this a leftover would win over the next place: a dungeon kept from before would
        // be queried instead of a tower floor, since queryList looks at it first.
        _dungeonTemplate = null;
        _riftTemplate = null;
        _towerFloor = null;
        _attrgeonTemplate = null;
        _festivalBattleTemplate = null;
        _religeonTemplate = null;
    }

    /// <summary>Some challenges ask the player to have looked here.</summary>
    void showContent()
    {
        // The default for towers and festivals, which do not set their own types; it also drops
        // those of the previous opening.
        walkthroughTypes = [PASS];
        // A boxed enum does not match int, so a DUNGEON_TYPE cannot be taken for a rift id. A
        // parameter of another type sets no template, and then no query is sent.
        switch (initParam)
        {
            case DUNGEON_TYPE type: initDungeon(DBC.dungeons[type]); break;
            case DungeonTemplate dungeon: initDungeon(dungeon); break;
            case ReligeonTemplate shrine: initReligeon(shrine); break;
            case AttrgeonTemplate grotto: initAttrgeon(grotto); break;
            case int rift: initRift(DBC.rifts[rift]); break;
            case TowerFloor floor: initTower(floor); break;
            case FestivalBattleTemplate battle: initFestival(battle); break;
        }
    }

    void showTabs(int first, params int[] hidden)
    {
        // The tab in first must not be among the hidden ones.
        tabArea.hideIndexes(hidden);
        tabArea.selectIndex = first;
    }

    void initDungeon(DungeonTemplate dungeon)
    {
        (_dungeonTemplate, walkthroughTypes) = (dungeon, [PASS, FAST, MF]);
        Runtime.dungeon.infoChecked.Add(dungeon.type);
        showTabs(bossTab, stageTab);
        showBoss(dungeon.name, dungeon.bossId, dungeon.description, DBC.dungeonConstants.bossExtraSpell);
        // The minions are those of the highest floor: with floors 1 to 10, the enemies of floor
        // 10.
        showMinions(guards(DBC.dungeonFloors[dungeon.type].MaxBy(static floor => floor.Key).Value.enemyIds));
        // onOpen has hidden this button, so other places are left without modes.
        modeBtn.node.active = true;
        // Starts in normal mode. This sends no query itself; onOpen does that through
        // onTypeSelected once the content stands.
        updateDungeonMode(dungeonModes[0]);
    }

    void initReligeon(ReligeonTemplate shrine)
    {
        (_religeonTemplate, walkthroughTypes) = (shrine, [PASS, FAST, MF]);
        Runtime.religeon.infoChecked.Add(shrine.id);
        showTabs(bossTab, stageTab);
        showBoss(shrine.name, shrine.bossId, shrine.description, DBC.religeonConstants.bossExtraSpell);
        showMinions(guards(DBC.religeonFloors[shrine.id].MaxBy(static floor => floor.Key).Value.enemyIds));
    }

    void initAttrgeon(AttrgeonTemplate grotto)
    {
        (_attrgeonTemplate, walkthroughTypes) = (grotto, [PASS, FAST, ENERGY]);
        Runtime.attrgeon.infoChecked = true;
        showTabs(bossTab, stageTab);
        var boss = DBC.monsters[grotto.bossId];
        showBoss(strutil.aside(boss.name, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, boss.school)), boss.id, grotto.description, DBC.attrgeonConstants.bossExtraSpell);
        showMinions(guards(DBC.attrgeonFloors[grotto.school].MaxBy(static floor => floor.Key).Value.enemyIds));
    }

    void initRift(RiftTemplate rift)
    {
        (_riftTemplate, walkthroughTypes) = (rift, [PASS, DAMAGE, MF]);
        Runtime.rift.infoChecked.Add(rift.id);
        showTabs(bossTab, stageTab);
        var boss = DBC.monsters[rift.id];
        // A rift boss shows his hidden skills too.
        showBoss(boss.name, boss.id, boss.family.description, rift.boss.bossExtraSpell, withHidden: true);
        // The displayed creep leads, then the rift's own minions. A rift without a row in
        // riftMinions adds none.
        showMinions([rift.displayCreepId, .. DBC.riftMinions.GetValueOrDefault(rift.id)?.monsters ?? []]);
    }

    void initTower(TowerFloor floor)
    {
        _towerFloor = floor;
        // A tower floor has only its waves to show, so the other two tabs go.
        showTabs(stageTab, bossTab, minionTab);
        titleLabel.text = strutil.aside(strutil.param(DBC.text.basement_n, strutil.prezero(floor.floor, 2)), DBC.getDefname(DEFNAMES.TOWER_DIFFICULTY, floor.difficulty));
        // Zeros are dropped before the numbering, so the indexes have no gaps: ids 5, 0, 7 become
        // 5 at 0 and 7 at 1. A floor without a theme gives an empty list.
        stageList.fill([.. (Runtime.tower.getTheme(floor.difficulty, floor.floor)?.enemies ?? []).Where(static id => id != 0)
            .Select((id, i) => DBC.towerEnemies[id].at(i, floor))]);
    }

    void initFestival(FestivalBattleTemplate battle)
    {
        _festivalBattleTemplate = battle;
        // Survival keeps the stages alone. A linear battle hides the stages, a tagteam battle the
        // minions, and other kinds hide nothing.
        if (battle.type == FESTIVAL_BATTLE_TYPE.FBT_SURVIVAL) showTabs(stageTab, bossTab, minionTab);
        else showTabs(bossTab, battle.type switch { FESTIVAL_BATTLE_TYPE.FBT_LINEAR => [stageTab], FESTIVAL_BATTLE_TYPE.FBT_TAGTEAM => [minionTab], _ => [] });
        // Where bossId names no monster, only the title is written and the second form is passed
        // over.
        if (DBC.monsters.TryGetValue(battle.bossId, out var boss)) showBoss(battle.fullname, boss.id, boss.family.description, 0);
        else titleLabel.text = battle.fullname;
        // Has to follow showBoss, which switches boss2Group off.
        if (boss?.stance is { } stance) showSecondForm(boss, stance);
        // Only linear battles list minions: the creeps of each enemy group that is not 0.
        showMinions(battle.type != FESTIVAL_BATTLE_TYPE.FBT_LINEAR ? [] : DBC.festivalLinearBattles[battle.id].enemyIds.Where(static id => id != 0)
            .SelectMany(static id => DBC.festivalLinearEnemies[id].creeps).Select(static creep => creep.template));
        stageList.fill(battle.type != FESTIVAL_BATTLE_TYPE.FBT_TAGTEAM ? []
            : [.. DBC.festivalTagteamBattles[battle.id].enemyIds.Where(static id => id != 0).Select(static id => DBC.festivalTagteamEnemies[id])]);
    }

    /// <param name="extraSkill">One that it has only here; 0 for none.</param>
    void showBoss(string title, int template, string description, int extraSkill, bool withHidden = false)
    {
        boss2Group.active = false;
        // A monster made just for display, to read its art and skills from.
        var boss = new Monster(template, 0, 0);
        // He has learned all that there is to his skills.
        boss.maximunSkill();
        titleLabel.text = title;
        nameLabel.text = boss.template.name;
        descLabel.text = strutil.format(description);
        (avatarIcon.sprite, attrIcon.sprite) = (MonsterArt.body(boss.display), Config.sprite.getSchoolIcon(boss.template.school));
        List<object?> skills = [.. boss.skills.Where(skill => withHidden || !skill.template.isHidden)];
        // Looks through all his skills, not the filtered list, so one that he already has but
        // hides is not added either.
        if (extraSkill > 0 && !boss.skills.Exists(skill => skill.templateId == extraSkill)) skills.Add(new Skill(extraSkill, 1, template));
        skillList.fill(skills);
        scroller.position = Vector2.One;
    }

    void showSecondForm(MonsterTemplate template, MonsterStance form)
    {
        boss2Group.active = true;
        var boss = new Monster(template.id, 0, 0);
        // The stance is set before the skills are raised and listed, so that they are read in this
        // form. Unlike in showBoss, hidden ones are not filtered out.
        boss.setStance(form.stance);
        boss.maximunSkill();
        (name2Label.text, desc2Label.text) = (strutil.aside(template.name, form.stanceName), strutil.format(form.description));
        (avatar2Icon.sprite, attr2Icon.sprite) = (Atlas.chara?.get(form.icon), Config.sprite.getSchoolIcon(template.school));
        skill2List.fill(boss.skills);
    }

    /// <summary>Who fights beside the boss, and who comes before him.</summary>
    static IEnumerable<int> guards(int[] enemyIds)
    {
        // A 0 marks an unused place and would have no row to look up.
        var groups = enemyIds.Where(static id => id != 0).Select(static id => DBC.dungeonEnemies[id]).ToList();
        // Goes group by group, wards before creeps; repeated templates remain until showMinions
        // removes them.
        return groups.SelectMany(static group => group.wards.Concat(group.creeps)).Select(static enemy => enemy.template);
    }

    void showMinions(IEnumerable<int> templates)
    {
        // Ids 3, 0, 5, 3 give two rows, 3 and 5.
        minionList.fill([.. templates.Where(static id => id != 0).Distinct().Select(static id => new Monster(id, 0, 0))]);
        minionScroller.position = Vector2.One;
        minionEmptyObj.active = minionList.datas.Count == 0;
    }
}
