using op;
using pb_continuous;
using runtime.continuous;

namespace module.service;

/// <summary>
/// Battles that the server fights one after the other, on the screen or behind it. The modes begin them; from then on it is all
/// the same which battles they are.
/// </summary>
public sealed class ContinuousService : ServiceBase
{
    static Data? row => Runtime.continuous;

    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_START>(startHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_RESULT>(resultHandler);
        recv<S_STOP>(stopHandler);
        recv<S_CLEAR>(clearHandler);
        recv<S_SET>(setHandler);
        recv<S_PUSH_BACKGROUND>(pushBackgroundHandler);
        recv<S_BRING_FOREGROUND>(bringForegroundHandler);
    }

    static void initHandler(S_INIT message)
    {
        Runtime.continuous = new() { stopAfterFailed = message.StopAfterFailed };
        if (message.HasInfo) Runtime.continuous.begin(message.Info);
        Runtime.continuous.results.AddRange(message.ResultList.Select(static result => new RepeatedResult(result)));
        updateMonsterInBattle();
    }

    static void startHandler(S_START message)
    {
        if (row != null)
        {
            row.clearBackground();
            row.clearResult();
            if (message.HasInfo) row.begin(message.Info);
            updateMonsterInBattle();
        }
        sys.dispatch(BackgroundNotification.REFRESH);
    }

    static void updateHandler(S_UPDATE message)
    {
        if (row != null)
        {
            if (message.HasStopAfterFailed) row.stopAfterFailed = message.StopAfterFailed;
            if (message.HasIsBackground) row.isBackground = message.IsBackground;
            if (message.HasCompleteCount) row.completeCount = message.CompleteCount;
            if (message.HasRound) row.round = message.Round;
            if (message.HasStopReason) (row.stopReason, row.refusal) = (message.StopReason, message.Refusal);
            if (message.HasStopReserved) row.stopReserved = message.StopReserved;
            if (message.HasIsBackground || message.HasStopReason) updateMonsterInBattle();
            // Behind the screen their window tells it.
            if (message.HasStopReason && !row.isBackground && message.StopReason is STOP_REASON.SR_NO_ENERGY or STOP_REASON.SR_SERVER_STOP or STOP_REASON.SR_NO_AID_OR_REMOVED)
                View.prompt(row.ending);
        }
        sys.dispatch(BackgroundNotification.UPDATE);
    }

    static void resultHandler(S_RESULT message)
    {
        row?.results.Add(new(message.Result));
        sys.dispatch(BackgroundNotification.ADD_RESULT);
    }

    static void clearHandler(S_CLEAR message)
    {
        updateMonsterInBattle();
        sys.dispatch(BackgroundNotification.CLEARED);
    }

    /// <summary>Monsters that fight behind the screen can't be used for anything else.</summary>
    static void updateMonsterInBattle()
    {
        if (row == null || Runtime.monster == null) return;
        var fighting = row is { isBackgroundRunning: true, stopReason: STOP_REASON.SR_NONE } ? row.location!.monsters : [];
        foreach (var monster in Runtime.monster.bag) monster.inBattle = fighting.Contains(monster.id);
    }

    public void pushBackground() => send(OPCODE.CONTINUOUS_C_PUSH_BACKGROUND, C_PUSH_BACKGROUND.DefaultInstance);
    public void bringForeground() => send(OPCODE.CONTINUOUS_C_BRING_FOREGROUND, C_BRING_FOREGROUND.DefaultInstance);
    /// <param name="value">False takes it back.</param>
    public void stop(bool value) => send(OPCODE.CONTINUOUS_C_STOP, C_STOP.CreateBuilder().SetStop(value).Build());
    public void clear() => send(OPCODE.CONTINUOUS_C_CLEAR, C_CLEAR.DefaultInstance);
    /// <param name="value">Whether a lost battle is the last one.</param>
    public void set(bool value) => send(OPCODE.CONTINUOUS_C_SET, C_SET.CreateBuilder().SetStopAfterFailed(value).Build());

    static void stopHandler(S_STOP answer) => succeeded(answer, answer.Result);
    /// <summary>An update brings the choice.</summary>
    static void setHandler(S_SET answer) { }

    /// <summary>The player goes back to the map, while the battle goes on.</summary>
    static void pushBackgroundHandler(S_PUSH_BACKGROUND answer)
    {
        if (!succeeded(answer, answer.Result)) return;
        LevelManager.unloadBattle();
        View.open(WINDOW_ID.WORLDMAP);
        View.open(WINDOW_ID.WORLDUI);
        sys.dispatch(GameEvent.CHECK_BACKGROUND);
    }

    /// <summary>The battle itself comes like any other.</summary>
    static void bringForegroundHandler(S_BRING_FOREGROUND answer)
    {
        if (isDone(answer, answer.Result)) sys.dispatch(GameEvent.CHECK_BACKGROUND);
        else checkEntry(answer, answer.Result);
    }
}
