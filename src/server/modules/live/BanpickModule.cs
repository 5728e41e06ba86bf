using pb_banpick;
using server.game;

namespace server.modules.live;

/// <summary>What players say while they choose for a live duel. The client has shown it already, so a refusal names the slot.</summary>
sealed class BanpickModule(LiveVenue venue) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_PICK_ADD>((player, request) =>
        {
            var result = choose(player, duel => duel.add(player, request.Slot, request.MonsterId), S_PICK_ADD_RESPONSE.Types.ERROR_CODE.INVALID_PHASE);
            return S_PICK_ADD_RESPONSE.CreateBuilder().SetResult(result).SetSlot(request.Slot).Build();
        });
        router.on<C_PICK_REMOVE>((player, request) =>
        {
            var result = choose(player, duel => duel.remove(player, request.Slot), S_PICK_REMOVE_RESPONSE.Types.ERROR_CODE.INVALID_PHASE);
            if (result != default) venue.of(player.id)?.remind(player, request.Slot);
            return S_PICK_REMOVE_RESPONSE.CreateBuilder().SetResult(result).SetSlot(request.Slot).Build();
        });
        router.on<C_PICK_CONFIRM>((player, _) => S_PICK_CONFIRM.CreateBuilder()
            .SetResult(choose(player, duel => duel.confirm(player), S_PICK_CONFIRM.Types.ERROR_CODE.INVALID_PHASE)).Build());

        router.on<C_BAN>((player, request) => S_BAN.CreateBuilder().SetResult(mark(player, BP_PHASE.BAN, request.Slot)).SetSlot(request.Slot).Build());
        router.on<C_RESERVE>((player, request) => S_RESERVE.CreateBuilder()
            .SetResult((S_RESERVE.Types.ERROR_CODE)mark(player, BP_PHASE.SET_RESERVE, request.Slot)).SetSlot(request.Slot).Build());
        router.on<C_LEADER>((player, request) => S_LEADER.CreateBuilder().SetResult((S_LEADER.Types.ERROR_CODE)mark(player, BP_PHASE.SET_LEADER, request.Slot))
            .SetSlot(request.Slot).Build());

        router.on<C_BAN_CONFIRM>((player, _) => S_BAN_CONFIRM.CreateBuilder().SetResult(confirm(player, BP_PHASE.BAN)).Build());
        router.on<C_RESERVE_CONFIRM>((player, _) => S_RESERVE_CONFIRM.CreateBuilder()
            .SetResult((S_RESERVE_CONFIRM.Types.ERROR_CODE)confirm(player, BP_PHASE.SET_RESERVE)).Build());
        router.on<C_LEADER_CONFIRM>((player, _) => S_LEADER_CONFIRM.CreateBuilder()
            .SetResult((S_LEADER_CONFIRM.Types.ERROR_CODE)confirm(player, BP_PHASE.SET_LEADER)).Build());
    }

    /// <summary>Whatever is decided with it follows at once.</summary>
    T choose<T>(Player player, Func<LiveDuel, T> choice, T otherwise)
    {
        if (venue.of(player.id) is not { } duel) return otherwise;
        var result = choice(duel);
        duel.goOn();
        return result;
    }

    S_BAN.Types.ERROR_CODE mark(Player player, BP_PHASE phase, int slot) => choose(player, duel => duel.mark(player, phase, slot), S_BAN.Types.ERROR_CODE.INVALID_PHASE);
    S_BAN_CONFIRM.Types.ERROR_CODE confirm(Player player, BP_PHASE phase) =>
        choose(player, duel => duel.confirm(player, phase), S_BAN_CONFIRM.Types.ERROR_CODE.INVALID_PHASE);
}
