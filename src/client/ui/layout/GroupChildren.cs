static class GroupChildren
{
    /// <summary>Hidden children take no room, and neither do those that have a place of their own.</summary>
    public static bool takesPart(Node child, out Box box)
    {
        box = (child as Box)!;
        return child is Box { active: true, wish.at: null };
    }
}
