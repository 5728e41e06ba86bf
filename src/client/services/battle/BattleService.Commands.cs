using op;
using pb_battle;

namespace module.service;

/// <summary>What the player says in a battle, and what the server thinks of it.</summary>
public sealed partial class BattleService
{
    void listenToAnswers()
    {
        recv<S_CAST_RESPONSE>(castHandler);
        recv<S_SWAP>(swapResponseHandler);
        recv<S_GIVE_UP>(giveUpHandler);
        recv<S_GIVE_UP_NOTIFY>(giveUpNotifyHandler);
        recv<S_RECOVER>(recoverHandler);
        recv<S_SPECTATE>(spectateHandler);
        recv<S_SPECTATOR_INIT>(spectatorInitHandler);
        recv<S_SPECTATOR_ADD>(spectatorAddHandler);
        recv<S_SPECTATOR_REMOVE>(spectatorRemoveHandler);
        recv<S_UPDATE_ANIMATION_SPEED>(spectateSpeedUpdateHandler);
        recv<S_CRASH_NOTIFY>(crashNotifyHandler);
    }

    public void cast(int number, int targetId) =>
        send(OPCODE.BATTLE_C_CAST, C_CAST.CreateBuilder().SetSpellNumber(number).SetTarget(targetId).Build());

    /// <summary>The server plays for the player. 0 for no wish.</summary>
    public void auto(int enemyId, int allyId)
    {
        var request = C_AUTO.CreateBuilder();
        if (enemyId != 0) request.SetFocusEnemy(enemyId);
        if (allyId != 0) request.SetFocusAlly(allyId);
        send(OPCODE.BATTLE_C_AUTO, request.Build());
    }

    public void swap() => send(OPCODE.BATTLE_C_SWAP, C_SWAP.DefaultInstance);
    public void abandon() => send(OPCODE.BATTLE_C_GIVE_UP, C_GIVE_UP.DefaultInstance);
    public void recover() => send(OPCODE.BATTLE_C_RECOVER, C_RECOVER.DefaultInstance);
    public void interruptEnd() => send(OPCODE.BATTLE_C_CONTINUE, C_CONTINUE.DefaultInstance);
    public void setSpectateSpeed(int speed) => send(OPCODE.BATTLE_C_SET_ANIMATION_SPEED, C_SET_ANIMATION_SPEED.CreateBuilder().SetSpeed(speed).Build());
    public void spectate(long userId) => send(OPCODE.BATTLE_C_SPECTATE, C_SPECTATE.CreateBuilder().SetTargetUser(userId).Build());
    public void spectateQuit() => send(OPCODE.BATTLE_C_SPECTATE_QUIT, C_SPECTATE_QUIT.DefaultInstance);

    static void castHandler(S_CAST_RESPONSE answer) => choose(answer, answer.Result);
    static void swapResponseHandler(S_SWAP answer) => choose(answer, answer.Result);

    /// <summary>After a refusal the player may choose again.</summary>
    static void choose<T>(protocol.Message answer, T result) where T : struct, Enum
    {
        if (!answer.resultIsUnknown && Convert.ToInt32(result) == 0) return;
        View.error(result);
        battle.operatingUnit = null;
    }

    /// <summary>The battle goes on until the server ends it. It refuses only if there is none any more, which needs no words.</summary>
    static void giveUpHandler(S_GIVE_UP answer) => sys.dispatch(BattleNotification.RESUME);

    static void giveUpNotifyHandler(S_GIVE_UP_NOTIFY message)
    {
        battle.isGiveUp = true;
        sys.dispatch(BattleNotification.FORCE_STOP);
    }

    static void recoverHandler(S_RECOVER answer) => checkEntry(answer, answer.Result);
    static void spectateHandler(S_SPECTATE answer) => checkEntry(answer, answer.Result);

    static void spectatorInitHandler(S_SPECTATOR_INIT message) => setSpectators(message.SpectatorCount);
    static void spectatorAddHandler(S_SPECTATOR_ADD message) => setSpectators(battle.spectatorCount + 1);
    static void spectatorRemoveHandler(S_SPECTATOR_REMOVE message) => setSpectators(Math.Max(0, battle.spectatorCount - 1));

    static void setSpectators(int count)
    {
        battle.spectatorCount = count;
        sys.dispatch(BattleNotification.SPECTATOR_UPDATE);
    }

    /// <summary>Who watches sees the battle as fast as the one who fights.</summary>
    static void spectateSpeedUpdateHandler(S_UPDATE_ANIMATION_SPEED message)
    {
        battle.speedIndex = message.Speed;
        sys.dispatch(BattleNotification.SPECTATE_SPEED_UPDATE);
    }

    static void crashNotifyHandler(S_CRASH_NOTIFY message) => sys.dispatch(BattleNotification.CRASHED);
}
