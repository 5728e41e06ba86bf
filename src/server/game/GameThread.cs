using System.Collections.Concurrent;

namespace server.game;

/// <summary>
/// Does all work of the game, one piece after another, so that no rule needs a lock. Only the tables have one: a client in the same
/// process reads them anew when its language changes.
/// </summary>
sealed class GameThread : IDisposable
{
    const int second = 1000;

    readonly BlockingCollection<Action> work = new();
    readonly Thread thread;

    public GameThread(Action eachSecond)
    {
        thread = new(() => run(eachSecond)) { Name = "game", IsBackground = true };
        thread.Start();
    }

    /// <summary>Work that comes after the end is not done.</summary>
    /// <returns>Ends with the work. Whoever brings much waits for it, so that others get their turn.</returns>
    public Task post(Action piece)
    {
        var done = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        try
        {
            work.Add(() =>
            {
                attempt(piece);
                done.SetResult();
            });
        }
        catch (InvalidOperationException)
        {
            // The server is closing.
            done.SetResult();
        }
        return done.Task;
    }

    public Task<T> ask<T>(Func<T> question)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        _ = post(() =>
        {
            try
            {
                answer.SetResult(question());
            }
            catch (Exception e)
            {
                answer.SetException(e);
            }
        });
        return answer.Task;
    }

    void run(Action eachSecond)
    {
        long next = Environment.TickCount64 + second;
        while (!work.IsCompleted)
        {
            if (work.TryTake(out var piece, (int)Math.Clamp(next - Environment.TickCount64, 0, second))) piece();
            if (Environment.TickCount64 < next) continue;
            next += second;
            attempt(eachSecond);
        }
    }

    static void attempt(Action piece)
    {
        try
        {
            lock (DBC.tables) piece();
        }
        catch (Exception e)
        {
            engine.Log.error($"The game server stumbled: {e}");
        }
    }

    /// <summary>Returns when all work that was posted is done.</summary>
    public void Dispose()
    {
        work.CompleteAdding();
        thread.Join();
    }
}
