/*
 * Runs the ranked list of teams and the filters above it. onOpen shows the place through
 * showContent, then selects the first type, which sends the first query. Each later choice of
 * type, mode or option updates its own state and calls queryList, which empties the list and
 * dispatches an event for the current place. The answer returns by way of WindowStrategyListener,
 * which calls showList.
 */
using dbc;
using runtime.monster;
using runtime.walkthrough;
using static WALKTHROUGH_TYPE;
using DUNGEON_MODE = pb_walkthr.DUNGEON_MODE;

/// <summary>
/// How to get through a place: who waits there, and the teams that have done it. The player chooses by what these are ranked.
/// </summary>
public sealed partial class WindowStrategy : WindowBase
{
    [Part] AreaCurrency currencyArea;
    [Part] DataListVirtual summaryList, typeList, modeList, optionList;
    [Part] ScrollView summaryScroller;
    [Part] Node emptyObj;
    [Part] Button typeBtn, modeBtn, optionBtn, infoBtn;

    static readonly DUNGEON_MODE[] dungeonModes = [DUNGEON_MODE.DM_NORMAL, DUNGEON_MODE.DM_HEROIC];

    /// <summary>
    /// Filled by showContent. PASS stands first in each set, so index 0 can be selected on opening.
    /// </summary>
    WALKTHROUGH_TYPE[] walkthroughTypes = [PASS];
    WALKTHROUGH_TYPE sortType;
    DUNGEON_MODE dungeonMode;
    List<DungeonHeroicOption> heroicOptions = [];
    /// <summary>
    /// Null when the dungeon has no heroic options; the query then carries 0.
    /// </summary>
    DungeonHeroicOption? dungeonOption;

    protected override void onAwake()
    {
        base.onAwake();
        typeBtn.onClick = () => typeList.popup(typeBtn);
        modeBtn.onClick = () => modeList.popup(modeBtn);
        optionBtn.onClick = () => optionList.popup(optionBtn);
        typeList.type = modeList.type = optionList.type = LIST_SELECT_TYPE.ONE_SELECT;
        typeList.onSelect = onTypeSelected;
        modeList.onSelect = onModeSelected;
        optionList.onSelect = onOptionSelected;
        bindPages();
    }

    protected override void onOpen()
    {
        currencyArea.update();
        // Comes before showContent, which turns the mode button on again for a dungeon.
        emptyObj.active = modeBtn.node.active = optionBtn.node.active = false;
        summaryScroller.position = Vector2.One;
        showContent();
        // A single type leaves nothing to choose.
        typeBtn.node.active = walkthroughTypes.Length > 1;
        // Needs the types and the template from showContent, and sends the first query.
        onTypeSelected(0);
        sys.listen(PrepareEvent.CHECK_USER_MONSTER, onShowUserMonster);
    }

    protected override void onClose()
    {
        clearContent();
        sys.dispatch(QuestNotification.RECHECK_BATTLEPASS_ALL);
    }

    void onShowUserMonster(Monster monster) => View.open(WINDOW_ID.MONSTER_DETAIL, new PlacedMonster(monster, MONPLACE.REPLAY));

    /// <summary>What each list is about.</summary>
    public static string explain(WALKTHROUGH_TYPE type) => type switch
    {
        FAST => DBC.text.walkthrough_desc_fast,
        MF => DBC.text.walkthrough_desc_mf,
        DAMAGE => DBC.text.walkthrough_desc_damage,
        ENERGY => DBC.text.walkthrough_desc_energy,
        _ => DBC.text.walkthrough_desc_first,
    };

    void onTypeSelected(int index)
    {
        View.hidePopui();
        sortType = walkthroughTypes[index];
        typeBtn.label = typeList.offer(walkthroughTypes, sortType, DEFNAMES.WALKTHROUGH_TYPE);
        // A tower has its own words for PASS; other pairs use explain.
        infoBtn.tooltip = new() { position = TOOLTIP_POSITION.TOP, text = _towerFloor != null && sortType == PASS ? DBC.text.walkthrough_tower_desc_first : explain(sortType) };
        queryList();
    }

    void updateDungeonMode(DUNGEON_MODE mode)
    {
        dungeonMode = mode;
        modeList.fill([.. dungeonModes]);
        modeList.setSelectIndexMute(Array.IndexOf(dungeonModes, mode));
        modeBtn.label = DropdownRenderer.textOf(mode)!;
        optionBtn.node.active = mode == DUNGEON_MODE.DM_HEROIC;
        // The options belong to heroic mode only, so normal mode stops here with their button
        // hidden.
        if (mode != DUNGEON_MODE.DM_HEROIC) return;
        // The template is set here, because only initDungeon calls this or shows the mode button
        // that leads to it. A dungeon without options gives an empty list, and the label then says
        // none.
        heroicOptions = DBC.dungeonHeroicOptions.TryGetValue(_dungeonTemplate!.type, out var options) ? [.. options.Values] : [];
        optionList.fill([.. heroicOptions.Select(static option => option.name)]);
        updateDungeonOption(0);
    }

    void updateDungeonOption(int index)
    {
        // An index outside the list gives null instead of throwing, as index 0 does when there are
        // no options.
        dungeonOption = heroicOptions.ElementAtOrDefault(index);
        optionBtn.label = dungeonOption?.name ?? DBC.text.none;
        optionList.setSelectIndexMute(index);
    }

    void onModeSelected(int index)
    {
        View.hidePopui();
        // Switching to heroic also goes back to the first option, so the query after it asks for
        // that one.
        updateDungeonMode(dungeonModes[index]);
        queryList();
    }

    void onOptionSelected(int index)
    {
        View.hidePopui();
        updateDungeonOption(index);
        queryList();
    }

    void queryList()
    {
        // The old teams go at once, and the sign for an empty list waits until showList knows that
        // nothing was found.
        summaryList.fill([]);
        emptyObj.active = false;
        // The arguments must match the handlers in WindowStrategyListener by order and type. The
        // tower sends no sort, as it has just PASS.
        if (_dungeonTemplate != null) sys.dispatch(WalkthroughEvent.QUERY_DUNGEON, _dungeonTemplate.type, sortType, dungeonMode, dungeonOption?.number ?? 0);
        else if (_riftTemplate != null) sys.dispatch(WalkthroughEvent.QUERY_RIFT, _riftTemplate.id, sortType);
        else if (_attrgeonTemplate != null) sys.dispatch(WalkthroughEvent.QUERY_ATTRGEON, _attrgeonTemplate.school, sortType);
        else if (_towerFloor != null) sys.dispatch(WalkthroughEvent.QUERY_TOWER, _towerFloor.difficulty, _towerFloor.floor);
        else if (_festivalBattleTemplate != null) sys.dispatch(WalkthroughEvent.QUERY_FESTIVAL, _festivalBattleTemplate.id, sortType);
        else if (_religeonTemplate != null) sys.dispatch(WalkthroughEvent.QUERY_RELIGEON, _religeonTemplate.id, sortType);
    }

    /// <summary>
    /// Called by WindowStrategyListener for the answers to all six kinds of query.
    /// </summary>
    public void showList(List<WalkthroughRecord> records)
    {
        emptyObj.active = records.Count == 0;
        summaryList.fill(records);
        summaryScroller.position = Vector2.One;
    }
}
