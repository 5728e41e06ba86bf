/*
 * Sends the player's rune requests and judges the server's answers. A public method here builds
 * one message and returns at once; the answer comes later to the handler that listenToOperations
 * has registered for its type. Those handlers change no rune themselves: they check the result,
 * and where windows need to know they dispatch a notification. The runes are altered by
 * addHandler, removeHandler and updateHandler when their own messages arrive.
 */
using op;
using pb_rune;

namespace module.service;

/// <summary>What players do with runes. The runes themselves come as changes; the answers only tell how it went.</summary>
public sealed partial class RuneService
{
    void listenToOperations()
    {
        recv<S_POWERUP>(powerupHandler);
        recv<S_POWERUP_QUICK>(powerupQuickHandler);
        recv<S_EQUIP>(equipHandler);
        recv<S_UNEQUIP>(unequipHandler);
        recv<S_SELL>(sellHandler);
        recv<S_BATCH_SELL>(batchSellHandler);
        recv<S_BATCH_OPERATE>(manageHandler);
        recv<S_BUYBACK_RUNE>(buybackHandler);
        recv<S_MARK>(markHandler);
    }

    public void powerup(int runeId) => send(OPCODE.RUNE_C_POWERUP, C_POWERUP.CreateBuilder().SetRuneId(runeId).Build());
    public void powerupQuick(int runeId, int level) => send(OPCODE.RUNE_C_POWERUP_QUICK, C_POWERUP_QUICK.CreateBuilder().SetRuneId(runeId).SetLevel(level).Build());
    public void equip(int runeId, int monsterId) => send(OPCODE.RUNE_C_EQUIP, C_EQUIP.CreateBuilder().SetMonsterId(monsterId).SetRuneId(runeId).Build());
    public void unequip(int runeId) => send(OPCODE.RUNE_C_UNEQUIP, C_UNEQUIP.CreateBuilder().SetRuneId(runeId).Build());
    public void sell(int runeId) => send(OPCODE.RUNE_C_SELL, C_SELL.CreateBuilder().SetRuneId(runeId).Build());
    public void sellAll(int[] runeIds) => send(OPCODE.RUNE_C_BATCH_SELL, C_BATCH_SELL.CreateBuilder().AddRangeRuneId(runeIds).Build());
    public void buyback(int runeId) => send(OPCODE.RUNE_C_BUYBACK_RUNE, C_BUYBACK_RUNE.CreateBuilder().SetRuneId(runeId).Build());
    public void mark(int runeId, int mark) => send(OPCODE.RUNE_C_MARK, C_MARK.CreateBuilder().SetRuneId(runeId).SetMark(mark).Build());

    /// <param name="runeIds">All that the monster is to wear.</param>
    public void manage(int monsterId, int[] runeIds) =>
        send(OPCODE.RUNE_C_BATCH_OPERATE, C_BATCH_OPERATE.CreateBuilder().SetMonsterId(monsterId).AddRangeDestRunes(runeIds).Build());

    void powerupHandler(S_POWERUP message)
    {
        // Result and Success are two things: an answer that passes operated can still carry
        // Success false, and POWERUP_RESULT then goes out with false. The cast gives both arms of
        // the choice a type, so a sent index 2 becomes [2] and an absent one an empty array, the
        // same shape that the quick handler passes.
        if (operated(message, message.Result))
            sys.dispatch(RuneNotification.POWERUP_RESULT, message.Success, (int[])(message.HasAffectedAttrIndex ? [message.AffectedAttrIndex] : []));
    }

    void powerupQuickHandler(S_POWERUP_QUICK message)
    {
        if (operated(message, message.Result)) sys.dispatch(RuneNotification.POWERUP_RESULT, message.Success, message.AffectedAttrIndexList.ToArray());
    }

    /// <summary>A window that waits for the answer takes no touches; a failure sets it free.</summary>
    static bool operated<T>(protocol.Message answer, T result) where T : struct, Enum
    {
        // The notice of failure goes out before succeeded runs; whether the caller goes on is
        // decided by succeeded alone.
        if (!isDone(answer, result)) sys.dispatch(RuneNotification.OPERATION_FAILED);
        return succeeded(answer, result);
    }

    void equipHandler(S_EQUIP message)
    {
        if (!succeeded(message, message.Result)) return;
        sys.dispatch(RuneNotification.EQUIPED);
        // Reached only on success, so a refused equip starts no recheck.
        recheckMissions();
    }

    void unequipHandler(S_UNEQUIP message)
    {
        if (succeeded(message, message.Result)) sys.dispatch(RuneNotification.UNEQUIPED);
    }

    void sellHandler(S_SELL message)
    {
        if (succeeded(message, message.Result)) sys.dispatch(RuneNotification.SOLD);
    }

    /// <summary>
    /// The outcome of succeeded is dropped and no SOLD goes out here; the runes leave the lists
    /// through removeHandler.
    /// </summary>
    void batchSellHandler(S_BATCH_SELL message) => succeeded(message, message.Result);
    void buybackHandler(S_BUYBACK_RUNE message) => succeeded(message, message.Result);

    void manageHandler(S_BATCH_OPERATE message)
    {
        if (!succeeded(message, message.Result)) return;
        sys.dispatch(RuneNotification.MANAGE_COMPLETE);
        recheckMissions();
    }

    void markHandler(S_MARK message)
    {
        if (succeeded(message, message.Result)) sys.dispatch(RuneNotification.MARKED);
    }
}
