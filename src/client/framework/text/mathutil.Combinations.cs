/// <summary>Searches for at most <c>N</c> of some numbers whose sum lies just above <c>X</c>.</summary>
public static partial class mathutil
{
    /// <summary>The least sum above X; empty if there is none. Sorts the numbers.</summary>
    public static List<int> FindOptimalCombination(List<int> numbers, int X, int N)
    {
        numbers.Sort();
        List<int> best = [], taken = [];
        long least = int.MaxValue;
        extend(0, 0);
        return best;

        void extend(int from, long sum)
        {
            if (sum > X && sum < least) (best, least) = ([.. taken], sum);
            if (taken.Count >= N) return;
            for (int i = from; i < numbers.Count && sum + numbers[i] <= least; i++)
            {
                taken.Add(numbers[i]);
                extend(i + 1, sum + numbers[i]);
                taken.RemoveAt(taken.Count - 1);
            }
        }
    }

    /// <summary>The least sum above X, with as few numbers as possible; failing that, the greatest below.</summary>
    public static List<int>? FindMinimalCombination(List<int> numbers, int X, int N) =>
        search(numbers, N, sum => sum > X, static (sum, than) => sum < than) ?? search(numbers, N, sum => sum <= X, static (sum, than) => sum > than);

    static List<int>? search(List<int> numbers, int N, Func<long, bool> allowed, Func<long, long, bool> better)
    {
        List<int>? best = null;
        List<int> taken = [];
        long bestSum = 0;
        extend(0, 0);
        return best;

        void extend(int from, long sum)
        {
            if (allowed(sum) && (best == null || better(sum, bestSum) || (sum == bestSum && taken.Count < best.Count))) (best, bestSum) = ([.. taken], sum);
            if (taken.Count >= N) return;
            for (int i = from; i < numbers.Count; i++)
            {
                taken.Add(numbers[i]);
                extend(i + 1, sum + numbers[i]);
                taken.RemoveAt(taken.Count - 1);
            }
        }
    }

    /// <summary>The greatest numbers, if already the first lies above X. Sorts the numbers.</summary>
    public static List<int> FindApproximateCombination(List<int> numbers, int X, int N)
    {
        numbers.Sort();
        return numbers.Count > 0 && numbers[^1] > X ? [.. numbers.AsEnumerable().Reverse().Take(N)] : [];
    }

    /// <summary>The best of 200 random choices, in which a number may come more than once.</summary>
    public static List<int> FindApproximateCombination2(List<int> numbers, int X, int N)
    {
        List<int> best = [];
        long least = int.MaxValue;
        for (int round = 0; round < 200 && numbers.Count > 0; round++)
        {
            int[] drawn = Random.Shared.GetItems<int>(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(numbers), N);
            long sum = drawn.Sum(static n => (long)n);
            if (sum > X && sum < least) (best, least) = ([.. drawn], sum);
        }
        return best;
    }
}
