using System.Globalization;

/// <summary>A small sign for a keep: its number, and a mark on the side of the land to which it belongs.</summary>
[Templated]
public sealed class SiegeIcon : Component
{
    [Part] Image arrowTop, arrowLeft, arrowRight;
    [Part] Text keepNum;

    public void set(int camp, int number, Color color)
    {
        foreach (var (i, arrow) in ((Image[])[arrowLeft, arrowTop, arrowRight]).Index()) (arrow.node.active, arrow.color) = (i + 1 == camp, color);
        keepNum.text = number.ToString(CultureInfo.InvariantCulture);
    }
}
