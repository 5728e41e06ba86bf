using op;
using pb_banpick;
using runtime.rta;

namespace module.service;

/// <summary>The choice of the monsters before a live duel. The server leads it; the record follows.</summary>
public sealed class RTABPService : ServiceBase
{
    static RTAMatch? match => Runtime.rta?.match;

    public override void start()
    {
        recv<S_BEGIN>(beginHandler);
        recv<S_ACTION>(actionHandler);
        recv<S_PICK_ADD_RESPONSE>(pickAddHandler);
        recv<S_PICK_REMOVE_RESPONSE>(pickRemoveHandler);
        recv<S_PICK_CONFIRM>(pickConfirmHandler);
        recv<S_BAN>(banHandler);
        recv<S_RESERVE>(reserveHandler);
        recv<S_LEADER>(leaderHandler);
        recv<S_BAN_CONFIRM>(banConfirmHandler);
        recv<S_RESERVE_CONFIRM>(reserveConfirmHandler);
        recv<S_LEADER_CONFIRM>(leaderConfirmHandler);
    }

    public void pickAdd(int slot, int monsterId) => send(OPCODE.BANPICK_C_PICK_ADD, C_PICK_ADD.CreateBuilder().SetSlot(slot).SetMonsterId(monsterId).Build());
    public void pickRemove(int slot) => send(OPCODE.BANPICK_C_PICK_REMOVE, C_PICK_REMOVE.CreateBuilder().SetSlot(slot).Build());
    public void pickConfirm() => send(OPCODE.BANPICK_C_PICK_CONFIRM, C_PICK_CONFIRM.DefaultInstance);
    public void ban(int slot) => send(OPCODE.BANPICK_C_BAN, C_BAN.CreateBuilder().SetSlot(slot).Build());
    public void confirmBan() => send(OPCODE.BANPICK_C_BAN_CONFIRM, C_BAN_CONFIRM.DefaultInstance);
    public void setLeader(int slot) => send(OPCODE.BANPICK_C_LEADER, C_LEADER.CreateBuilder().SetSlot(slot).Build());
    public void confirmLeader() => send(OPCODE.BANPICK_C_LEADER_CONFIRM, C_LEADER_CONFIRM.DefaultInstance);
    public void setReserve(int slot) => send(OPCODE.BANPICK_C_RESERVE, C_RESERVE.CreateBuilder().SetSlot(slot).Build());
    public void confirmReserve() => send(OPCODE.BANPICK_C_RESERVE_CONFIRM, C_RESERVE_CONFIRM.DefaultInstance);
    public void abandon() => send(OPCODE.BATTLE_C_GIVE_UP, pb_battle.C_GIVE_UP.DefaultInstance);

    static void beginHandler(S_BEGIN message)
    {
        if (match == null) return;
        match.formation1.update(message.PlayerSituation1);
        match.formation2.update(message.PlayerSituation2);
        (match.formation1.banSlot, match.formation2.banSlot) = (message.PlayerSituation2.BanSlot, message.PlayerSituation1.BanSlot);
        sys.dispatch(match.isSpectate ? RTABPNotification.BP_SPECTATE_INIT : RTABPNotification.BP_INIT);
    }

    static void actionHandler(S_ACTION message)
    {
        if (match == null) return;
        if (message.HasPhasePick) phasePickHandler(match, message.PhasePick);
        else if (message.HasPhaseBan) phaseBanHandler(match, message.PhaseBan);
        else if (message.HasPhaseSetLeader) phaseSelectLeaderHandler(match, message.PhaseSetLeader);
        else if (message.HasPhaseSetReserve) phaseSelectReserveHandler(match, message.PhaseSetReserve);
        else if (message.HasPhaseCountdown) phasePrepareBattleHandler(match, message.PhaseCountdown);
        else if (message.HasFormationAdd) slotAddHandler(match, message.FormationAdd);
        else if (message.HasFormationRemove) slotRemoveHandler(match, message.FormationRemove);
        else if (message.HasBan) slotBanHandler(match, message.Ban);
        else if (message.HasSetLeader) slotLeaderHandler(match, message.SetLeader);
        else if (message.HasSetReserve) slotReserveHandler(match, message.SetReserve);
    }

    static void phasePickHandler(RTAMatch match, PhasePick message)
    {
        (match.operatingUserId, match.pickingSlots) = (message.UserId, [.. message.PickSlotList]);
        enter(match, BP_PHASE.PICK, message.EndTimeMs);
    }

    static void phaseBanHandler(RTAMatch match, PhaseBan message) => enter(match, BP_PHASE.BAN, message.EndTimeMs);
    static void phaseSelectLeaderHandler(RTAMatch match, PhaseSetLeader message) => enter(match, BP_PHASE.SET_LEADER, message.EndTimeMs);
    static void phaseSelectReserveHandler(RTAMatch match, PhaseSetReserve message) => enter(match, BP_PHASE.SET_RESERVE, message.EndTimeMs);
    static void phasePrepareBattleHandler(RTAMatch match, PhaseCountdown message) => enter(match, BP_PHASE.END, message.EndTimeMs);

    static void enter(RTAMatch match, BP_PHASE phase, long endTimeMs)
    {
        match.phase = phase;
        float left = (endTimeMs - Runtime.time.utc_ms) / 1000f;
        // Whoever comes back or looks on may come in the middle of a choice.
        match.remainTime.reset(left, phase == BP_PHASE.END ? left : DBC.rtaBattleConstants.bpWaitMs / 1000f);
        sys.dispatch(RTABPNotification.PHASE_UPDATE);
    }

    static void slotAddHandler(RTAMatch match, FormationAdd message)
    {
        var formation = match.getFormation(message.UserId);
        if (!formation.monsters.ContainsKey(message.Slot) || !DBC.monsters.ContainsKey(message.MonsterTemplate)) return;
        var monster = new BanpickMonster(message);
        if (message.UserId != Runtime.user.id) monster.id = 0;
        formation.monsters[message.Slot] = monster;
        sys.dispatch(RTABPNotification.SLOT_ADD, message.UserId, message.Slot);
    }

    static void slotRemoveHandler(RTAMatch match, FormationRemove message) => clear(match, message.UserId, message.Slot);

    static void clear(RTAMatch match, long userId, int slot)
    {
        var formation = match.getFormation(userId);
        if (!formation.monsters.ContainsKey(slot)) return;
        formation.monsters[slot] = null;
        sys.dispatch(RTABPNotification.SLOT_REMOVE, userId, slot);
    }

    /// <summary>Named is who bans.</summary>
    static void slotBanHandler(RTAMatch match, Ban message)
    {
        foreach (var entry in message.UserToSlotList)
        {
            var formation = match.getRivalFormation(entry.Key);
            formation.banSlot = entry.Value;
            sys.dispatch(RTABPNotification.SLOT_BAN, formation.userId, entry.Value);
        }
    }

    static void slotLeaderHandler(RTAMatch match, SetLeader message)
    {
        foreach (var entry in message.UserToSlotList)
        {
            match.getFormation(entry.Key).leaderSlot = entry.Value;
            sys.dispatch(RTABPNotification.SLOT_SET_LEADER, entry.Key, entry.Value);
        }
    }

    static void slotReserveHandler(RTAMatch match, SetReserve message)
    {
        foreach (var entry in message.UserToSlotList)
        {
            match.getFormation(entry.Key).reserveSlot = entry.Value;
            sys.dispatch(RTABPNotification.SLOT_SET_RESERVE, entry.Key, entry.Value);
        }
    }

    void pickAddHandler(S_PICK_ADD_RESPONSE answer)
    {
        if (!succeeded(answer, answer.Result)) revertSlot(answer.Slot);
    }

    /// <summary>What the server refuses has been shown already.</summary>
    public void revertSlot(int slot)
    {
        if (match != null && slot != 0) clear(match, match.viewerId, slot);
    }

    static void pickRemoveHandler(S_PICK_REMOVE_RESPONSE answer) => succeeded(answer, answer.Result);
    static void pickConfirmHandler(S_PICK_CONFIRM answer) => succeeded(answer, answer.Result);
    static void banHandler(S_BAN answer) => succeeded(answer, answer.Result);
    static void reserveHandler(S_RESERVE answer) => succeeded(answer, answer.Result);
    static void leaderHandler(S_LEADER answer) => succeeded(answer, answer.Result);

    static void banConfirmHandler(S_BAN_CONFIRM answer) => waitIf(succeeded(answer, answer.Result));
    static void reserveConfirmHandler(S_RESERVE_CONFIRM answer) => waitIf(succeeded(answer, answer.Result));
    static void leaderConfirmHandler(S_LEADER_CONFIRM answer) => waitIf(succeeded(answer, answer.Result));

    /// <summary>The phase is the same, but now the other one has to choose.</summary>
    static void waitIf(bool confirmed)
    {
        if (confirmed && match != null) sys.dispatch(RTABPNotification.PHASE_UPDATE);
    }
}
