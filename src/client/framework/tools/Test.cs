/// <summary>Tries for the makers of the game: chances that rise with each failure, and directions at an angle to another.</summary>
public sealed class Test : Component
{
    /// <summary>The angle, in radians.</summary>
    public float degree;
    public Vector3 v1;
    public List<Vector3> v2List = [];

    protected override void onEnable()
    {
        _ = new Node();
        test();
    }

    protected override void onFrame()
    {
        v1 = Vector3.One;
        getVector(v1, degree);
    }

    /// <summary>The chance of each try since the last success.</summary>
    public static double getLDRate(int count) => rising(count, 300, 0.0035, 0.0035, 0.0035);
    public static double getLDRate4(int count) => rising(count, 18, 0.06, 0.06, 0.06);
    public static double getRate(int count) => count <= 200 ? 0.00001 * (count - 1) + 0.005 : 0.005 * (count - 200) + 0.007;
    public static double getRate4(int count) => count <= 12 ? 0.001 * (count - 1) + 0.08 : 0.08 * (count - 12) + 0.092;

    static double rising(int count, int even, double chance, double step, double from) => count <= even ? chance : (count - even) * step + from;

    /// <summary>How many tries a success takes on average.</summary>
    public static void test()
    {
        double expected = 0, left = 1;
        for (int i = 1; i <= 33; i++)
        {
            expected += i * getLDRate4(i) * left;
            left *= 1 - getLDRate4(i);
        }
        engine.Log.info(FormattableString.Invariant($"{expected}"));
    }

    /// <summary>How many of a million tries succeed.</summary>
    public static void test2()
    {
        int successes = 0;
        for (int tried = 0, count = 1; tried < 1_000_000; tried++, count++)
            if (Random.Shared.NextDouble() < getRate(count)) (successes, count) = (successes + 1, 0);
        engine.Log.info($"{successes}");
    }

    /// <summary>Fills the list with directions (x, e, d) that stand at this angle to the vector.</summary>
    public void getVector(Vector3 v, float angle)
    {
        v2List.Clear();
        float cos2 = MathF.Cos(angle) * MathF.Cos(angle), length2 = v.LengthSquared();
        for (int i = -9; i < 10; i++)
        {
            for (int j = -9; j < 10; j++)
            {
                // (v.x x + rest)² = cos² |v|² (x² + across)
                float e = i * 0.1f, d = j * 0.1f, rest = v.Y * e + v.Z * d, across = e * e + d * d;
                float a = v.X * v.X - cos2 * length2, b = 2 * v.X * rest, c = rest * rest - cos2 * length2 * across, root2 = b * b - 4 * a * c;
                if (a == 0 || root2 <= 0) continue;
                float root = MathF.Sqrt(root2);
                v2List.Add(new((-b + root) / (2 * a), e, d));
                v2List.Add(new((-b - root) / (2 * a), e, d));
            }
        }
    }
}
