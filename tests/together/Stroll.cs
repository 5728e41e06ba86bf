namespace tests.together;

/// <summary>A player who touches whatever is there, always the same for the same seed.</summary>
sealed class Stroll(Neighbour player, int seed)
{
    const int settling = 6, stay = 12;

    /// <summary>They lead to battles and out of the game, where others look.</summary>
    static readonly string[] exits = ["demoBtn"];

    static readonly List<string> faults = [];
    readonly Random random = new(seed);

    /// <param name="rest">Between two rooms.</param>
    /// <returns>What went wrong in the player's client, after the touch that it followed.</returns>
    public string[] wander(Action[] rooms, int steps, Action rest)
    {
        player.run(static () =>
        {
            faults.Clear();
            global::engine.Log.written += onWritten;
        });
        for (int i = 0; i < steps; i++)
        {
            if (i % stay == 0)
            {
                leave(rest);
                player.run(rooms[random.Next(rooms.Length)]);
                goOn();
            }
            player.run(touch, random.NextDouble());
            goOn();
        }
        leave(rest);
        return player.ask(static () =>
        {
            global::engine.Log.written -= onWritten;
            return faults.ToArray();
        });
    }

    void leave(Action rest)
    {
        player.run(static () =>
        {
            View.hidePopui();
            View.closeAll();
        });
        goOn();
        try
        {
            rest();
        }
        catch (Exception fault)
        {
            throw new InvalidOperationException($"{fault.Message}\nafter {player.ask(static () => string.Join(", ", trail))}");
        }
        player.run(static () => trail.Clear());
    }

    void goOn()
    {
        for (int i = 0; i < settling || player.ask(static () => View.isWaitingOpcode); i++) player.goOn();
    }

    static void touch(double share)
    {
        var all = DeadEnds.reachable().Where(static box => !exits.Contains(box.name)).ToList();
        if (all.Count == 0) return;
        var box = all[(int)(share * all.Count)];
        trail.Add(box.path);
        Neighbour.touch(box.toScreen(box.rect.center));
    }

    static readonly List<string> trail = [];

    static void onWritten(global::engine.LogLevel level, string text)
    {
        if (level == global::engine.LogLevel.error) faults.Add($"{trail.LastOrDefault()}: {text}");
    }
}
