using commdef;
using dbc;
using runtime.common;
using runtime.dungeon;
using runtime.religeon;

/// <summary>All dungeons, grottoes or shrines: who keeps them, what is found there, and the floors that lead down.</summary>
public sealed class WindowDungeon : WindowBase
{
    const int floors = 10, heroicFloors = 11;

    [Part] Text titleLabel, locationLabel;
    [Part] AreaCurrency areaCurrency;
    [Part] DataListVirtual typeList, floorList, dropList;
    [Part] HorizontalGroup dropGroup;
    [Part] Button rankBtn, helpBtn;
    /// <summary>The land outside, the hall, and its keeper.</summary>
    [Part] Image placeImage, hallImage, keeperImage;

    PanelItem itemPanel;
    BATTLE_TYPE _battleType;
    DungeonTemplate? _dungeon;
    AttrgeonTemplate? _attrdungeon;
    ReligeonTemplate? _religeon;

    protected override void onAwake()
    {
        base.onAwake();
        itemPanel = PanelBase.createModal<PanelItem>("panel_item", node);
        itemPanel.setOperate(false);
        dropList.onClick = openDropPanel;
        typeList.type = LIST_SELECT_TYPE.ONE_SELECT;
        typeList.onSelect = onTypeSelect;
        (helpBtn.onClick, rankBtn.onClick) = (onShowHelp, onRankClick);
    }

    protected override void onOpen()
    {
        updateCurrency();
        (_battleType, int index) = initParam switch
        {
            DungeonFloor floor => (BATTLE_TYPE.BTL_DUNGEON, (int)floor.type - 1),
            AttrgeonFloor floor => (BATTLE_TYPE.BTL_ATTRGEON, (int)floor.school - 1),
            ReligeonFloor floor => (BATTLE_TYPE.BTL_RELIGEON, floor.id - 1),
            BATTLE_TYPE type => (type, 0),
            _ => (BATTLE_TYPE.BTL_DUNGEON, 0)
        };
        titleLabel.text = DBC.getDefname(DEFNAMES.BATTLE_TYPE, _battleType);
        typeList.fill(_battleType switch
        {
            BATTLE_TYPE.BTL_ATTRGEON => [.. DBC.attrgeons.Values],
            BATTLE_TYPE.BTL_RELIGEON => [.. DBC.religeons.Values],
            _ => [.. DBC.dungeons.Values]
        });
        if (_battleType == BATTLE_TYPE.BTL_ATTRGEON) index = findOpen(index);
        typeList.setSelectIndexMute(index);
        onTypeSelect(index);
    }

    /// <summary>A grotto that is closed today gives way to the first one that is open.</summary>
    static int findOpen(int index)
    {
        var schedules = Runtime.attrgeon.schedules;
        if (schedules.GetValueOrDefault((SCHOOL)(index + 1)) is { remainTime.remainSecond: > 0 }) return index;
        return schedules.Values.FirstOrDefault(static schedule => schedule.remainTime.remainSecond > 0) is { } open ? (int)open.school - 1 : index;
    }

    public void updateCurrency() => areaCurrency.update();
    public void refreshList() => floorList.refresh();

    void onTypeSelect(int index)
    {
        _dungeon = null;
        _attrdungeon = null;
        _religeon = null;
        switch (typeList.datas![index])
        {
            case DungeonTemplate dungeon: onSelectDungeon(dungeon.type); break;
            case AttrgeonTemplate grotto: onSelectAttrDungeon(grotto.school); break;
            case ReligeonTemplate shrine: onSelectReligeon(shrine.id); break;
        }
    }

    void onSelectDungeon(DUNGEON_TYPE type)
    {
        _dungeon = DBC.dungeons[type];
        show(_dungeon.name, _dungeon.banner, DBC.dungeonFloors[type][1].sceneId, find(_dungeon.lootRuneType, DBC.runes));
        var dungeons = Runtime.dungeon;
        int cleared = dungeons.getFloor(type), last = dungeons.heroicDict.GetValueOrDefault(type) is { enable: true } ? heroicFloors
            : Math.Min(heroicFloors, DBC.dungeonConstants.heroicFloor - 1);
        List<object> rows = [.. Enumerable.Range(1, last).Select(floor =>
            new DungeonFloorInfo { dungeonType = type, floor = floor, clearOffset = floor - cleared, clearRewardGetted = dungeons.rewardHasReceived(type, floor) })];
        insertLessons(rows, type);
        fillFloors(rows, cleared);
    }

    /// <summary>Each stands before its floor, and keeps it shut until it is passed.</summary>
    static void insertLessons(List<object> rows, DUNGEON_TYPE type)
    {
        var lessons = DBC.trains.Values.Where(lesson => lesson.dungeonType == type && !lesson.invisibleInMap && !Runtime.train.clearedIds.Contains(lesson.id))
            .OrderBy(static lesson => lesson.scenarioId).ThenBy(static lesson => lesson.insertFloor).ThenBy(static lesson => lesson.id).ToList();
        if (lessons.Count == 0) return;
        foreach (var lesson in Enumerable.Reverse(lessons)) rows.Insert(Math.Clamp(lesson.insertFloor - 1, 0, rows.Count), lesson);
        int shut = lessons.Max(static lesson => lesson.insertFloor);
        if (rows.OfType<DungeonFloorInfo>().FirstOrDefault(row => row.floor == shut) is { } floor) floor.clearOffset++;
    }

    void onSelectAttrDungeon(SCHOOL school)
    {
        _attrdungeon = DBC.attrgeons[school];
        show(_attrdungeon.name, _attrdungeon.banner, DBC.attrgeonFloors[school][1].sceneId,
            [.. _attrdungeon.lootEssenceId.Where(static id => id != 0).Select(static id => new EssenceEntity { id = id })]);
        int cleared = Runtime.attrgeon.getFloor(school);
        fillFloors([.. Enumerable.Range(1, floors).Select(floor => new AttrdungeonFloorInfo { school = school, floor = floor, clearOffset = floor - cleared })], cleared);
    }

    void onSelectReligeon(int id)
    {
        _religeon = DBC.religeons[id];
        show(_religeon.name, _religeon.banner, DBC.religeonFloors[id][1].sceneId, find(_religeon.lootRelicCategory, DBC.relicCategories));
        int cleared = Runtime.religeon.getFloor(id);
        fillFloors([.. Enumerable.Range(1, floors).Select(floor => new ReligeonFloorInfo { id = id, floor = floor, clearOffset = floor - cleared })], cleared);
    }

    /// <summary>Some places have fewer kinds of finds than the table has room for.</summary>
    static object[] find<T>(int[] kinds, Dictionary<int, T> rows) where T : class => [.. kinds.Select(rows.GetValueOrDefault).OfType<T>()];

    /// <param name="banner">The small picture of the keeper; the large ones have the same number and colours.</param>
    void show(string name, string banner, int scene, object[] drops)
    {
        locationLabel.text = name;
        dropList.fill(drops);
        dropGroup.layout();
        string[] look = banner.Split(' ', 2);
        placeImage.sprite = Art.find($"keep {look[1][0]} {DBC.scenes[scene].engineScene}");
        hallImage.sprite = Art.find("keep_floor " + look[1]);
        keeperImage.sprite = Art.find("keeper " + look[1]);
    }

    void fillFloors(IReadOnlyList<object> rows, int cleared)
    {
        floorList.fill(rows);
        floorList.scrollTo(Math.Min(cleared, rows.Count - 1));
    }

    void openDropPanel(int index)
    {
        switch (dropList.datas![index])
        {
            case RuneTemplate rune: itemPanel.setRune(rune.type); break;
            case EssenceEntity essence: itemPanel.setEssence(essence.id, 0); break;
            case RelicCategory category: itemPanel.setRelicCategory(category.id); break;
        }
        itemPanel.popup();
    }

    void onShowHelp()
    {
        var constants = DBC.clientConstants;
        View.open(WINDOW_ID.HELPCONT, new GameSubhelpData
        {
            data = DBC.knowledgeHelps[constants.areaHelpId],
            subHelpId = _battleType switch { BATTLE_TYPE.BTL_ATTRGEON => constants.attrgeonHelpSubid, BATTLE_TYPE.BTL_RELIGEON => constants.religeonHelpId, _ => constants.dungeonHelpSubid }
        });
    }

    void onRankClick() => View.open(WINDOW_ID.STRATEGY, (object?)_dungeon ?? (object?)_attrdungeon ?? _religeon);
}
