/*
 * Sets up a camera and a row of five figures, one for each school, by names joined from family and
 * school such as quillimp_water.
 */
using desktop;

namespace pictures;

/// <summary>The creatures of a family side by side.</summary>
static class FigureSheet
{
    public static readonly string[] families = ["quillimp", "brambuck", "tarnhide", "pellowing", "lumbrel"];
    static readonly string[] schools = ["water", "fire", "wood", "light", "dark"];

    public static void show(string family)
    {
        new Node("camera") { localPosition = new(0, 1, -17) }.add<Camera>().fov = 24;
        for (int i = 0; i < schools.Length; i++)
        {
            var figure = Figures.make($"{family}_{schools[i]}");
            // Centred on zero: -4.4, -2.2, 0, 2.2 and 4.4.
            figure.node.localPosition = new(i * 2.2f - 4.4f, 0, 0);
            figure.node.localAngles = new(0, 152, 0);
        }
    }
}
