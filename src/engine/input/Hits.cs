namespace engine;

/// <summary>Finds the graphics under a point, front to back: the order of drawing turned around.</summary>
static class Hits
{
    /// <summary>Stops at the first one if there is no list to fill.</summary>
    public static Graphic? find(Vector2 screen, List<Graphic>? all = null)
    {
        var canvases = Stage.canvases;
        for (int i = canvases.Count - 1; i >= 0; i--)
        {
            var canvas = canvases[i];
            if (!canvas.input || canvas.camera is { } camera && !(camera.running && camera.sees(canvas.node.layer))) continue;
            if (visit(canvas.node, screen, canvas.toWorld(screen), all) is { } front) return front;
        }
        return null;
    }

    static Graphic? visit(Node node, Vector2 screen, Vector3 point, List<Graphic>? all)
    {
        if (!node.active) return null;
        Clip? clip = null;
        foreach (var component in node.components)
        {
            if (!component.running) continue;
            if (component is Fader { input: false } || component is IHitFilter filter && !filter.accepts(screen)) return null;
            clip ??= component as Clip;
        }
        if (clip == null || passes(clip, screen, point))
            for (int i = node.children.Count - 1; i >= 0; i--)
                if (visit(node.children[i], screen, point, all) is { } front) return front;
        for (int i = node.components.Count - 1; i >= 0; i--)
        {
            if (node.components[i] is not Graphic { hit: true, running: true } graphic || !inside(graphic.box, point) || !graphic.accepts(screen)) continue;
            if (all == null) return graphic;
            all.Add(graphic);
        }
        return null;
    }

    static bool passes(Clip clip, Vector2 screen, Vector3 point)
    {
        bool within = inside((Box)clip.node, point) && (!clip.byShape || clip.node.get<Graphic>()?.accepts(screen) != false);
        return within != (clip.byShape && clip.inverse);
    }

    static bool inside(Box box, Vector3 point) => box.rect.holds(box.fromWorld(point));
}
