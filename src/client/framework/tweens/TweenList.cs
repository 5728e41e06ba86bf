/// <summary>
/// The running tweens of one kind of value. Callbacks may start, end or step others meanwhile: what is new waits for the
/// next pass, and what has ended leaves when no pass is under way any more.
/// </summary>
sealed class TweenList<T>(Func<Ease.Method, T, T, float, T> ease)
{
    sealed class TweenEntity
    {
        public int id;
        public required T start, end;
        public double beginTime, second;
        public Ease.Method? method;
        public required Callback<T> onUpdate;
        public Callback? onComplete;
        public bool removed, finished, gone;
    }

    readonly List<TweenEntity> running = [];
    int passes;
    bool anyGone;

    public void run(int id, T start, T end, double now, double second, Ease.Method? method, Callback<T> onUpdate, Callback? onComplete) =>
        running.Add(new() { id = id, start = start, end = end, beginTime = now, second = second, method = method, onUpdate = onUpdate, onComplete = onComplete });

    public bool kill(int id)
    {
        if (find(id) is not { } tween) return false;
        return tween.removed = true;
    }

    public bool complete(int id)
    {
        if (find(id) is not { } tween) return false;
        tween.second = 0;
        return true;
    }

    public void clear()
    {
        foreach (var tween in running) drop(tween);
        if (passes == 0) sweep();
    }

    /// <summary>All values first, then the ends.</summary>
    public void update(double now)
    {
        passes++;
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            var tween = running[i];
            if (tween.gone) continue;
            tween.finished = tween.removed || now >= tween.beginTime + tween.second;
            // One that fails would fail again in each step.
            if (!tween.removed && !SafeCall.run(tween.onUpdate, valueAt(tween, now))) drop(tween);
        }
        for (int i = 0; i < count; i++)
        {
            var tween = running[i];
            if (tween.gone || !tween.finished) continue;
            drop(tween);
            if (!tween.removed) SafeCall.run(tween.onComplete);
        }
        if (--passes == 0) sweep();
    }

    T valueAt(TweenEntity tween, double now)
    {
        float t = tween.second == 0 ? 1 : (float)((now - tween.beginTime) / tween.second);
        return t >= 1 ? tween.end : ease(tween.method!, tween.start, tween.end, t);
    }

    TweenEntity? find(int id)
    {
        foreach (var tween in running)
            if (tween.id == id && !tween.gone) return tween;
        return null;
    }

    void drop(TweenEntity tween) => anyGone = tween.gone = true;

    void sweep()
    {
        if (anyGone) running.RemoveAll(static t => t.gone);
        anyGone = false;
    }
}
