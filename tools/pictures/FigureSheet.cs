using desktop;

namespace pictures;

/// <summary>All creatures side by side.</summary>
static class FigureSheet
{
    static readonly string[] families = ["quillimp", "brambuck", "tarnhide", "pellowing", "lumbrel"], schools = ["water", "fire", "wood", "light", "dark"];

    public static void show()
    {
        new Node("camera") { localPosition = new(0, 4.2f, -27) }.add<Camera>().fov = 24;
        for (int row = 0; row < families.Length; row++)
            for (int column = 0; column < schools.Length; column++)
            {
                var figure = Figures.make($"{families[row]}_{schools[column]}");
                figure.node.localPosition = new(column * 3 - 6, 7.6f - row * 2.2f, 0);
                figure.node.localAngles = new(0, 152, 0);
            }
    }
}
