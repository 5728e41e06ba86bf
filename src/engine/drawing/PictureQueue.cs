using System.Collections.Concurrent;
using System.Diagnostics;

namespace engine;

/// <summary>
/// Pictures that have been asked for. Letters are painted at once, since no word may lack one; everything else by other threads,
/// while the frame waits as long as it may.
/// </summary>
sealed class PictureQueue
{
    static readonly AutoResetEvent news = new(false);

    readonly HashSet<PictureKey> open = [];
    readonly List<Painting> letters = [], art = [];
    readonly ConcurrentQueue<Painting> finished = new();
    readonly Stopwatch waited = new();

    /// <summary>Painters have something for the main thread.</summary>
    public static void call() => news.Set();

    public bool has(in PictureKey key) => open.Contains(key);

    public void add(Painting painting)
    {
        open.Add(painting.key);
        (painting.key.of is Sprite ? art : letters).Add(painting);
    }

    /// <summary>Whatever still comes was painted for another renderer.</summary>
    public void forget() => open.Clear();

    public void endFrame() => waited.Reset();

    /// <summary>Milliseconds that this frame may still wait; less than 0 for as long as it takes.</summary>
    int patience => Render.patience < 0 ? Render.patience : Math.Max(0, Render.patience - (int)waited.ElapsedMilliseconds);

    /// <summary>Hands over what is finished and says whether that was anything.</summary>
    public bool receive(IRenderer renderer, Action<Painting> take)
    {
        bool any = letters.Count > 0;
        if (any) write(take);
        if (art.Count > 0) send();
        if (open.Count == 0) return any;
        waited.Start();
        while (open.Count > 0 && patience is var left and not 0)
        {
            if (finished.TryDequeue(out var painting))
            {
                if (open.Remove(painting.key))
                {
                    take(painting);
                    any = true;
                }
                // Giving large memory back takes time.
                Workers.run(painting.free);
            }
            else if (!Studio.develop(renderer))
            {
                news.WaitOne(left);
            }
        }
        waited.Stop();
        if (open.Count == 0) Studio.clear();
        return any;
    }

    void write(Action<Painting> take)
    {
        Parallel.ForEach(letters, static letter =>
        {
            letter.begin();
            letter.paintBand(0);
        });
        foreach (var letter in letters)
        {
            open.Remove(letter.key);
            take(letter);
            letter.free();
        }
        letters.Clear();
    }

    /// <summary>Small ones first: a button must not wait for a landscape.</summary>
    void send()
    {
        art.Sort(static (a, b) => (a.width * a.height).CompareTo(b.width * b.height));
        foreach (var painting in art) Workers.run(() => begin(painting));
        art.Clear();
    }

    void begin(Painting painting)
    {
        painting.begin();
        for (int i = 1; i < painting.bands; i++)
        {
            int band = i;
            Workers.run(() => paint(painting, band));
        }
        paint(painting, 0);
    }

    void paint(Painting painting, int band)
    {
        if (!painting.paintBand(band)) return;
        finished.Enqueue(painting);
        call();
    }
}
