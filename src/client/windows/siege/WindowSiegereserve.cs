/*
 * Shows one defence and the queue of attacks reserved on it, which the player can join or leave.
 * onOpen fills the part that stays, refreshList the queue, again after each change of
 * registrations. The buttons only dispatch events, so the queue and the buttons themselves change
 * with the next refresh.
 */
using runtime.siege;

/// <summary>Who of the guild wants to attack a defence, one after the other.</summary>
public sealed class WindowSiegereserve : WindowBase
{
    [Part] Text nameLabel, recordLabel;
    [Part] DataListVirtual defenseList, reserveList;
    [Part] Button reserveBtn, cancelBtn;
    [Part] Node emptyLabel;
    [Part] SiegeIcon keepIcon;

    Slot? _slot;

    protected override void onAwake()
    {
        base.onAwake();
        reserveBtn.onClick = onReserve;
        defenseList.onClick = index =>
        {
            // An empty place in the team is null and opens nothing.
            if (defenseList.datas![index] is { } monster) View.open(WINDOW_ID.MONSTER_BRIEF, monster);
        };
        cancelBtn.onClick = static () => sys.dispatch(SiegeEvent.RESERVE_CANCEL);
    }

    protected override void onOpen()
    {
        _slot = initParam as Slot;
        if (_slot?.formation is not { } formation || Runtime.siege == null) return;
        nameLabel.text = Runtime.siege.getParticipant(_slot.userId, 0).name;
        recordLabel.text = strutil.format(DBC.text.n_win_n_lose, formation.totalWinCount, formation.totalLoseCount);
        defenseList.showFromTop(formation.team.members);
        // Camp and number come from the template, but the colour from the present holder, so a
        // conquered keep shows its new owner's.
        if (Runtime.siege.warInfo?.getKeep(_slot.keepId) is { template: { } template } keep)
            keepIcon.set(template.camp, template.number, SiegeHelper.getRealColorByCamp(Runtime.siege.warInfo.getCampType(keep.campId)));
        refreshList();
    }

    public void refreshList()
    {
        if (_slot == null) return;
        var attacks = Runtime.siege?.getRegisterList(_slot.keepId, _slot.userId, _slot.formationId) ?? [];
        // The place in the queue is written into the attacks before the list is filled. When the
        // first one leaves, the second becomes number 1 at the next refresh.
        foreach (var (i, attack) in attacks.Index()) attack.number = i + 1;
        reserveList.fill(attacks);
        emptyLabel.active = attacks.Count == 0;
        // One reservation by the player is enough to swap the two buttons.
        bool isReserved = attacks.Exists(static attack => attack.userId == Runtime.user.id);
        (cancelBtn.node.active, reserveBtn.node.active) = (isReserved, !isReserved);
    }

    void onReserve()
    {
        // The order matters: only an attacker has energy to look at, and only one with energy left
        // is asked to confirm a further reservation.
        if (Runtime.siege?.getMember(Runtime.user.id)?.attacker is not { } self) View.prompt(DBC.text.siege_not_attack_member);
        else if (self.energy <= 0) View.prompt(DBC.text.siege_energy_not_enough);
        else if (Runtime.siege.isSelfRegistered())
            View.confirm(DBC.text.siege_register_already, Handler.make(reserve));
        else reserve();
    }

    /// <summary>
    /// Also runs as the answer to the confirmation, and reads _slot only then.
    /// </summary>
    void reserve() => sys.dispatch(SiegeEvent.RESERVE_ATTACK, _slot!.keepId, _slot.userId, _slot.formationId);
}
