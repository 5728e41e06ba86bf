using runtime.rune;

/// <summary>The kinds of runes to filter by: one at a time, or several if the player likes that better.</summary>
[Templated]
public sealed class RuneTypeMenu : Component
{
    public delegate ref bool Switch();

    [Part] DataListVirtual typeFilterList;
    [Part] ToggleButton runeMultiBtn;

    RuneBtnData[] runeBtns = [];
    List<int> types = [];
    Switch isMulti;
    Func<int, int> countOf;
    Callback onTypeUpdate;

    protected override void onAwake()
    {
        runeBtns = [.. DBC.runeSchools.Values.SelectMany(static school => school.types.Prepend(school.typeAlmighty))
            .Select(static type => new RuneBtnData { type = RUNE_BTN_TYPE.TYPE, runeType = type })];
        typeFilterList.onClick = onTypeFilterChange;
        runeMultiBtn.onClick = onTypeModeChange;
    }

    /// <param name="types">Where the choice is kept; none means all.</param>
    /// <param name="isMulti">The setting for several at a time.</param>
    /// <param name="countOf">How many of a kind there are.</param>
    public void connect(List<int> types, Switch isMulti, Func<int, int> countOf, Callback onTypeUpdate) =>
        (this.types, this.isMulti, this.countOf, this.onTypeUpdate) = (types, isMulti, countOf, onTypeUpdate);

    public void popup(Button from)
    {
        ((Box)node).popup(from);
        updateFilterType();
        typeFilterList.fill(runeBtns);
        muteSelectTypeList();
        updateCounts();
    }

    void updateFilterType()
    {
        runeMultiBtn.selected = isMulti();
        typeFilterList.type = isMulti() ? LIST_SELECT_TYPE.MULTI_CHECK : LIST_SELECT_TYPE.ONE_CHECK;
    }

    void muteSelectTypeList()
    {
        typeFilterList.setSelectIndexMute(-1);
        foreach (int type in types) typeFilterList.setSelectIndexMute(Array.FindIndex(runeBtns, choice => choice.runeType == type));
    }

    public void updateCounts()
    {
        foreach (var (index, item) in typeFilterList.items) ((RuneTypeFilter)item).setCount(countOf(runeBtns[index].runeType));
    }

    void onTypeFilterChange(int row)
    {
        int type = runeBtns[row].runeType;
        bool isChosen = types.Contains(type);
        if (!isMulti())
        {
            View.hidePopui();
            types.Clear();
        }
        if (isChosen) types.Remove(type);
        else types.Add(type);
        onTypeUpdate();
    }

    /// <summary>What was chosen in the other way counts no longer.</summary>
    void onTypeModeChange()
    {
        isMulti() = runeMultiBtn.selected;
        Setting.gameplay.save();
        typeFilterList.setSelectIndexMute(-1);
        updateFilterType();
        types.Clear();
        onTypeUpdate();
    }
}
