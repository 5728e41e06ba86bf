/*
 * Moves teams into and out of one keep, of the war or planned, whichever initParam brings. A tap
 * changes nothing here: it dispatches a take or put event, and the lists are filled again when a
 * notification calls update. When the phase or the keep's preparation time no longer allows
 * changes, checkPhase or refresh raises an alert whose OK closes the window.
 */
using commdef;
using runtime.common;
using runtime.siege;

/// <summary>Who defends a keep, and who could: a tap sends a team from one side to the other.</summary>
public sealed class WindowSiegemodify : WindowBase
{
    [Part] DataListVirtual monsterList, idleList;
    [Part] Node emptyLabel;
    [Part] SiegeReactorLabel reactorLabel;
    [Part] Box blinkGroup;

    /// <summary>One of the war, or one that is planned.</summary>
    Keep? _keep;
    PresetKeep? _preset;
    /// <summary>
    /// Keeps repeated updates from piling up alerts; cleared only by the next onOpen.
    /// </summary>
    bool isAlertingExpired;

    /// <summary>
    /// A keep of the war reaches its rule through the template's preset, a planned one directly.
    /// With neither, no limit holds.
    /// </summary>
    SIEGE_KEEP_LIMIT limit => (_keep?.template?.preset ?? _preset?.template)?.type ?? SIEGE_KEEP_LIMIT.SKL_NONE;

    protected override void onAwake()
    {
        base.onAwake();
        monsterList.registerDeco(["active"]);
        monsterList.onClick = onPlacedClick;
        idleList.onClick = onIdleClick;
    }

    protected override void onOpen()
    {
        // At most one of the two casts is expected to succeed, and the rest of the class asks
        // which field is set.
        _keep = initParam as Keep;
        _preset = initParam as PresetKeep;
        isAlertingExpired = false;
        refresh();
    }

    public override void onReleased()
    {
        // While saved is true alertExpired drops its alerts, so both checks are made again on the
        // return.
        refresh();
        checkPhase();
    }

    void refresh()
    {
        if (_keep != null) reactorLabel.setKeep(_keep);
        else if (_preset != null) reactorLabel.setPreset(_preset.template);
        else return;
        // The return above makes _preset! sound here: without a keep there is a preset.
        monsterList.fill(_keep?.slots ?? (IReadOnlyList<object>)_preset!.slots);
        monsterList.decorateAll("active", 1);
        // Only the first free place blinks: with two teams set, the child at index 2. When the
        // teams are as many as the children, none does.
        foreach (var (i, place) in blinkGroup.children.Index()) place.active = i == monsterList.length;
        var idle = SiegeHelper.getIdleFormations(limit);
        idleList.fill(idle);
        emptyLabel.active = idle.Count == 0;
        if (_keep?.prepareTime.expired == true) alertExpired(DBC.text.siege_keep_prepare_end);
    }

    void onPlacedClick(int index)
    {
        // The type of the row tells the kind of keep, since refresh fills the list from the same
        // field that is used here. An index without a row gives null and fits neither case.
        if (monsterList.datas?.ElementAtOrDefault(index) is Slot slot) sys.dispatch(SiegeEvent.TAKE_KEEP, _keep!.keepId, slot.userId, slot.formationId);
        else if (monsterList.datas?.ElementAtOrDefault(index) is PresetSlot planned)
            sys.dispatch(SiegeEvent.TAKE_PRESET, _preset!.number, planned.userId, planned.formationId);
    }

    void onIdleClick(int index)
    {
        if (idleList.datas?.ElementAtOrDefault(index) is not MemberFormation idle) return;
        // A team that breaks the keep's rule is listed all the same; a tap on it tells the rule
        // and sends nothing.
        if (!idle.isRuleMatch)
        {
            if (limit != SIEGE_KEEP_LIMIT.SKL_NONE) View.prompt(limit == SIEGE_KEEP_LIMIT.SKL_NAT4 ? DBC.text.siege_nat4_prompt : DBC.text.siege_12star_prompt);
        }
        else if (monsterList.length >= DBC.siegeConstants.keepSlotCount) return;
        else if (_keep != null) sys.dispatch(SiegeEvent.PUT_KEEP, _keep.keepId, idle.userId, idle.formationId);
        else if (_preset != null) sys.dispatch(SiegeEvent.PUT_PRESET, _preset.number, idle.userId, idle.formationId);
    }

    /// <summary>What another officer sends to another keep is idle no longer.</summary>
    public void update(PresetKeep preset)
    {
        if (_preset?.number == preset.number) _preset = preset;
        refresh();
    }

    public void update(Keep keep)
    {
        // Later taps and the expiry check read this field, so it must hold the newest object.
        if (_keep?.keepId == keep.keepId) _keep = keep;
        refresh();
    }

    public void checkPhase()
    {
        // Comparing with true also covers a siege that is gone: null counts as not in battle, and
        // the end alert is shown.
        if (_keep != null && Runtime.siege?.inBattlePhase != true) alertExpired(Runtime.siege?.phase == SIEGE_PHASE.HALFTIME ? DBC.text.siege_break_alert : DBC.text.siege_end_alert);
        else if (_preset != null && Runtime.siege?.inWar == true) alertExpired(DBC.text.siege_begin_alert);
    }

    void alertExpired(string text)
    {
        // Nothing lies over a battle for which the window waits.
        if (saved || isAlertingExpired) return;
        isAlertingExpired = true;
        View.open(WINDOW_ID.ALERT, new AlertData { content = text, onOK = Handler.make(Close) });
    }
}
