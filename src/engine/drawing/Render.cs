namespace engine;

/// <summary>How well and how often pictures are drawn.</summary>
public static class Render
{
    /// <summary>Most frames a second.</summary>
    public static int fps { get; set; } = 60;

    /// <summary>
    /// Height of the drawing surface in pixels if the window is higher; the picture is then enlarged. 0 draws every
    /// pixel of the window.
    /// </summary>
    public static int height { get; set; }

    /// <summary>
    /// Most lines of a picture of the world. Its many points cost more than all else, so it may be drawn less finely than the
    /// interface over it, and is enlarged then. 0 draws it as finely, and so does the highest quality.
    /// </summary>
    public static int worldHeight { get; set; }

    /// <summary>Light and air of the place that is shown.</summary>
    public static Light light { get; set; } = Light.day;

    /// <summary>From 0 to 3. Lower ones show fewer small things, and smooth edges less well; the lowest one leaves them rough.</summary>
    public static int quality { get; set; } = 3;

    /// <summary>Further away nobody throws a shadow.</summary>
    public static float shadowDistance { get; set; } = 100;

    /// <summary>
    /// Milliseconds that a frame waits for pictures that it shows for the first time. What takes longer appears in a later frame.
    /// -1 waits for all, so that every frame is complete.
    /// </summary>
    public static int patience { get; set; } = Timeout.Infinite;

    /// <summary>
    /// Much has just come on a canvas that was there before: as with a new canvas, the picture before stays until the new one has its art.
    /// </summary>
    public static void debut() => Stage.lastDebut = Time.real;

    /// <summary>
    /// Asks for the art of a place that nobody sees yet, and says whether all of it is there. Where nothing is drawn, nobody has to wait
    /// for it.
    /// </summary>
    public static bool prepare(Scene place) => Screen.host?.renderer == null || Painter.prepare(place);

    /// <summary>Points for each pixel of the world, which make edges smooth; 0 switches that off.</summary>
    public static int samples { get; set; } = 4;
}
