namespace engine;

/// <summary>Finds what a player would take for broken: content that leaves its container, and texts that had to be cut.</summary>
public static class LayoutCheck
{
    const float tolerance = 2;

    /// <summary>Opens a window with its sample data and closes it again.</summary>
    public static IEnumerable<string> faults(string window)
    {
        using var view = new Preview(window);
        Arranger.settle();
        var found = new List<string>();
        foreach (var (plan, made) in view.copies)
            foreach (var piece in plan.pieces)
                if (made[piece.place] is { shown: true } box) check(piece, box, found);
        return found.Distinct();
    }

    static void check(Piece piece, Box box, List<string> found)
    {
        void report(string fault) => found.Add(piece.line.error(fault).Message);
        var size = box.size;
        if (box.get<Text>() is { } text)
        {
            if (text.text == "") return;
            if (text.lines.cut) report($"\"{text.text}\" does not fit into {size.X:0}");
            else if (text.flow == TextFlow.wrap && text.lines.size.Y > size.Y + tolerance) report($"\"{text.text}\" needs {text.lines.size.Y - size.Y:0} more in height");
        }
        // What has a place of its own may stand out, and the content of a list is meant to.
        if (!box.flows || box.parent is not Box { layout: { } layout and not ScrollArea } around) return;
        var space = around.size;
        float right = box.anchored.X + size.X * (1 - box.pivot.X), foot = -box.anchored.Y + size.Y * box.pivot.Y;
        float tooWide = right - (space.X - layout.pad.right), tooHigh = foot - (space.Y - layout.pad.bottom);
        if (tooWide > tolerance) report($"{piece.kind} is {tooWide:0} too wide for its {piece.parent?.kind ?? "list"}");
        if (tooHigh > tolerance) report($"{piece.kind} is {tooHigh:0} too high for its {piece.parent?.kind ?? "list"}");
    }
}
