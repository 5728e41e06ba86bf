/// <summary>A rectangle, some of whose corners are round.</summary>
public sealed class RoundcornerImage : BaseImage
{
    public float radius;
    /// <summary>Sides of each round corner.</summary>
    public int segements = 20;
    public bool leftTop = true, rightTop = true, leftBottom = true, rightBottom = true;

    protected override void form(Shape shape)
    {
        var half = box.size / 2;
        var outline = new List<Vector2>();
        // By the clock, from the top of the upper right corner.
        add(rightTop, new(1, 1), 0);
        add(rightBottom, new(1, -1), 1);
        add(leftBottom, new(-1, -1), 2);
        add(leftTop, new(-1, 1), 3);
        shape.fan(default, outline.ToArray());

        void add(bool round, Vector2 side, int quarter)
        {
            float r = round ? MathF.Min(radius, MathF.Min(half.X, half.Y)) : 0;
            int count = r > 0 ? Math.Max(1, segements) : 0;
            for (int i = 0; i <= count; i++)
            {
                var (sine, cosine) = MathF.SinCos((quarter + (count == 0 ? 0 : (float)i / count)) * MathF.PI / 2);
                outline.Add(side * (half - new Vector2(r)) + r * new Vector2(sine, cosine));
            }
        }
    }
}
