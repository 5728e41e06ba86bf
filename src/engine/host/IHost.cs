namespace engine;

/// <summary>What the program stands on: a window in the real program, a list of events in tests.</summary>
public interface IHost
{
    /// <summary>Size of the drawing surface in pixels.</summary>
    Vector2 size { get; }

    /// <summary>A tablet is held the other way round, so that what was left is right.</summary>
    bool flipped => false;

    /// <summary>It takes the whole screen, without a frame around it. The host remembers it.</summary>
    bool fullScreen { get => false; set { } }

    /// <summary>Nobody can see the window at the moment.</summary>
    bool hidden => false;

    /// <summary>Gives the events since the last frame, in the order in which they happened.</summary>
    bool next(out HostEvent happened);

    /// <summary>None in logic tests: then nothing is painted at all.</summary>
    IRenderer? renderer { get; }

    /// <summary>None without a sound device: sounds then run on the clock, silently.</summary>
    IAudioOut? audio { get; }

    string clipboard { get => ""; set { } }

    /// <summary>Shows a web address in the system's browser.</summary>
    bool open(Uri address) => false;

    /// <summary>Typed letters arrive as text only while a field is given: its rectangle in pixels, beside which the system shows its suggestions.</summary>
    void type(Area? field) { }

    void quit() { }

    /// <summary>Ends the program and tells the player why.</summary>
    void fail(string reason) => quit();
}
