using runtime.monster;

/// <summary>Asks for monsters, one a tap.</summary>
public sealed class WindowMonbag : WindowBase
{
    [Part] Text titleLabel;
    [Part] Node emptyLabel;
    [Part] DataListVirtual list;
    [Part] ToggleButton reserveBtn;

    MonbagData? request;

    protected override void onAwake()
    {
        base.onAwake();
        list.registerDeco([ITEM_DECORATER.STATUS]);
        list.onClick = onPick;
        list.onKeep = onPeek;
        reserveBtn.onClick = build;
    }

    protected override void onOpen()
    {
        request = initParam as MonbagData;
        reserveBtn.node.active = request is { monsters: null };
        reserveBtn.selected = false;
        titleLabel.text = string.IsNullOrEmpty(request?.title) ? DBC.text.select_monster : request.title;
        build();
    }

    protected override void onClose() => request?.onClose?.Invoke();

    void build()
    {
        if (request == null) return;
        List<Monster> monsters = request.monsters ?? (reserveBtn.selected ? Runtime.monster.getReserveList() : Runtime.monster.getMainList());
        list.datas = monsters;
        refreshList();
        emptyLabel.active = monsters.Count == 0;
        if (request.defaultSelectId >= 1) list.setSelectIndexMute(monsters.FindIndex(monster => monster.id == request.defaultSelectId));
    }

    public void refreshList()
    {
        list.refresh();
        list.decorateAll(ITEM_DECORATER.STATUS, (int)(request?.status ?? 0));
    }

    public void updateMonster(Monster monster) => list.update(monster);

    void onPick(int row)
    {
        if (list.datas?[row] is Monster monster) request?.callback?.Invoke(monster);
        if (request?.autoClose == true) close();
    }

    void onPeek(int row) => View.open(WINDOW_ID.MONSTER_DETAIL, list.datas![row]);
}
