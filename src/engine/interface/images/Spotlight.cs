namespace engine;

/// <summary>Covers its box but for a few places with soft edges, round or as they are. They should not overlap.</summary>
public class Spotlight : Graphic
{
    readonly List<Area> places = [];
    readonly List<float> columns = [], rows = [];
    bool isRound;

    public bool round { get => isRound; set { if (isRound != value) { isRound = value; redraw(); } } }

    /// <summary>The places that stay free, in the space of the box.</summary>
    public void show(params ReadOnlySpan<Area> free)
    {
        if (free.SequenceEqual(System.Runtime.InteropServices.CollectionsMarshal.AsSpan(places))) return;
        places.Clear();
        places.AddRange(free);
        redraw();
    }

    /// <summary>Plain rectangles between the places, and a picture with a hole on each of them.</summary>
    protected override void build(Quads into)
    {
        var all = box.rect;
        cut(columns, all.x, all.right, static place => place.x, static place => place.right);
        cut(rows, all.y, all.top, static place => place.y, static place => place.top);
        for (int row = 1; row < rows.Count; row++)
            for (int column = 1; column < columns.Count; column++)
            {
                var cell = new Area(columns[column - 1], rows[row - 1], columns[column] - columns[column - 1], rows[row] - rows[row - 1]);
                if (!cell.empty && !places.Exists(place => place.grow(Hole.soft).holds(cell.center))) into.add(cell, Color.white);
            }
        foreach (var place in places)
        {
            var outer = place.grow(Hole.soft);
            if (!outer.cut(all).empty) into.add(into.art(isRound ? Hole.disc : Hole.window, outer.size), outer, Color.white);
        }
    }

    void cut(List<float> into, float from, float to, Func<Area, float> low, Func<Area, float> high)
    {
        into.Clear();
        into.AddRange([from, to]);
        foreach (var place in places) into.AddRange([Math.Clamp(low(place) - Hole.soft, from, to), Math.Clamp(high(place) + Hole.soft, from, to)]);
        into.Sort();
    }
}
