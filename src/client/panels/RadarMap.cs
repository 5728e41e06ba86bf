/// <summary>Five strengths as the corners of a shape: the first at the top, the others clockwise. 1 reaches the edge.</summary>
[Templated]
public sealed class RadarMap : Component
{
    static readonly Vector2[] corners = [new(0, 1), new(0.95105654f, 0.309017f), new(0.58778524f, -0.809017f), new(-0.58778524f, -0.809017f),
        new(-0.95105654f, 0.309017f)];

    static readonly Color light = new(1, 0.78f, 0.3f, 0.75f);

    [Part] PolyImage image;

    protected override void onAwake() => image.color = light;

    public void update(float value1, float value2, float value3, float value4, float value5)
    {
        float[] values = [value1, value2, value3, value4, value5];
        image.updatePoints([.. corners.Zip(values, static (corner, value) => corner * value / 2)]);
    }
}
