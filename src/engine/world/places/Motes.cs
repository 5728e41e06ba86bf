namespace engine;

/// <summary>Small lights that rise slowly through a place and twinkle.</summary>
public sealed class Motes : Visual
{
    /// <summary>Far from any pattern that an eye could find.</summary>
    const float golden = 0.618034f;

    public Sprite? sprite { get; set; }
    public int count { get; set; } = 60;

    /// <summary>The space that they fill above the node.</summary>
    public Vector3 room { get; set; } = new(12, 4, 9);
    public Color color { get; set; } = Color.white;
    public float size { get; set; } = 0.1f;

    protected internal override void draw(SpacePainter into)
    {
        if (sprite == null) return;
        var patch = Atlas.get(sprite, sprite.size, 1, out _);
        var place = node.matrix;
        float time = (float)(Time.now % 3600);
        int shown = count * (Render.quality + 1) / 4;
        for (int i = 0; i < shown; i++)
        {
            float age = (time * (0.035f + i % 5 * 0.01f) + i * golden) % 1;
            var spot = new Vector3((i * 0.37f % 1 - 0.5f) * room.X + MathF.Sin(time * 0.6f + i) * 0.25f, age * room.Y, (i * 0.61f % 1 - 0.5f) * room.Z);
            float shine = MathF.Sin(age * MathF.PI) * (0.55f + 0.45f * MathF.Sin(time * 3 + i * 1.7f)), half = size * (0.5f + i % 4 * 0.2f);
            into.quad(patch, Vector3.Transform(spot, place), into.right * half, into.up * half, color.withAlpha(color.a * shine).pack(light: true));
        }
    }
}
