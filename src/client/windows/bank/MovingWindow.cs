using runtime.monster;

/// <summary>The base of windows in which monsters change their place: those that are checked on one side go over to the other.</summary>
public abstract class MovingWindow : WindowBase
{
    [Part] protected DataListVirtual bagList, storageList;
    [Part] protected Button putBtn, takeBtn;
    [Part] protected ToggleButton selectBtn;
    [Part] AreaCurrency currency;

    protected static dbc.UIText texts => DBC.text;

    /// <summary>Those that can come back.</summary>
    protected abstract DataListVirtual takeList { get; }
    protected abstract void onPut(List<int> ids);
    protected abstract void onTake();

    protected override void onAwake()
    {
        base.onAwake();
        currency.types = [CURRENCY_TYPE.MOSNTER, CURRENCY_TYPE.GOLD, CURRENCY_TYPE.DIAMOND];
        foreach (var list in (DataListVirtual[])[bagList, takeList])
        {
            list.type = LIST_SELECT_TYPE.MULTI_CHECK;
            list.onSelect = list.onUnselect = onChecked;
        }
        bagList.onKeep = onPeek;
        putBtn.onClick = onPutClick;
        takeBtn.onClick = onTake;
        selectBtn.onClick = onAutoSelect;
    }

    void onChecked(int row) => updateButtons();
    protected void updateButtons() => (putBtn.disabled, takeBtn.disabled) = (bagList.selectDatas.Count == 0, takeList.selectDatas.Count == 0);

    void onPeek(int row)
    {
        if (bagList.datas![row] is Monster monster) View.open(WINDOW_ID.MONSTER_DETAIL, monster);
    }

    /// <summary>Each free bed is an empty cell.</summary>
    protected void showBag(List<Monster> monsters)
    {
        var bag = Runtime.monster.bag;
        bagList.fill([.. monsters, .. Enumerable.Repeat<Monster?>(null, monsters.Count < bag.capacity ? Math.Max(0, bag.capacity - bag.Count) : 0)]);
    }

    public void updateCurrency() => currency.update();

    public void uncheckBag()
    {
        bagList.setSelectIndexMute(-1);
        updateButtons();
    }

    public void uncheckStorage()
    {
        takeList.setSelectIndexMute(-1);
        updateButtons();
    }

    /// <summary>All who have not begun to grow yet, or have grown as far as their kind does.</summary>
    void onAutoSelect()
    {
        if (!selectBtn.selected)
        {
            uncheckBag();
            return;
        }
        for (int i = 0; i < bagList.datas!.Count; i++)
            if (bagList.datas[i] is Monster monster && isYoung(monster) && !bagList.selectDatas.Contains(monster)) bagList.selectedIndex = i;
    }

    static bool isYoung(Monster monster) =>
        (monster.star == monster.template.defaultStar || monster.template.familyId == DBC.monsterConstants.rainbowmonFamily) && !monster.hasGear
            && (monster.level == 1 || monster.level % 10 == 0);

    void onPutClick() => onPut([.. bagList.selectDatas.OfType<Monster>().Select(static monster => monster.id)]);

    /// <summary>Somebody has to stay with the player.</summary>
    protected static bool leavesSomebody(int count)
    {
        if (count < Runtime.monster.getMainList().Count) return true;
        View.prompt(texts.main_monsters_cant_empty);
        return false;
    }
}
