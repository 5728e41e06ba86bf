using System.Globalization;

namespace engine;

/// <summary>Red, green, blue and alpha from 0 to 1, not multiplied.</summary>
public readonly record struct Color(float r, float g, float b, float a = 1)
{
    public static readonly Color white = new(1, 1, 1), black = new(0, 0, 0), clear = new(0, 0, 0, 0);

    public Color withAlpha(float alpha) => new(r, g, b, alpha);
    public static Color operator *(Color left, Color right) => new(left.r * right.r, left.g * right.g, left.b * right.b, left.a * right.a);
    public static Color mix(Color from, Color to, float part) =>
        new(float.Lerp(from.r, to.r, part), float.Lerp(from.g, to.g, part), float.Lerp(from.b, to.b, part), float.Lerp(from.a, to.a, part));

    /// <summary>Reads "#RRGGBB" and "#RRGGBBAA", with or without the "#".</summary>
    public static bool tryParse(string? text, out Color color)
    {
        color = white;
        var digits = text.AsSpan().TrimStart('#');
        if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint value)) return false;
        if (digits.Length == 6) value = value << 8 | 255;
        color = new((value >> 24) / 255f, (value >> 16 & 255) / 255f, (value >> 8 & 255) / 255f, (value & 255) / 255f);
        return true;
    }

    /// <summary>Multiplied by its alpha and packed into four bytes. A light adds its colour instead of covering what is below.</summary>
    public uint pack(bool light = false)
    {
        static uint part(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
        return part(r * a) | part(g * a) << 8 | part(b * a) << 16 | (light ? 0 : part(a)) << 24;
    }
}
