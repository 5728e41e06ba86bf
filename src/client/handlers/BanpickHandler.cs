using module.service;
using runtime.rta;

namespace module.handler;

/// <summary>Passes on what the player chooses before a live duel, and shows it at once; the server may still refuse it.</summary>
public sealed class BanpickHandler : HandlerBase
{
    [Inject] readonly RTABPService service = null!;

    static RTAMatch? match => Runtime.rta?.match;
    static RTAFormation own => match!.getFormation(match.viewerId);

    public override void start()
    {
        sys.listen(BanpickEvent.ADD_MONSTER, onAddMonster);
        sys.listen(BanpickEvent.REMOVE_MONSTER, onRemoveMonster);
        sys.listen(BanpickEvent.CONFIRM_MONSTER, onConfirmMonster);
        sys.listen(BanpickEvent.TEMP_BAN, onTempBan);
        sys.listen(BanpickEvent.TEMP_LEADER, onTempLeader);
        sys.listen(BanpickEvent.TEMP_RESERVE, onTempReserve);
        sys.listen(BanpickEvent.SET_BAN, onSetBan);
        sys.listen(BanpickEvent.SET_LEADER, onSetLeader);
        sys.listen(BanpickEvent.SET_RESERVE, onSetReserve);
        sys.listen(BanpickEvent.ABANDON, onAbandon);
    }

    static bool mayPick => match is { phase: BP_PHASE.PICK } && match.operatingUserId == Runtime.user.id;

    void onAddMonster(int monsterId)
    {
        if (!mayPick || Runtime.monster.get(monsterId) is not { } monster) return;
        for (int slot = 1; slot <= own.monsters.Count; slot++)
        {
            if (own.monsters[slot] != null || !match!.pickingSlots.Contains(slot)) continue;
            service.pickAdd(slot, monsterId);
            own.monsters[slot] = new(monster, slot);
            sys.dispatch(RTABPNotification.SLOT_ADD, match.viewerId, slot);
            return;
        }
    }

    void onRemoveMonster(int monsterId)
    {
        if (!mayPick) return;
        int slot = own.monsters.OrderBy(static place => place.Key).FirstOrDefault(place => place.Value?.id == monsterId).Key;
        if (slot == 0 || !match!.pickingSlots.Contains(slot)) return;
        service.pickRemove(slot);
        own.monsters[slot] = null;
        sys.dispatch(RTABPNotification.SLOT_REMOVE, match.viewerId, slot);
    }

    void onConfirmMonster()
    {
        if (match != null) service.pickConfirm();
    }

    void onTempBan(int slot)
    {
        if (match == null) return;
        service.ban(slot);
        var rival = match.getRivalFormation(match.viewerId);
        rival.banSlot = slot;
        sys.dispatch(RTABPNotification.SLOT_BAN, rival.userId, slot);
    }

    void onTempLeader(int slot)
    {
        if (match == null) return;
        service.setLeader(slot);
        own.leaderSlot = slot;
        sys.dispatch(RTABPNotification.SLOT_SET_LEADER, match.viewerId, slot);
    }

    void onTempReserve(int slot)
    {
        if (match == null) return;
        service.setReserve(slot);
        own.reserveSlot = slot;
        sys.dispatch(RTABPNotification.SLOT_SET_RESERVE, match.viewerId, slot);
    }

    void onSetBan(int slot)
    {
        if (match != null) service.confirmBan();
    }

    void onSetLeader(int slot)
    {
        if (match != null) service.confirmLeader();
    }

    void onSetReserve(int slot)
    {
        if (match != null) service.confirmReserve();
    }

    void onAbandon()
    {
        if (match != null) service.abandon();
    }
}
