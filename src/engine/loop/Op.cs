namespace engine;

/// <summary>Work that goes on over several frames. A routine may yield it to wait for its end.</summary>
public class Op
{
    public bool done { get; private set; }
    /// <summary>From 0 to 1.</summary>
    public float progress { get; set; }
    /// <summary>Called once, on the main thread; at once if the work has already ended.</summary>
    public event Action? ended
    {
        add { if (done) value?.Invoke(); else listeners += value; }
        remove => listeners -= value;
    }
    Action? listeners;
    readonly int run = Loop.run;

    /// <summary>For the owner of the work, on the main thread. If everything has begun anew since, nobody waits for it.</summary>
    public void finish()
    {
        if (done || run != Loop.run) return;
        (done, progress) = (true, 1);
        var call = listeners;
        listeners = null;
        call?.Invoke();
    }
}

/// <summary>Work with a result, which stays empty if the work failed.</summary>
public sealed class Op<T> : Op
{
    public T? result { get; private set; }

    public void finish(T? with)
    {
        if (done) return;
        result = with;
        finish();
    }
}
