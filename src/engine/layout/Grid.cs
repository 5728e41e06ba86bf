namespace engine;

/// <summary>Places children in cells of equal size.</summary>
public class Grid : Layout
{
    int count;
    Vector2 size;
    bool led;

    /// <summary>How many stand side by side; 0 for as many as fit.</summary>
    public int columns { get => count; set { if (count != value) { count = value; changed(); } } }

    /// <summary>Size of a cell. Without one the columns share the width, and each row is as high as its highest child.</summary>
    public Vector2 cell { get => size; set { if (size != value) { size = value; changed(); } } }

    /// <summary>The first child is as wide as it takes to leave no cell empty.</summary>
    public bool lead { get => led; set { if (led != value) { led = value; changed(); } } }

    /// <summary>How many cells the first child has more than the others.</summary>
    int extraOf(int columns) => led ? (columns - flow.Count % columns) % columns : 0;

    int columnsIn(float room) => count > 0 ? count : size.X <= 0 ? 1 : Math.Max(1, (int)((room + gap) / (size.X + gap)));

    float widthIn(float room)
    {
        if (size.X > 0) return size.X;
        if (room < endless) return (room - gap * (columnsIn(room) - 1)) / columnsIn(room);
        float widest = 0;
        foreach (var child in flow) widest = MathF.Max(widest, child.measure(room).X);
        return widest;
    }

    float heightOf(int row, int columns, float width)
    {
        if (size.Y > 0) return size.Y;
        int extra = extraOf(columns);
        float highest = 0;
        for (int i = Math.Max(0, row * columns - extra); i < Math.Min(flow.Count, (row + 1) * columns - extra); i++)
            highest = MathF.Max(highest, flow[i].measure(i == 0 ? width + extra * (width + gap) : width).Y);
        return highest;
    }

    protected override Vector2 measureContent(float room)
    {
        if (flow.Count == 0) return default;
        int columns = columnsIn(room), rows = (flow.Count + columns - 1) / columns;
        float width = widthIn(room), height = gap * (rows - 1);
        for (int row = 0; row < rows; row++) height += heightOf(row, columns, width);
        return new((size.X > 0 ? Math.Min(flow.Count, columns) : columns) * (width + gap) - gap, height);
    }

    protected override void arrangeContent(Space inside)
    {
        int columns = columnsIn(inside.w), extra = extraOf(columns);
        float width = widthIn(inside.w), top = inside.y;
        // Rows that are not full begin where the full ones do.
        float left = (align.across ?? Side.start).place(inside.x, inside.w, columns * (width + gap) - gap).at;
        for (int row = 0; row * columns < flow.Count; row++)
        {
            float height = heightOf(row, columns, width);
            for (int i = Math.Max(0, row * columns - extra); i < Math.Min(flow.Count, (row + 1) * columns - extra); i++)
            {
                if (i == 0) flow[i].put(left, top, width + extra * (width + gap), height);
                else flow[i].put(left + (i + extra - row * columns) * (width + gap), top, width, height);
            }
            top += height + gap;
        }
    }
}
