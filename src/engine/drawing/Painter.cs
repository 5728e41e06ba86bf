/*
 * Builds the draw list of each frame and submits it. paint swaps two lists, fills one through
 * paintAll and compares it with the other, which holds what was shown last. For each running
 * camera, look gathers and sorts the visuals into the shared seen, and drawBelow then works
 * through them between that camera's canvases. Canvases without a camera come last, in a pass of
 * their own. The lists and seen are static and used again, so calls must not overlap.
 */
using System.Runtime.InteropServices;

namespace engine;

/// <summary>Turns what is shown into a draw list, camera by camera.</summary>
static class Painter
{
    readonly record struct Seen(Visual visual, int order, float distance, int index);

    /// <summary>So many seconds the picture before stays, until a new view has all its art.</summary>
    const double longestDebut = 0.5;

    static readonly CanvasPainter canvasPainter = new();
    static readonly SpacePainter spacePainter = new();
    static readonly List<Seen> seen = [];
    static readonly DrawList unseen = new();
    static DrawList list = new(), before = new();
    /// <summary>The picture before fits no other size.</summary>
    static Vector2 shownSize;

    /// <summary>The player still sees the picture before.</summary>
    public static bool repeats { get; private set; }

    public static void paint(IRenderer renderer)
    {
        Atlas.begin(renderer);
        (list, before) = (before, list);
        // Art that arrives during the wait can still make this frame: paintAll starts again from
        // an empty list and resets Atlas.missing, so only the last run counts.
        do paintAll();
        while (Atlas.receive());
        Atlas.end();
        // A default size means that nothing has been shown since the start or a reset, which is no
        // resize.
        bool resized = shownSize != default && Screen.size != shownSize;
        shownSize = Screen.size;
        repeats = Atlas.missing && !resized && Time.real - Stage.lastDebut < longestDebut;
        if (repeats)
        {
            // Nobody wants to see a new view half painted.
            (list, before) = (before, list);
            list.repeat();
        }
        else
        {
            list.compare(before);
        }
        renderer.submit(list);
    }

    /// <summary>Cameras and canvases of the place may still be off.</summary>
    public static bool prepare(Scene place)
    {
        Arranger.settle();
        Atlas.missing = false;
        unseen.clear();
        // Quads are counted in the last pass, so one must be open even though this list is never
        // submitted.
        unseen.begin(new Pass());
        foreach (var root in place.roots)
        {
            // Some come with the first moves of the place.
            foreach (var image in root.below<SpaceImage>(hidden: true)) image.prepare();
            foreach (var canvas in root.below<Canvas>()) canvasPainter.paint(canvas, unseen);
        }
        return !Atlas.missing;
    }

    static void paintAll()
    {
        list.clear();
        Atlas.missing = false;
        foreach (var camera in Stage.cameras)
            if (camera.running) paint(camera);
        list.begin(new Pass());
        foreach (var canvas in Stage.canvases)
            if (canvas.camera == null) canvasPainter.paint(canvas, list);
    }

    internal static void reset()
    {
        list.clear();
        before.clear();
        repeats = false;
        shownSize = default;
    }

    /// <summary>
    /// A world camera gets up to two passes, still things and then the rest, and one more without
    /// depth for its canvases. A flat one puts visuals and canvases into a single pass.
    /// </summary>
    static void paint(Camera camera)
    {
        bool world = !camera.flat;
        var pass = new Pass
        {
            depth = world, toClip = camera.view * camera.projection, eye = camera.node.position, light = Render.light, viewport = camera.viewport,
        };
        spacePainter.begin(camera, list);
        int next = 0;
        if (world && look(camera, still: true))
        {
            list.begin(pass with { still = true });
            drawBelow(int.MaxValue, ref next);
            // The next look fills seen anew, so the position starts over.
            next = 0;
        }
        look(camera, still: false);
        list.begin(pass with { filter = world && camera.filter != Color.white ? camera.filter : null });
        if (world) drawBelow(int.MaxValue, ref next);
        foreach (var canvas in Stage.canvases)
        {
            if (canvas.camera != camera || !camera.sees(canvas.node.layer)) continue;
            if (world) list.begin(new Pass());
            // Cleared after the first canvas, so that the later ones share its pass.
            world = false;
            drawBelow(canvas.order, ref next);
            canvasPainter.paint(canvas, list);
        }
        drawBelow(int.MaxValue, ref next);
    }

    /// <summary>Draws what comes before a canvas of this order.</summary>
    static void drawBelow(int order, ref int next)
    {
        list.mask = default;
        // Equal orders wait: with visuals at 0, 5 and 10, a canvas of order 5 covers only the
        // first. The position never goes back, so canvases must come in rising order.
        for (; next < seen.Count && seen[next].order < order; next++)
        {
            try
            {
                seen[next].visual.draw(spacePainter);
            }
            catch (Exception e)
            {
                Log.error($"{seen[next].visual.node.path} cannot be drawn", e);
                // Switched off so that it does not fail again in each frame; the loop goes on with
                // the next one.
                seen[next].visual.enabled = false;
            }
        }
    }

    /// <summary>Far things first, so that transparent ones cover each other rightly.</summary>
    static bool look(Camera camera, bool still)
    {
        seen.Clear();
        var (eye, ahead) = (camera.node.position, camera.node.forward);
        var all = Stage.visuals;
        for (int i = 0; i < all.Count; i++)
            if ((all[i].still && !camera.flat) == still && camera.sees(all[i].node.layer))
                seen.Add(new(all[i], all[i].order, Vector3.Dot(all[i].node.position - eye, ahead), i));
        CollectionsMarshal.AsSpan(seen).Sort(static (a, b) =>
        {
            int first = a.order.CompareTo(b.order);
            if (first == 0) first = b.distance.CompareTo(a.distance);
            // This sort does not keep equal elements in place; without the index they could change
            // places between frames and flicker.
            return first != 0 ? first : a.index.CompareTo(b.index);
        });
        return seen.Count > 0;
    }
}
