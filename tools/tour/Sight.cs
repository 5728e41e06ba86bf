namespace tour;

/// <summary>Finds what the screen offers. "list/2/getBtn" is what is called so in the third row of the list.</summary>
static class Sight
{
    /// <summary>The first one that a finger can get at.</summary>
    public static Box? find(string path) => named(path).FirstOrDefault(isInReach);

    /// <summary>Also those that are covered or out of sight.</summary>
    public static IEnumerable<Box> named(string path)
    {
        string[] parts = path.Split('/');
        var found = Walker.shown.Where(box => box.name == parts[0]);
        foreach (string part in parts.Skip(1))
        {
            var within = found;
            found = int.TryParse(part, out int row) ? pick(within, row) : within.SelectMany(Walker.within).Where(box => box.name == part);
        }
        return found;
    }

    /// <summary>The row of a list, or one of several that have the same name.</summary>
    static IEnumerable<Box> pick(IEnumerable<Box> within, int row) => within.Any(static box => box.below<DataListVirtual>().Any() || box.below<DataList>().Any())
        ? within.SelectMany(static box => box.below<ListItem>()).Where(item => item.index == row).Select(static item => (Box)item.node)
        : within.Skip(row).Take(1);

    public static Node? frontAt(Box box) => Input.hits(box.toScreen(box.rect.center)).FirstOrDefault()?.node;
    public static bool isInReach(Box box) => frontAt(box) is { } front && (box.holds(front) || front.holds(box));
}
