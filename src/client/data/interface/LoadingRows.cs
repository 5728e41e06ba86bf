using client.data;
using commdef;

namespace dbc;

public class LoadingSpecial
{
    public BATTLE_TYPE battleType;
    [Refers(DBCFiles.DUNGEON_TEMPLATE)] public DUNGEON_TYPE dungeonType;
    [Refers(DBCFiles.FESTIVAL_TEMPLATE)] public int festivalId;
    [Refers(DBCFiles.RELIGEON_TEMPLATE)] public int religeonId;
    public string image;
    [Localized] public string[] tips = [];

    /// <summary>One of the tips before the first empty one.</summary>
    public string getRandomTip() => tips[Random.Shared.Next(tips.TakeWhile(tip => !string.IsNullOrEmpty(tip)).Count())];
}

public class LoadingCommon
{
    public string image;
    [Localized] public string tip;
}

public class LoadingTip
{
    [Localized] public string tip;
}

/// <summary>A line of an opening sequence, for as long as it stays on the screen. No table holds any.</summary>
public class OpeningText
{
    public int id;
    [Localized] public string date, content;
    public int ms;
}
