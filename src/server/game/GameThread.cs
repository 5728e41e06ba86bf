using System.Collections.Concurrent;

namespace server.game;

/// <summary>Does all work of the game, one piece after another, so that no rule needs a lock.</summary>
sealed class GameThread : IDisposable
{
    /// <summary>Whoever brings more has to wait.</summary>
    const int mostWaiting = 1000;
    const int second = 1000;

    readonly BlockingCollection<Action> work = new(mostWaiting);
    readonly Thread thread;

    public GameThread(Action eachSecond)
    {
        thread = new(() => run(eachSecond)) { Name = "game", IsBackground = true };
        thread.Start();
    }

    /// <summary>Work that comes after the end is not done.</summary>
    public void post(Action piece)
    {
        try
        {
            work.Add(piece);
        }
        catch (InvalidOperationException)
        {
            // The server is closing.
        }
    }

    public Task<T> ask<T>(Func<T> question)
    {
        var answer = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        post(() =>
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
            if (work.TryTake(out var piece, (int)Math.Clamp(next - Environment.TickCount64, 0, second))) attempt(piece);
            if (Environment.TickCount64 < next) continue;
            next += second;
            attempt(eachSecond);
        }
    }

    static void attempt(Action piece)
    {
        try
        {
            piece();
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
