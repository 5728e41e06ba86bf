namespace engine;

/// <summary>Turns what is shown into a draw list.</summary>
static class Painter
{
    static readonly DrawList list = new();

    public static void paint(IRenderer renderer)
    {
        list.clear();
        renderer.submit(list);
    }
}
