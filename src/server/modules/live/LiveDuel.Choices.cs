using pb_banpick;
using pb_monster;
using server.game;
using AddFault = pb_banpick.S_PICK_ADD_RESPONSE.Types.ERROR_CODE;
using ConfirmFault = pb_banpick.S_BAN_CONFIRM.Types.ERROR_CODE;
using PickFault = pb_banpick.S_PICK_CONFIRM.Types.ERROR_CODE;
using RemoveFault = pb_banpick.S_PICK_REMOVE_RESPONSE.Types.ERROR_CODE;
using SlotFault = pb_banpick.S_BAN.Types.ERROR_CODE;

namespace server.modules.live;

/// <summary>What players choose. Each can do it for himself, and only while it is time for it.</summary>
sealed partial class LiveDuel
{
    bool mayPick(long id) => picker.id == id && !picker.isDone;

    public AddFault add(Player player, int slot, int monsterId)
    {
        if (phase != BP_PHASE.PICK) return AddFault.INVALID_PHASE;
        if (!mayPick(player.id)) return AddFault.NOT_MY_TURN;
        if (openSlots.All(picker.picks.ContainsKey)) return AddFault.FORMATION_IS_FULL;
        if (player.all<RawMonster>().find(monsterId) is not { } monster) return AddFault.MONSTER_NOT_EXISTS;
        if (picker.picks.Values.Any(pick => pick.monsterId == monsterId)) return AddFault.ALREADY_IN_USE;
        if (taken.Contains(monster.Base.Template)) return AddFault.CAN_NOT_SAME;
        if (!openSlots.Contains(slot) || picker.picks.ContainsKey(slot)) return AddFault.INVALID_SLOT;
        add(picker, slot, Contender.take(player, monsterId));
        return AddFault.OK;
    }

    public RemoveFault remove(Player player, int slot)
    {
        if (phase != BP_PHASE.PICK) return RemoveFault.INVALID_PHASE;
        if (!mayPick(player.id)) return RemoveFault.NOT_MY_TURN;
        if (!openSlots.Contains(slot) || !picker.picks.Remove(slot)) return RemoveFault.INVALID_SLOT;
        tell(S_ACTION.CreateBuilder().SetFormationRemove(FormationRemove.CreateBuilder().SetUserId(player.id).SetSlot(slot)));
        return RemoveFault.OK;
    }

    /// <summary>What he has there. The client has taken it away already, and learns that it stays.</summary>
    public void remind(Player player, int slot)
    {
        if (side(player.id).picks.GetValueOrDefault(slot) is { } pick)
            player.thenTell(S_ACTION.CreateBuilder().SetFormationAdd(pick.tell(player.id, slot, player.id)).Build());
    }

    public PickFault confirm(Player player)
    {
        if (phase != BP_PHASE.PICK) return PickFault.INVALID_PHASE;
        if (!mayPick(player.id)) return PickFault.NOT_MY_TURN;
        if (!openSlots.All(picker.picks.ContainsKey)) return PickFault.WRONG_COUNT;
        picker.isDone = true;
        return PickFault.OK;
    }

    /// <summary>One that is not confirmed counts too when the time is over.</summary>
    public SlotFault mark(Player player, BP_PHASE kind, int slot)
    {
        var side = this.side(player.id);
        if (phase != kind || side.isDone) return SlotFault.INVALID_PHASE;
        if (!(kind == BP_PHASE.BAN ? rival(player.id).picks.Keys : open(side, kind)).Contains(slot)) return SlotFault.INVALID_SLOT;
        if (kind == BP_PHASE.BAN) side.ban = slot;
        else if (kind == BP_PHASE.SET_RESERVE) side.reserve = slot;
        else side.leader = slot;
        return SlotFault.OK;
    }

    /// <summary>He may still change his mind about the reserve while he chooses it.</summary>
    IEnumerable<int> open(Contender side, BP_PHASE kind) =>
        side.picks.Keys.Where(slot => slot != rival(side.id).ban && (kind == BP_PHASE.SET_RESERVE || slot != side.reserve));

    public ConfirmFault confirm(Player player, BP_PHASE kind)
    {
        var side = this.side(player.id);
        if (phase != kind || side.isDone) return ConfirmFault.INVALID_PHASE;
        if ((kind == BP_PHASE.BAN ? side.ban : kind == BP_PHASE.SET_RESERVE ? side.reserve : side.leader) == 0) return ConfirmFault.WRONG_OPERATE;
        side.isDone = true;
        return ConfirmFault.OK;
    }
}
