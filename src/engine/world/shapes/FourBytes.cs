namespace engine;

/// <summary>Puts four numbers into four bytes, as the corners of meshes hold them.</summary>
static class FourBytes
{
    /// <summary>Numbers from 0 to 1.</summary>
    public static uint unit(Vector4 v)
    {
        static uint part(float value) => (uint)(Math.Clamp(value, 0, 1) * 255 + 0.5f);
        return part(v.X) | part(v.Y) << 8 | part(v.Z) << 16 | part(v.W) << 24;
    }

    /// <summary>Numbers from -1 to 1.</summary>
    public static uint signed(Vector4 v)
    {
        static uint part(float value) => (byte)(sbyte)MathF.Round(Math.Clamp(value, -1, 1) * 127);
        return part(v.X) | part(v.Y) << 8 | part(v.Z) << 16 | part(v.W) << 24;
    }
}
