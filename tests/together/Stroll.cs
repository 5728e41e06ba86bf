using System.Text.RegularExpressions;

namespace tests.together;

/// <summary>A player who touches whatever is there, always the same for the same seed.</summary>
sealed partial class Stroll(Neighbour player, int seed)
{
    const int settling = 6, stay = 40;
    const double goesBack = 0.96;

    /// <summary>They lead to battles and out of the game, where others look.</summary>
    [GeneratedRegex("demoBtn|linkList|panel_emoji|Logout|windows/pre.*/(startBtn|repeatBtn)")]
    private static partial Regex exits { get; }

    readonly Random random = new(seed);

    /// <param name="rest">Between two rooms.</param>
    /// <returns>What went wrong in the player's client, after the touch that it followed.</returns>
    public string[] wander(Action[] rooms, int steps, Action rest)
    {
        List<string> faults = [];
        player.takeFaults();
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
            faults.AddRange(player.takeFaults().Select(fault => $"{player.ask(static () => trail.LastOrDefault())}: {fault}"));
        }
        leave(rest);
        return [.. faults, .. player.takeFaults()];
    }

    void leave(Action rest)
    {
        player.run(static () =>
        {
            View.hidePopui();
            View.closeAll();
            View.checkOverlap();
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
        if (share > goesBack)
        {
            Neighbour.goBack();
            return;
        }
        var all = DeadEnds.reachable().Where(static box => !exits.IsMatch(box.path)).ToList();
        // Beside a card, or on a chest that waits.
        if (all.Count == 0) Neighbour.touch(new(Screen.size.X * (share < 0.5 ? 0.02f : 0.5f), Screen.size.Y / 2));
        if (all.Count == 0) return;
        var box = all[(int)(share / goesBack * all.Count)];
        trail.Add(box.path);
        Neighbour.touch(box.toScreen(box.rect.center));
    }

    static readonly List<string> trail = [];
}
