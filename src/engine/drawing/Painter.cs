using System.Runtime.InteropServices;

namespace engine;

/// <summary>Turns what is shown into a draw list, camera by camera.</summary>
static class Painter
{
    readonly record struct Seen(Visual visual, int order, float distance, int index);

    static readonly CanvasPainter canvasPainter = new();
    static readonly SpacePainter spacePainter = new();
    static readonly List<Seen> seen = [];
    static DrawList list = new(), before = new();

    public static void paint(IRenderer renderer)
    {
        Atlas.begin(renderer);
        (list, before) = (before, list);
        list.clear();
        foreach (var camera in Stage.cameras)
            if (camera.running) paint(camera);
        list.begin(new Pass());
        foreach (var canvas in Stage.canvases)
            if (canvas.camera == null) canvasPainter.paint(canvas, list);
        Atlas.finish();
        list.compare(before);
        renderer.submit(list);
    }

    static void paint(Camera camera)
    {
        look(camera);
        list.begin(new Pass { depth = !camera.flat, toClip = camera.view * camera.projection, eye = camera.node.position, viewport = camera.viewport });
        spacePainter.begin(camera, list);
        int next = 0;
        bool world = !camera.flat;
        if (world) drawBelow(int.MaxValue, ref next);
        foreach (var canvas in Stage.canvases)
        {
            if (canvas.camera != camera || !camera.sees(canvas.node.layer)) continue;
            if (world) list.begin(new Pass());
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
        for (; next < seen.Count && seen[next].order < order; next++)
        {
            try
            {
                seen[next].visual.draw(spacePainter);
            }
            catch (Exception e)
            {
                Log.error($"{seen[next].visual.node.path} cannot be drawn", e);
                seen[next].visual.enabled = false;
            }
        }
    }

    /// <summary>Far things first, so that transparent ones cover each other rightly.</summary>
    static void look(Camera camera)
    {
        seen.Clear();
        var (eye, ahead) = (camera.node.position, camera.node.forward);
        var all = Stage.visuals;
        for (int i = 0; i < all.Count; i++)
            if (camera.sees(all[i].node.layer)) seen.Add(new(all[i], all[i].order, Vector3.Dot(all[i].node.position - eye, ahead), i));
        CollectionsMarshal.AsSpan(seen).Sort(static (a, b) =>
        {
            int first = a.order.CompareTo(b.order);
            if (first == 0) first = b.distance.CompareTo(a.distance);
            return first != 0 ? first : a.index.CompareTo(b.index);
        });
    }
}
