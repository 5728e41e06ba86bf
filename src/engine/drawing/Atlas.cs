using SkiaSharp;

namespace engine;

/// <summary>What a picture in the atlas shows: its owner (a sprite, a font), a number of the owner's choice, and its scale.</summary>
public readonly record struct PictureKey(object of, long variant, float scale);

/// <summary>
/// Glyphs and art on few shared textures, so that a whole view goes out in a handful of calls. New pictures are painted on other
/// threads when a graphic asks for them; until they are there its patch is empty.
/// When there is no room left a new set begins: what is still shown moves over, the art of closed views stays behind.
/// </summary>
public static class Atlas
{
    const int pageSize = 4080, largest = 640;
    /// <summary>Pixels for pictures with a texture of their own: about ten full screens.</summary>
    const long roomForLarge = 20_000_000;

    /// <summary>Where a picture lies, with a rim of one pixel that repeats its edge: stretched, it never takes in its neighbour.</summary>
    readonly record struct Place(int texture, int x, int y, int width, int height, int textureWidth, int textureHeight)
    {
        public bool large => textureWidth != pageSize;
        public Patch patch => new(texture, (x + 1f) / textureWidth, (y + 1f) / textureHeight,
            (x + width - 1f) / textureWidth, (y + height - 1f) / textureHeight);
    }

    static Dictionary<PictureKey, Place> places = [], earlier = [];
    static List<Page> pages = [], earlierPages = [];
    static readonly PictureQueue queue = new();
    static IRenderer? renderer;
    static int pageLimit = 1, framesToMove;
    static long large, largeLimit = roomForLarge;

    /// <summary>Rises when patches lose their place. Whoever keeps patches longer than a frame compares it and asks again.</summary>
    public static int version { get; private set; }

    /// <summary>
    /// A sprite, painted for a size in units at so many pixels a unit. Until that is done, the one that was painted last serves for
    /// all sizes; while the player drags the window's edge, no other is painted.
    /// </summary>
    public static Patch get(Sprite sprite, Vector2 size, float scale, out bool makeshift)
    {
        makeshift = false;
        scale *= sprite.detail;
        int width = Math.Max(1, (int)MathF.Round(size.X * scale)), height = Math.Max(1, (int)MathF.Round(size.Y * scale));
        var key = new PictureKey(sprite, (long)width << 32 | (uint)height, scale);
        if (find(key, out var patch)) return patch;
        makeshift = find(sprite.lastPainted, out patch);
        missing |= !makeshift;
        if (!(makeshift && Screen.changing) && !queue.has(key)) add(key, width, height, painting(sprite, size, width, height));
        return patch;
    }

    /// <summary>Stands apart, because its closure would be allocated for known pictures too.</summary>
    static Action<SKCanvas> painting(Sprite sprite, Vector2 size, int width, int height) => canvas =>
    {
        canvas.Scale(width / size.X, height / size.Y);
        sprite.paint(canvas, size.X, size.Y);
    };

    public static bool find(in PictureKey key, out Patch patch)
    {
        bool found = places.TryGetValue(key, out var place) || moveOver(key, out place);
        patch = found ? place.patch : default;
        return found;
    }

    /// <summary>Something could not be shown at all, since somebody last said that nothing is missing.</summary>
    internal static bool missing { get; set; }

    /// <summary>Somebody has asked for it already.</summary>
    public static bool expects(in PictureKey key) => queue.has(key);

    /// <summary>Asks for a new picture of so many pixels. It is painted on an empty canvas of that size, on other threads.</summary>
    public static void add(in PictureKey key, int width, int height, Action<SKCanvas> paint) => queue.add(new(key, width, height, paint));

    /// <summary>Textures belong to the renderer that made them, and end with it.</summary>
    internal static void begin(IRenderer with)
    {
        if (renderer == with) return;
        renderer = with;
        queue.forget();
        foreach (var set in new[] { places, earlier }) set.Clear();
        foreach (var set in new[] { pages, earlierPages }) set.Clear();
        pageLimit = 1;
        framesToMove = 0;
        large = 0;
        largeLimit = roomForLarge;
        version++;
    }

    /// <summary>Takes in new pictures. True if there were any: the frame is then put together once more, to show them.</summary>
    internal static bool receive() => queue.receive(renderer!, put);

    static readonly Action<Painting> put = static painting =>
    {
        int width = painting.width + 2, height = painting.height + 2;
        // First the room: it may lie in a new set.
        var place = reserve(width, height);
        places[painting.key] = place;
        renderer!.upload(place.texture, place.x, place.y, width, height, painting.bytes);
        if (painting.key.of is Sprite sprite) sprite.lastPainted = painting.key;
    };

    internal static void end()
    {
        queue.endFrame();
        if (framesToMove > 0 && --framesToMove == 0) dropEarlier();
    }

    static Place reserve(int width, int height)
    {
        if (width * height > largest * largest || Math.Max(width, height) > pageSize / 2)
        {
            if (large + width * height > largeLimit) beginAnew();
            large += width * height;
            return new(renderer!.makeTexture(width, height), 0, 0, width, height, width, height);
        }
        foreach (var page in pages)
            if (page.tryPlace(width, height, out int x, out int y)) return new(page.texture, x, y, width, height, pageSize, pageSize);
        if (pages.Count >= pageLimit) beginAnew();
        pages.Add(new(renderer!.makeTexture(pageSize, pageSize), pageSize));
        return reserve(width, height);
    }

    /// <summary>
    /// The old set stays for this frame, whose quads point to it, and for the next one, in which all graphics ask again.
    /// What is shown then decides how much room there is; so a crowded screen costs a texture more, not a new set each frame.
    /// </summary>
    static void beginAnew()
    {
        if (framesToMove > 0) return;
        (places, earlier) = (earlier, places);
        (pages, earlierPages) = (earlierPages, pages);
        (framesToMove, large) = (2, 0);
        version++;
    }

    static bool moveOver(in PictureKey key, out Place place)
    {
        if (framesToMove == 0 || !earlier.Remove(key, out place))
        {
            place = default;
            return false;
        }
        if (place.large)
        {
            large += place.width * place.height;
        }
        else
        {
            var old = place;
            place = reserve(old.width, old.height);
            renderer!.copy(old.texture, old.x, old.y, place.texture, place.x, place.y, old.width, old.height);
        }
        places[key] = place;
        return true;
    }

    static void dropEarlier()
    {
        foreach (var place in earlier.Values)
            if (place.large) renderer!.dropTexture(place.texture);
        foreach (var page in earlierPages) renderer!.dropTexture(page.texture);
        earlier.Clear();
        earlierPages.Clear();
        pageLimit = Math.Max(1, pages.Count + (pages.Count > 0 && pages[^1].overHalf ? 1 : 0));
        largeLimit = Math.Max(roomForLarge, large * 3 / 2);
    }
}
