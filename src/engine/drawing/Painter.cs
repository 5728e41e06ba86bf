namespace engine;

/// <summary>Turns what is shown into a draw list.</summary>
static class Painter
{
    static readonly DrawList list = new();
    static readonly CanvasPainter canvasPainter = new(list);

    public static void paint(IRenderer renderer)
    {
        Atlas.begin(renderer);
        list.clear();
        foreach (var canvas in Stage.canvases)
            if (canvas.camera is not { } camera || (camera.running && camera.sees(canvas.node.layer)))
                canvasPainter.paint(canvas);
        Atlas.finish();
        renderer.submit(list);
    }
}
