public sealed partial class WidgetBattleMenu
{
    public void open()
    {
        // hideList clears the two boss buttons but not tactic, ally and tower, which would stay
        // marked over closed lists.
        foreach (var entry in (ToggleButton[])[tacticBtn, allyBtn, minibossBtn, bigbossBtn, towerBtn]) entry.selected = false;
        hideList();
        node.active = true;
    }

    public void close() => node.active = false;

    void hideList()
    {
        foreach (var list in (Node[])[bossMenu, minibossMenu, bigbossMenu, simplebossMenu, towerMenu, allyList.node]) list.active = false;
        minibossBtn.selected = bigbossBtn.selected = towerAutoBtn.selected = towerManualBtn.selected = false;
    }

    /// <summary>
    /// Expects entry.selected to hold the state after the touch: when it is false, the touch has
    /// closed the entry and all lists stay hidden.
    /// </summary>
    void openEntry(ToggleButton entry)
    {
        hideList();
        foreach (var other in (ToggleButton[])[tacticBtn, towerBtn, allyBtn])
            if (other != entry) other.selected = false;
        if (!entry.selected) return;
        if (entry == tacticBtn) (hasTwoOrders ? bossMenu : simplebossMenu).active = true;
        else if (entry == towerBtn)
        {
            towerMenu.active = true;
            markTower();
        }
        else showAllies();
    }

    void showAllies()
    {
        allyList.node.active = true;
        // The ids are boxed for the list, and onSelect casts them back to int. The focus is then
        // looked up in the same formation; 0 or less means that none is set, and nothing is
        // marked.
        allyList.fill(BattleHelper.getCurFormation().ConvertAll(static id => (object?)id));
        if (BattleHelper.getFocusId(battle.info) is > 0 and var focus) allyList.setSelectIndexMute(BattleHelper.getCurFormation().IndexOf(focus));
    }

    /// <summary>
    /// Both menus are set on each touch, so opening one closes the other, and unselecting entry
    /// closes both.
    /// </summary>
    void openOrders(ToggleButton entry, ToggleButton other)
    {
        other.selected = false;
        minibossMenu.active = entry == minibossBtn && entry.selected;
        bigbossMenu.active = entry == bigbossBtn && entry.selected;
    }

    void markTower() => (towerAutoBtn.selected, towerManualBtn.selected) = (!Setting.battle.finalManual, Setting.battle.finalManual);

    /// <summary>
    /// The buttons are drawn from the setting, not from the touch, so after a change exactly one of
    /// them is marked.
    /// </summary>
    void setFinalManual(bool value)
    {
        Setting.battle.finalManual = value;
        Setting.battle.save();
        markTower();
    }

    /// <summary>The battle may be over before he has answered. Then its end leads him on.</summary>
    static void askToLeave(string question, string way) => View.confirm(question, Handler.make(() =>
    {
        if (LevelManager.curScene == SCENE.BATTLE && !View.isOpen(WINDOW_ID.RESULT)) sys.dispatch(way);
    }));

    /// <summary>
    /// The first test that holds decides, so spectating comes before replay, playback and training.
    /// The beginner's training gets a message without a way out; the other cases ask first and then
    /// send their own event.
    /// </summary>
    void onAbandonClick()
    {
        var text = DBC.text;
        if (battle.isSpectate)
            askToLeave(text.quit_spectate_confirm, BattleHelper.isRTABattle() ? RTAEvent.SPECTATE_QUIT : BattleEvent.SPECTATE_QUIT);
        else if (battle.isReplay) askToLeave(text.abandon_replay_confirm, BattleEvent.ABANDON);
        else if (battle.isPlayback) askToLeave(text.abandon_replay_confirm, BattleEvent.PLAYBACK_STOP);
        else if (battle.isTrain && battle.info.trainId == DBC.clientConstants.beginnerTrain) View.prompt(text.cannot_abandon_beginner_train);
        else askToLeave(text.abandon_run_confirm, BattleEvent.ABANDON);
    }

    void onStopRepeatClick()
    {
        if (hasTowerRepeat || hasRepeat) View.confirm(DBC.text.abandon_repeat_run_confirm, Handler.make(stopRepeat));
    }

    /// <summary>
    /// The repeat may end while the question is open, so both kinds are tested anew. A tower repeat
    /// comes first and is merely flagged through stopReserved, while the other kind is stopped by
    /// an event. The lines after that run in either case.
    /// </summary>
    void stopRepeat()
    {
        if (Runtime.tower?.repeatInfo is { } tower) tower.stopReserved = true;
        else if (hasRepeat) sys.dispatch(BackgroundEvent.STOP, true);
        battle.isForceAuto = false;
        stopRepeatBtn.node.active = false;
        sys.dispatch(BattleEvent.STOP_REPEAT);
    }
}
