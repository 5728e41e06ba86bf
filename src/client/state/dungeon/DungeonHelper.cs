using commdef;

/// <summary>Which dungeons a player may enter.</summary>
public static class DungeonHelper
{
    /// <summary>How far down the first dungeon leads to the others.</summary>
    public const int openingFloor = 5;

    /// <param name="first">The last floor that he has cleared in the first one.</param>
    public static bool isOpen(DUNGEON_TYPE type, int first) => type == DUNGEON_TYPE.DUNG_GIANT || first >= openingFloor;
}
