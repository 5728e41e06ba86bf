using runtime.common;
using runtime.monster;

/// <summary>The player's monsters, and who may be used up.</summary>
public sealed partial class WindowModify
{
    [Part] DataListVirtual list;
    [Part] ToggleButton showNormalBtn, showWispBtn;
    [Part] Button reserveBtn;

    List<Monster> shown = [], reserveDatas = [];

    void bindList()
    {
        list.type = LIST_SELECT_TYPE.NO_SELECT;
        list.registerDeco([ITEM_DECORATER.STATUS]);
        (list.onClick, list.onKeep) = (onMonsterClick, onPeekMonster);
        (showNormalBtn.onClick, showWispBtn.onClick, reserveBtn.onClick) = (onShowClicked, onShowClicked, onReserveClick);
    }

    bool isWanted(Monster monster) => monster.template.familyId == DBC.monsterConstants.rainbowmonFamily ? showWispBtn.selected : showNormalBtn.selected;

    public void refreshList()
    {
        shown = Runtime.monster.getMainList().FindAll(isWanted);
        reserveDatas = Runtime.monster.getReserveList().FindAll(isWanted);
        reserveBtn.node.active = reserveDatas.Count > 0;
        list.datas = shown;
        list.refresh();
        list.decorateAll(ITEM_DECORATER.STATUS, (int)MONPLACE.POWERUP);
    }

    void onShowClicked()
    {
        refreshList();
        list.scroller?.position = Vector2.Zero;
        refreshShowBtns();
    }

    /// <summary>One kind has to stay.</summary>
    void refreshShowBtns() => (showNormalBtn.disabled, showWispBtn.disabled) = (!showWispBtn.selected, !showNormalBtn.selected);

    void onReserveClick() =>
        View.open(WINDOW_ID.MONBAG, new MonbagData { title = texts.reserve_monsters, monsters = reserveDatas, status = MONPLACE.POWERUP, callback = onMonsterSelect });

    void onPeekMonster(int row) => onShowMonsterDetail(shown[row]);
    void onMonsterClick(int row) => onMonsterSelect(shown[row]);

    void onMonsterSelect(Monster monster)
    {
        if (monster == curMonster) cancelTarget();
        else if (monster.getPowerupData().isMaterial) cancelMaterial(monster);
        else if (!hasTarget() && isEvolving && checkCanEvolve(monster) is { } unfit) View.prompt(unfit);
        else if (!hasTarget()) setTarget(monster);
        else if (checkCanHelp(monster) is not { } reason) addMaterial(monster);
        else if (monster.mark > 0 && reason == texts.cannot_select_by_mark) unlockMonster(monster);
        else View.prompt(reason);
    }

    /// <summary>Why it must stay; null if it may be used up.</summary>
    static string? checkCanConsume(Monster monster) =>
        monster.isRep ? texts.monster_is_rep
        : monster.inArena ? texts.monster_in_arena_defense
        : monster.inAiarena ? texts.monster_in_aiarena_defense
        : monster.inGwar ? texts.monster_in_guild_defense
        : monster.inSiege ? texts.monster_in_siege_defense
        : monster.mark >= 1 ? texts.cannot_select_by_mark
        : monster.inBattle ? texts.monster_in_battle : null;

    static void unlockMonster(Monster monster) =>
        View.open(WINDOW_ID.CONFIRM, new ConfirmData { content = texts.unlock_monster_confirm, onYes = Handler.make(unmark, monster.id) });

    static void unmark(int monster) => sys.dispatch(MonsterEvent.MARK, monster, 0);

    public void refreshLock()
    {
        foreach (var monster in Runtime.monster.bag)
            monster.getPowerupData().isLock = hasTarget() ? monster != curMonster && checkCanHelp(monster) != null : isEvolving && checkCanEvolve(monster) != null;
    }
}
