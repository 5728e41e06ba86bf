/*
 * Shows one category of heroic options as a multi-select list and writes the player's choices
 * straight into the option objects. refresh gets the options of the category for
 * WindowDungeonhero.curDungeon, fills the list, then sets the ticks and the limit from their
 * enabled flags. A tap runs through set, which changes the flag, works out the limit again and
 * dispatches HEROIC_OPTION_CHANGED.
 */
using dbc;
using runtime.dungeon;

/// <summary>Some options for the heroic floor, of which the player may take a few. They change the battle that he prepares at once.</summary>
public sealed class DungeonHeroicCategoryRenderer : ListItem
{
    [Part] VerticalGroup vgroup;
    [Part] Image iconImage;
    [Part] Text nameLabel;
    [Part] DataListVirtual optionList;

    new DungeonHeroicCategory? data;
    List<DungeonHeroicOptionVO> options = [];

    protected override void onAwake()
    {
        optionList.type = LIST_SELECT_TYPE.MULTI_CHECK;
        (optionList.onSelect, optionList.onUnselect) = (onSelectOption, onUnselectOption);
        optionList.registerDeco(["inactive"]);
    }

    public override void refresh()
    {
        data = base.data as DungeonHeroicCategory;
        if (data == null) return;
        iconImage.sprite = Atlas.symbol?.get(data.icon);
        nameLabel.text = data.name + (data.maxEnableCount > 0 ? strutil.param(DBC.text.max_select_n_count, data.maxEnableCount) : "");
        optionList.multiLimit = data.maxEnableCount;
        options = Runtime.dungeon.heroicDict[WindowDungeonhero.curDungeon].getByCategory(data.id);
        optionList.fill(options);
        vgroup.layout();
        autoCheck();
        checkLimit();
    }

    void autoCheck()
    {
        optionList.setSelectIndexMute(-1);
        for (int i = 0; i < options.Count; i++)
            if (options[i].enabled) optionList.setSelectIndexMute(i);
    }

    /// <summary>With enough of them chosen, the others wait until one is given back.</summary>
    void checkLimit()
    {
        optionList.clearDecorate();
        // A maxEnableCount below 1 means no limit. With a limit of 2 and two options enabled, 2 is
        // not below 2, so the options that are not enabled become inactive. Enabled ones stay
        // free, or nothing could be given back.
        if (data!.maxEnableCount < 1 || options.Count(static option => option.enabled) < data.maxEnableCount) return;
        foreach (var option in options.Where(static option => !option.enabled)) optionList.decorate(option, "inactive", 1);
    }

    void onSelectOption(int index) => set(index, true);
    void onUnselectOption(int index) => set(index, false);

    void set(int index, bool enabled)
    {
        // The index counts within options, so that list must keep the order in which it was last
        // filled into optionList.
        options[index].enabled = enabled;
        checkLimit();
        sys.dispatch(DungeonEvent.HEROIC_OPTION_CHANGED);
    }
}
