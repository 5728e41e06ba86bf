/*
 * Lays out the children in flow along one direction, as a row or a column. Measuring and arranging
 * both begin with share, which writes the length of each child into lengths; the loops after it
 * read them there, by the same index as flow. Free room goes to children that grow, and a row that
 * is too narrow takes the lack from one child that yields.
 */
namespace engine;

/// <summary>Places children one after the other: in a row, or in a column.</summary>
public sealed class Stack : Layout
{
    bool down;
    /// <summary>
    /// Kept between calls and only enlarged, so entries from flow.Count on may be left over.
    /// </summary>
    float[] lengths = [];

    public bool vertical { get => down; set { if (down != value) { down = value; changed(); } } }

    protected override Vector2 measureContent(float room)
    {
        share(room, down ? endless : room);
        float across = 0, total = gap * Math.Max(0, flow.Count - 1);
        for (int i = 0; i < flow.Count; i++)
        {
            // In a row the height is asked for at the shared width, since a narrower child may
            // need more height.
            across = MathF.Max(across, down ? flow[i].measure(room).X : flow[i].measure(lengths[i]).Y);
            total += lengths[i];
        }
        return down ? new(across, total) : new(total, across);
    }

    /// <summary>Finds the length of each child along the stack, if its own width may be this and all together have this room.</summary>
    void share(float width, float room)
    {
        if (lengths.Length < flow.Count) lengths = new float[flow.Count + 4];
        float weights = 0, rest = room - gap * Math.Max(0, flow.Count - 1);
        // Without a limit there is nothing to divide: weights stay 0, and children that grow count
        // with their measured size.
        if (room < endless)
            foreach (var child in flow) weights += child.wish.grow;
        for (int i = 0; i < flow.Count; i++)
        {
            bool grows = weights > 0 && flow[i].wish.grow > 0;
            lengths[i] = grows ? 0 : down ? flow[i].measure(width).Y : flow[i].measure(width).X;
            rest -= lengths[i];
        }
        // With room 210, gap 10 and two children that grow by 1 and 3, rest is 200 and they get 50
        // and 150.
        if (rest >= 0 && weights > 0)
            for (int i = 0; i < flow.Count; i++) lengths[i] += rest * flow[i].wish.grow / weights;
        if (rest < 0 && !down) giveWay(-rest);
    }

    /// <summary>Too narrow: the longest text shrinks.</summary>
    void giveWay(float missing)
    {
        int longest = -1;
        for (int i = 0; i < flow.Count; i++)
            if (flow[i].wish.yields && (longest < 0 || lengths[i] > lengths[longest])) longest = i;
        // Only this child gives way; if it reaches 0, the row still sticks out.
        if (longest >= 0) lengths[longest] = MathF.Max(0, lengths[longest] - missing);
    }

    protected override void arrangeContent(Space inside)
    {
        share(inside.w, down ? inside.h : inside.w);
        float total = gap * Math.Max(0, flow.Count - 1);
        for (int i = 0; i < flow.Count; i++) total += lengths[i];
        float next = ((down ? align.along : align.across) ?? Side.start).place(down ? inside.y : inside.x, down ? inside.h : inside.w, total).at;
        for (int i = 0; i < flow.Count; i++)
        {
            var child = flow[i];
            var size = child.measure(down ? inside.w : lengths[i]);
            if (down)
            {
                // A set alignment wins over filling the column.
                var side = align.across ?? (child.wish.width == 0 && child.wish.fillsColumn ? Side.fill : Side.middle);
                var (x, width) = side.place(inside.x, inside.w, MathF.Min(size.X, inside.w));
                child.put(x, next, width, lengths[i]);
            }
            else
            {
                var side = align.along ?? (child.wish.height == 0 && child.wish.fillsRow ? Side.fill : Side.middle);
                var (y, height) = side.place(inside.y, inside.h, size.Y);
                child.put(next, y, lengths[i], height);
            }
            next += lengths[i] + gap;
        }
    }
}
