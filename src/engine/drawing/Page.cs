namespace engine;

/// <summary>One shared texture, filled from above with shelves that hold pictures of similar height.</summary>
sealed class Page(int texture, int size)
{
    sealed class Shelf
    {
        public int top, height, used;
    }

    readonly List<Shelf> shelves = [];
    int nextTop;

    public int texture { get; } = texture;
    public bool overHalf => nextTop > size / 2;

    public bool tryPlace(int width, int height, out int x, out int y)
    {
        Shelf? best = null;
        foreach (var shelf in shelves)
            if (shelf.height >= height && shelf.used + width <= size && (best == null || shelf.height < best.height))
                best = shelf;
        // Much higher ones are kept for higher pictures, as long as there is room for another shelf.
        if ((best == null || best.height > height * 5 / 4 + 4) && nextTop + height <= size)
        {
            shelves.Add(best = new() { top = nextTop, height = height });
            nextTop += height;
        }
        if (best == null)
        {
            (x, y) = (0, 0);
            return false;
        }
        (x, y) = (best.used, best.top);
        best.used += width;
        return true;
    }
}
