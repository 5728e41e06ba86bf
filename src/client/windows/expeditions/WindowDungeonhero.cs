using commdef;

/// <summary>Makes the last floor of a dungeon harder, and what is found there better.</summary>
public sealed class WindowDungeonhero : WindowBase
{
    /// <summary>Whose options the rows show.</summary>
    public static DUNGEON_TYPE curDungeon = DUNGEON_TYPE.DUNG_GIANT;

    [Part] DataList categoryList;
    [Part] VerticalGroup vgroup;

    bool optionChanged;

    protected override void onOpen()
    {
        (curDungeon, optionChanged) = ((DUNGEON_TYPE)initParam!, false);
        categoryList.fill([.. DBC.dungeonHeroicCategories.Values]);
        vgroup.layout();
        sys.listen(DungeonEvent.HEROIC_OPTION_CHANGED, onHeroicOptionChanged);
        if (Setting.user.HMChecked) return;
        Setting.user.HMChecked = true;
        Setting.user.save();
    }

    protected override void onClose()
    {
        if (optionChanged) sys.dispatch(DungeonEvent.SAVE_HEROIC_OPTION, curDungeon);
    }

    void onHeroicOptionChanged() => optionChanged = true;
}
