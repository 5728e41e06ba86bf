/// <summary>A disc, a sector or a ring.</summary>
public sealed class CircleImage : BaseImage
{
    float percent = 1;

    /// <summary>How much of the circle is there.</summary>
    public float fillPercent
    {
        get => percent;
        set
        {
            percent = value;
            reform();
        }
    }

    /// <summary>Off: only a ring of the given thickness.</summary>
    public bool fill = true;
    public float thickness = 5;
    /// <summary>Sides of the whole circle.</summary>
    public int segements = 20;
    /// <summary>Where it begins, against the clock from the right.</summary>
    public int startDegree;

    protected override void form(Shape shape)
    {
        int count = Math.Max(0, (int)(fillPercent * segements));
        float radius = box.size.X * box.pivot.X;
        var outer = new Vector2[count];
        for (int i = 0; i < count; i++)
        {
            var (sine, cosine) = MathF.SinCos(startDegree * MathF.PI / 180 + i * MathF.Tau / segements);
            outer[i] = new Vector2(cosine, sine) * radius;
        }
        bool closed = fillPercent >= 1;
        if (fill) shape.fan(default, outer, closed);
        else shape.band(Array.ConvertAll(outer, point => point * (1 - thickness / radius)), outer, closed);
    }

    /// <summary>With a picture, touches fall through the hole and beside the circle.</summary>
    public override bool accepts(Vector2 screen) => activeSprite == null || holds(screen);
}
