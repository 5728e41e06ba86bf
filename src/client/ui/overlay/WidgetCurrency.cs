/// <summary>One thing to be shown as won.</summary>
/// <param name="param">A number of stars, a kind of scroll and the like.</param>
public readonly record struct CurrencyPopObj(POPITEM_TYPE type, int value, int param);

/// <summary>Shows what was won, one thing after the other, and quicker when much is waiting.</summary>
[Templated]
public sealed class WidgetCurrency : Component
{
    const double REMOVE_DELAY = 4, firstDelay = 0.01, usualGap = 0.3, shortGap = 0.1;
    const int many = 3;
    const float rowHeight = 124;
    /// <summary>As many stand above each other on the screen. The next one waits until the first has gone.</summary>
    const int most = 7;

    readonly Queue<CurrencyPopObj> queue = [];
    bool isRunning;

    public void show(POPITEM_TYPE type, int value, int param)
    {
        PrefabUtil.register<CurrencyPop>("renderer", "currency_pop");
        queue.Enqueue(new(type, value, param));
        later(firstDelay, startPlay);
    }

    void startPlay()
    {
        if (isRunning) return;
        isRunning = true;
        playNext();
    }

    void playNext()
    {
        if (queue.Count > 0 && node.below<CurrencyPop>().Count() >= most)
        {
            later(shortGap, playNext);
            return;
        }
        double gap = queue.Count >= many ? shortGap : usualGap;
        if (!queue.TryDequeue(out var next))
        {
            isRunning = false;
            return;
        }
        later(gap, playNext);
        if (PrefabUtil.get<CurrencyPop>() is not { } pop) return;
        UIClock.invoke(REMOVE_DELAY, PrefabUtil.release, pop);
        foreach (var other in node.below<CurrencyPop>()) other.height += rowHeight;
        pop.height = 0;
        pop.node.setParent(node);
        pop.node.localScale = Vector3.One;
        pop.node.localPosition = default;
        pop.show(next.type, next.value, next.param);
    }
}
