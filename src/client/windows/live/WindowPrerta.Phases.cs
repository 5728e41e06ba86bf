/// <summary>What there is to do in each phase, and how long there is for it.</summary>
public sealed partial class WindowPrerta
{
    /// <summary>So many seconds before the first call all places are there.</summary>
    const float slotsAhead = 1;
    const double flight = 0.3;

    [Part] Box promptObj, fpContent;
    [Part] Text promptLabel, myNameFpLabel, enemyNameFpLabel, myPickLabel, enemyPickLabel;
    [Part] Button promptBtn;
    [Part] Progresser promptBar;
    [Part] Animator promptAnim;

    Countdown? curCountdown;

    protected override void onFrame() => promptBar.percentage = curCountdown is { totalSecondF: > 0 } time ? time.remainSecondF / time.totalSecondF : 0;

    public void updatePhase()
    {
        if (data == null) return;
        switch (data.phase)
        {
            case BP_PHASE.PREPARE: prepare(); break;
            case BP_PHASE.PICK: pick(); break;
            case BP_PHASE.BAN: ban(); break;
            case BP_PHASE.SET_RESERVE: choose(formation.reserveSlot, DBC.text.set_reserve_prompt); break;
            case BP_PHASE.SET_LEADER: choose(formation.leaderSlot, DBC.text.set_leader_prompt); break;
            case BP_PHASE.END:
                totalBlocker.active = true;
                showOperate(DBC.text.battle_will_begin_soon);
                break;
        }
        checkPromptBtn();
        checkLeaderLabel();
    }

    void showOperate(string text) => (promptObj.active, promptLabel.text) = (true, text);

    void prepare()
    {
        promptBtn.disabled = true;
        showOperate(DBC.text.rta_bp_begin_prompt);
        if (data!.remainTime.remainSecondF <= slotsAhead) displaySlots();
        else showFirstPick();
    }

    void showFirstPick()
    {
        curCountdown = data!.remainTime;
        totalBlocker.active = true;
        fpContent.active = true;
        formationContent.active = false;
        bool isFirst = data.isFirstPick(data.viewerId);
        (myNameFpLabel.text, enemyNameFpLabel.text) = (myNameLabel.text, rivalNameLabel.text);
        (myPickLabel.text, enemyPickLabel.text) = isFirst ? (DBC.text.first_pick, DBC.text.second_pick) : (DBC.text.second_pick, DBC.text.first_pick);
        cancel(displaySlots);
        later(data.remainTime.remainSecondF - slotsAhead, displaySlots);
    }

    /// <summary>They fly out of the middle.</summary>
    void displaySlots()
    {
        totalBlocker.active = false;
        fpContent.active = false;
        formationContent.active = true;
        bool isFirst = data!.isFirstPick(data.viewerId);
        Tween.run(0, 1, flight, Ease.easeOutQuad, share =>
        {
            if (!alive) return;
            spread(mySlots, isFirst, share);
            spread(enemySlots, !isFirst, share);
        });
    }

    static void spread(SortedDictionary<int, PrepareSlotRTA> slots, bool picksFirst, float share)
    {
        foreach (var (number, slot) in slots)
        {
            ((Box)slot.node).anchored = BanpickPlaces.of(number, picksFirst) * share;
            (slot.node.get<Fader>() ?? slot.node.add<Fader>()).alpha = share;
        }
    }

    void pick()
    {
        (curCountdown, totalBlocker.active) = (data!.remainTime, false);
        foreach (var slot in mySlots.Values.Concat(enemySlots.Values)) slot.setFixed(slot.bpMonster != null);
        foreach (int number in data.pickingSlots)
        {
            if (!(data.operatingUserId == data.player1.userId ? p1Slots : p2Slots).TryGetValue(number, out var slot)) continue;
            slot.setFixed(false);
            slot.backBlink(true);
        }
        showOperate(isMyTurn ? strutil.param(DBC.text.my_pick_prompt, data.pickingSlots.Count) : DBC.text.rival_pick_prompt);
        checkFormation();
    }

    /// <summary>A phase begins without a choice. If there is one, the server has just taken it, and the rival has to choose.</summary>
    void ban()
    {
        bool isDone = formationEnemy.banSlot != 0;
        (curCountdown, totalBlocker.active) = (data!.remainTime, isDone);
        foreach (var slot in mySlots.Values)
        {
            slot.backBlink(false);
            slot.setFixed(true);
        }
        foreach (var slot in enemySlots.Values)
        {
            slot.setFixed(false);
            slot.frontBlink(!isDone);
        }
        showOperate(isDone ? DBC.text.waiting_opponent_prompt : DBC.text.ban_prompt);
    }

    /// <summary>A part for one of the player's own.</summary>
    void choose(int chosen, string prompt)
    {
        bool isDone = chosen != 0;
        (curCountdown, totalBlocker.active) = (data!.remainTime, isDone);
        foreach (var slot in enemySlots.Values)
        {
            slot.setFixed(false);
            slot.frontBlink(false);
        }
        foreach (var slot in mySlots.Values)
        {
            slot.setFixed(false);
            slot.frontBlink(!isDone);
        }
        showOperate(isDone ? DBC.text.waiting_opponent_prompt : prompt);
    }

    void checkPromptBtn() => promptBtn.disabled = totalBlocker.active || data?.phase switch
    {
        BP_PHASE.PICK => !isMyTurn || canSelectMonster,
        BP_PHASE.BAN => formationEnemy.banSlot == 0,
        BP_PHASE.SET_RESERVE => formation.reserveSlot == 0,
        BP_PHASE.SET_LEADER => formation.leaderSlot == 0,
        _ => true,
    };

    void onConfirmClicked()
    {
        switch (data?.phase)
        {
            case BP_PHASE.PICK when isMyTurn && !canSelectMonster: sys.dispatch(BanpickEvent.CONFIRM_MONSTER); break;
            case BP_PHASE.BAN: sys.dispatch(BanpickEvent.SET_BAN, formationEnemy.banSlot); break;
            case BP_PHASE.SET_RESERVE: sys.dispatch(BanpickEvent.SET_RESERVE, formation.reserveSlot); break;
            case BP_PHASE.SET_LEADER: sys.dispatch(BanpickEvent.SET_LEADER, formation.leaderSlot); break;
        }
    }

    void checkLeaderLabel() => selfLeader.node.active = enemyLeader.node.active = data?.phase is BP_PHASE.SET_LEADER or BP_PHASE.END;

    void updateLeaderBanner()
    {
        selfLeader.setRTALeader(formation.monsters.GetValueOrDefault(formation.leaderSlot));
        enemyLeader.setRTALeader(formationEnemy.monsters.GetValueOrDefault(formationEnemy.leaderSlot));
    }

    SortedDictionary<int, PrepareSlotRTA> slotsOf(long userId) => userId == data?.player1.userId ? p1Slots : p2Slots;

    public void slotAdd(long userId, int slot) => redraw(userId, slot);
    public void slotRemove(long userId, int slot) => redraw(userId, slot);

    void redraw(long userId, int slot)
    {
        if (data == null || !slotsOf(userId).TryGetValue(slot, out var shown)) return;
        shown.data = data.getFormation(userId).monsters.GetValueOrDefault(slot);
        shown.refresh();
        if (data.isPicking(userId, slot)) shown.backBlink(true);
        if (userId == data.viewerId) settle();
    }

    void settle()
    {
        checkFormation();
        checkPromptBtn();
    }

    void mark(long userId, int slot, Action<PrepareSlotRTA, bool> mark)
    {
        foreach (var (number, shown) in slotsOf(userId)) mark(shown, number == slot);
        checkPromptBtn();
        if (userId == data?.viewerId) checkFormation();
    }

    public void slotBan(long userId, int slot)
    {
        mark(userId, slot, static (shown, isIt) => shown.isBanned(isIt));
        if (userId == data?.viewerId && mySlots.TryGetValue(slot, out var banned)) banned.animateBan();
    }

    public void slotLeader(long userId, int slot)
    {
        mark(userId, slot, static (shown, isIt) => shown.setLeader(isIt));
        updateLeaderBanner();
    }

    public void slotReserve(long userId, int slot) => mark(userId, slot, static (shown, isIt) => shown.setReserve(isIt));
}
