using System.Diagnostics;

namespace desktop;

/// <summary>
/// Runs frame after frame: smoothly while something happens, calmly while the picture stands still or nobody can see it, and while
/// only the scenery of the town moves before a player who does something else.
/// </summary>
sealed class Pace
{
    /// <summary>Pictures that take longer come a few frames later, instead of holding the game up.</summary>
    public const int patience = 8;

    const double calmAfter = 0.5, awayAfter = 10, calmFrame = 1 / 25.0;

    readonly Window window;
    readonly Loop loop;
    readonly Stopwatch clock = Stopwatch.StartNew();
    double last, lastChange, lastEvent;
    int heard;

    public Pace(Window window, Loop loop)
    {
        (this.window, this.loop) = (window, loop);
        window.dragged += frame;
        Render.patience = patience;
    }

    /// <summary>Battles and stories are watched without touching anything.</summary>
    bool away => last - lastEvent > awayAfter && LevelManager.curScene is SCENE.UI or SCENE.INDEX;

    public void run()
    {
        while (!window.closing)
        {
            frame();
            rest();
        }
    }

    void frame()
    {
        double now = clock.Elapsed.TotalSeconds;
        double passed = now - last;
        last = now;
        loop.frame(passed);
        if (window.show()) lastChange = now;
        if (window.heard != heard) (heard, lastEvent) = (window.heard, now);
    }

    /// <summary>Usually the screen sets the pace; this does where it does not. Input ends a calm rest at once.</summary>
    void rest()
    {
        bool calm = last - lastChange > calmAfter || away || window.hidden;
        double length = calm ? Math.Max(calmFrame, 1.0 / Render.fps) : 1.0 / Render.fps;
        int left = (int)((length - (clock.Elapsed.TotalSeconds - last)) * 1000);
        if (left <= 0) return;
        if (calm) window.wait(left);
        else Thread.Sleep(left);
    }
}
