/// <summary>A colour of four bytes, as texts and tables hold it.</summary>
public readonly record struct Color32(byte r, byte g, byte b, byte a = 255)
{
    public static implicit operator Color(Color32 c) => new(c.r / 255f, c.g / 255f, c.b / 255f, c.a / 255f);

    public static Color32 from(Color c) => new(part(c.r), part(c.g), part(c.b), part(c.a));

    static byte part(float value) => (byte)MathF.Round(Math.Clamp(value, 0, 1) * 255);
}
