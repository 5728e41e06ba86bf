using runtime.common;
using runtime.monster;
using runtime.rta;

/// <summary>
/// Two players choose their monsters against each other: they call them by turns, send one of the rival's home, and name a reserve
/// and a leader. The server leads through it; this window shows the record of the match and tells what the player wants.
/// </summary>
public sealed partial class WindowPrerta : WindowBase
{
    [Part] AreaCurrency currencyArea;
    [Part] Text typeLabel, myNameLabel, rivalNameLabel;
    [Part] TierStar myTierBar, rivalTierBar;
    [Part] HorizontalGroup myGroup, rivalGroup;
    [Part] Box totalBlocker, formationContent, selfContainer, enemyContainer;
    [Part] LeaderLabel selfLeader, enemyLeader;
    [Part] DataListVirtual monsterList;
    [Part] Button commonBtn, reserveBtn, settingBtn;

    SortedDictionary<int, PrepareSlotRTA> mySlots = [], enemySlots = [], p1Slots = [], p2Slots = [];
    RTAMatch? data;
    RTAFormation formation = null!, formationEnemy = null!;

    /// <summary>Whose monsters nobody can call any more.</summary>
    readonly HashSet<int> usedTemplates = [];
    bool canSelectMonster;

    protected override void onAwake()
    {
        base.onAwake();
        currencyArea.types = [CURRENCY_TYPE.INVITATION_RTA];
        monsterList.registerDeco([ITEM_DECORATER.STATUS]);
        monsterList.onClick = row => onBagMonsterClicked((Monster)monsterList.datas![row]!);
        monsterList.onKeep = row => View.open(WINDOW_ID.MONSTER_DETAIL, monsterList.datas![row]);
        (promptBtn.onClick, settingBtn.onClick) = (onConfirmClicked, static () => View.open(WINDOW_ID.BATTLESETTING, BATTLE_SCENE.RTA));
        commonBtn.onClick = () => openBag(DBC.text.main_monsters, Runtime.monster.getMainListWithoutRta());
        commonBtn.onDisableClick = static () => View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.fav_mon_not_set, isUrgent = true });
        reserveBtn.onClick = () => openBag(DBC.text.reserve_monsters, Runtime.monster.getReserveListWithoutRta());
        (mySlots, enemySlots) = (BanpickPlaces.create(selfContainer, false), BanpickPlaces.create(enemyContainer, true));
    }

    /// <summary>Another list may still lie below: the duel has come while the player was at something else.</summary>
    void openBag(string title, List<Monster> monsters) =>
        View.reopen(WINDOW_ID.MONBAG, new MonbagData { title = title, monsters = monsters, status = MONPLACE.PREPARE, callback = onBagMonsterClicked });

    protected override void onOpen()
    {
        foreach (var monster in Runtime.monster.bag) monster.prepareData = new();
        View.masker.opening(0);
        selfLeader.setScene(BATTLE_SCENE.ARENA);
        enemyLeader.setScene(BATTLE_SCENE.ARENA);
        MonsterHelper.pushUIBattleScene(BATTLE_SCENE.ARENA);
        typeLabel.text = "";
        emptySlots();
        (totalBlocker.active, promptBtn.disabled) = (true, true);
        selfLeader.setEmpty();
        enemyLeader.setEmpty();
        setData();
        if (data != null && data.phase != BP_PHASE.PREPARE)
        {
            formationContent.active = true;
            fpContent.active = totalBlocker.active = false;
        }
        updatePhase();
        currencyArea.update();
        var favourites = Runtime.monster.getRTAList();
        commonBtn.disabled = favourites.Count == 0;
        monsterList.fill(favourites.Count == 0 ? Runtime.monster.getMainList() : favourites);
        refreshList();
        sys.listen(PrepareEvent.CLICK_BPSLOT, onClickSlot);
        sys.listen(PrepareEvent.CHECK_BPSLOT, onCheckSlot);
    }

    void emptySlots()
    {
        foreach (var slot in mySlots.Values.Concat(enemySlots.Values))
        {
            ((Box)slot.node).anchored = default;
            slot.data = null;
            slot.refresh();
        }
    }

    protected override void onClose()
    {
        foreach (var monster in Runtime.monster.bag) monster.prepareData = null;
        emptySlots();
        curCountdown = null;
        cancel(displaySlots);
        MonsterHelper.popUIBattleScene();
    }

    public void setData()
    {
        data = Runtime.rta.match;
        if (data == null) return;
        long me = Runtime.user.id;
        bool isFirst = data.player1.userId == me;
        (formation, formationEnemy) = isFirst ? (data.formation1, data.formation2) : (data.formation2, data.formation1);
        var (own, rival) = isFirst ? (data.player1, data.player2) : (data.player2, data.player1);
        (myNameLabel.text, rivalNameLabel.text) = (own.name, rival.name);
        myTierBar.setTier(own.tier);
        rivalTierBar.setTier(rival.tier);
        myGroup.layout();
        rivalGroup.layout();
        (p1Slots, p2Slots) = isFirst ? (mySlots, enemySlots) : (enemySlots, mySlots);
        fill(p1Slots, data.formation1, data.isFirstPick(data.player1.userId));
        fill(p2Slots, data.formation2, !data.isFirstPick(data.player1.userId));
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    static void fill(SortedDictionary<int, PrepareSlotRTA> slots, RTAFormation formation, bool picksFirst)
    {
        foreach (var (number, slot) in slots)
        {
            ((Box)slot.node).anchored = BanpickPlaces.of(number, picksFirst);
            slot.data = formation.monsters.GetValueOrDefault(number);
            slot.refresh();
        }
        if (slots.TryGetValue(formation.banSlot, out var banned)) banned.isBanned(true);
        if (slots.TryGetValue(formation.reserveSlot, out var reserve)) reserve.setReserve(true);
        if (slots.TryGetValue(formation.leaderSlot, out var leader)) leader.setLeader(true);
    }

    /// <summary>Says of each monster whether it can be called now.</summary>
    void checkFormation()
    {
        if (data == null) return;
        canSelectMonster = isMyTurn && data.pickingSlots.Exists(slot => formation.monsters.GetValueOrDefault(slot) == null);
        HashSet<int> ofTurn = isMyTurn ? [.. data.pickingSlots.Select(slot => formation.monsters.GetValueOrDefault(slot)).OfType<BanpickMonster>()
            .Select(static monster => monster.id)] : [];
        HashSet<int> own = [.. formation.monsters.Values.OfType<BanpickMonster>().Select(static monster => monster.id)];
        usedTemplates.Clear();
        usedTemplates.UnionWith(formation.monsters.Values.Concat(formationEnemy.monsters.Values).OfType<BanpickMonster>().Select(static monster => monster.template.id));
        foreach (var monster in Runtime.monster.bag)
        {
            var status = monster.getPrepareData();
            bool isUsed = usedTemplates.Contains(monster.template.id);
            status.isChecked = own.Contains(monster.id);
            status.isBanned = isUsed && !status.isChecked;
            status.isNotavailable = !ofTurn.Contains(monster.id) && (isUsed || !canSelectMonster);
        }
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    public void refreshList()
    {
        monsterList.refresh();
        monsterList.decorateAll(ITEM_DECORATER.STATUS, (int)MONPLACE.PREPARE);
    }

    bool isMyTurn => data is { phase: BP_PHASE.PICK } && data.operatingUserId == Runtime.user.id;

    void onBagMonsterClicked(Monster monster)
    {
        if (!isMyTurn) promptAnim.trigger(Trigger.Shake);
        else if (monster.prepareData?.isChecked == true) sys.dispatch(BanpickEvent.REMOVE_MONSTER, monster.id);
        else if (usedTemplates.Contains(monster.template.id)) View.prompt(DBC.text.monster_duplicate);
        else if (canSelectMonster) sys.dispatch(BanpickEvent.ADD_MONSTER, monster.id);
    }

    /// <summary>Monsters of the rival have no number.</summary>
    void onClickSlot(BanpickMonster monster)
    {
        bool isOwn = monster.id != 0;
        int slot = monster.slot;
        switch (data?.phase)
        {
            case BP_PHASE.PICK when isOwn: sys.dispatch(BanpickEvent.REMOVE_MONSTER, monster.id); break;
            case BP_PHASE.BAN when !isOwn && slot != formationEnemy.banSlot: sys.dispatch(BanpickEvent.TEMP_BAN, slot); break;
            case BP_PHASE.SET_RESERVE when isOwn && slot != formation.banSlot && slot != formation.reserveSlot: sys.dispatch(BanpickEvent.TEMP_RESERVE, slot); break;
            case BP_PHASE.SET_LEADER when isOwn && slot != formation.banSlot && slot != formation.reserveSlot && slot != formation.leaderSlot: sys.dispatch(BanpickEvent.TEMP_LEADER, slot); break;
        }
    }

    void onCheckSlot(BanpickMonster monster)
    {
        if (data == null) return;
        if (monster.id == 0) View.open(WINDOW_ID.MONSTER_ENEMY, monster.template.id);
        else if (Runtime.monster.get(monster.id) is { } own) View.open(WINDOW_ID.MONSTER_DETAIL, own);
    }

    /// <summary>Nobody leaves by accident.</summary>
    public override void Close() => View.confirm(DBC.text.abandon_banpick_confirm, Handler.make(abandon));

    void abandon()
    {
        sys.dispatch(BanpickEvent.ABANDON);
        close();
    }

    public void showAutoWin(long winnerId)
    {
        if (winnerId == data?.viewerId) View.open(WINDOW_ID.ALERT, new AlertData { content = DBC.text.enemy_abandon_alert, isUrgent = true, onOK = Handler.make(leave) });
    }

    void leave()
    {
        View.close(WINDOW_ID.MONBAG);
        close();
    }
}
