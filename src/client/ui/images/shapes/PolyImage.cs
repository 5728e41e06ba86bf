/// <summary>A polygon that the middle of its box can see completely: the outline of a relic, the chart of a monster's values.</summary>
public sealed class PolyImage : BaseImage
{
    /// <summary>In parts of the size, from the middle: (0.5, 0.5) is the upper right corner.</summary>
    public Vector2[] points = [];

    public void updatePoints(Vector2[] points)
    {
        this.points = points;
        reform();
    }

    protected override void form(Shape shape)
    {
        var size = box.size;
        shape.fan(default, Array.ConvertAll(points, point => point * size));
    }
}
