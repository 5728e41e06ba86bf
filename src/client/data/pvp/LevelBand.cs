namespace dbc;

/// <summary>Rivals played by the computer have a line-up for each band of players' levels, and each band ends with its bound.</summary>
public static class LevelBand
{
    /// <summary>Players above all bounds meet the first line-up.</summary>
    public static int of(int[] bounds, int playerLevel) => Math.Max(0, Array.FindIndex(bounds, bound => bound >= playerLevel));
}
