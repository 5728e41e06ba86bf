public static partial class mathutil
{
    /// <summary>How many can be bought when each costs so much more than the one before.</summary>
    public static int getBuyCount(int basePrice, int increment, int money)
    {
        double twice = 2.0 * basePrice - increment;
        return (int)Math.Floor((Math.Sqrt(twice * twice + 8.0 * increment * money) - twice) / (2.0 * increment));
    }

    /// <summary>The vector in another length; one without direction stays nothing.</summary>
    public static Vector3 normalize(Vector3 vector, float length) =>
        vector == Vector3.Zero ? vector : vector * MathF.Sqrt(length * length / vector.LengthSquared());

    public static bool vectorEqual(Vector3 a, Vector3 b)
    {
        var apart = Vector3.Abs(a - b);
        return MathF.Max(apart.X, MathF.Max(apart.Y, apart.Z)) < 0.0001f;
    }

    /// <summary>Bits count from 1 here: 0 stands for no choice and changes nothing.</summary>
    public static void bitSet(ref int number, Enum offset, bool flag)
    {
        int bit = Convert.ToInt32(offset) is > 0 and var place ? 1 << place : 0;
        number = flag ? number | bit : number & ~bit;
    }

    public static int bitGet(int number, Enum offset) => number >>> Convert.ToInt32(offset) & 1;
}
