namespace engine;

/// <summary>Remembers which boxes need a new layout, and gives it to them at the end of the frame or as soon as somebody asks for a size.</summary>
static class Arranger
{
    static readonly List<Box> waiting = [];
    static bool running;
    static int held;

    /// <summary>A box or something in it has changed: finds out how far that reaches.</summary>
    public static void changed(Box from)
    {
        if (running || held > 0) return;
        var box = from;
        box.layout?.forget();
        while (box.flows && box.parent is Box { layout: { } outer } around)
        {
            outer.forget();
            box = around;
            if (box.wish.closed) break;
        }
        ask(box);
    }

    /// <summary>A box has another size, so what it holds may have to move.</summary>
    public static void resized(Box box)
    {
        if (held > 0) return;
        box.layout?.stretch();
        ask(box);
    }

    static void ask(Box box)
    {
        if (box.waits || box.layout == null && box.wish == Wish.none) return;
        box.waits = true;
        waiting.Add(box);
    }

    /// <summary>While a template is copied nothing is laid out; its root asks for that at the end.</summary>
    public static void hold() => held++;
    public static void release() => held--;

    /// <summary>Costs nothing when nothing has changed.</summary>
    public static void settle()
    {
        if (waiting.Count > 0 && !running && held == 0) arrange();
    }

    static void arrange()
    {
        running = true;
        // Boxes that get another size on the way are added while this goes on.
        for (int i = 0; i < waiting.Count; i++)
        {
            var box = waiting[i];
            box.waits = false;
            if (!box.alive) continue;
            try
            {
                if (!box.flows || box.parent is not Box { layout: not null }) box.fit();
                box.layout?.arrange();
            }
            catch (Exception e)
            {
                Log.error($"{box.path} cannot be laid out", e);
            }
        }
        waiting.Clear();
        running = false;
    }

    internal static void reset()
    {
        waiting.Clear();
        (running, held) = (false, 0);
    }
}
