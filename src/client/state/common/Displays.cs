using commdef;

namespace runtime.common;

/// <summary>The help pages to choose from.</summary>
public sealed class GameHelpData
{
    public string title;
    public List<dbc.GameHelp> list = [];
}

/// <summary>One help page, scrolled to a section; 0 for the top.</summary>
public sealed class GameSubhelpData
{
    public dbc.GameHelp? data;
    public int subHelpId;
}

/// <summary>What a kind of item is for.</summary>
public sealed class HelpItem(HELP_ITEM type, RUNE_QUALITY quality)
{
    public HELP_ITEM type = type;
    public RUNE_QUALITY quality = quality;
    public SCHOOL school;
}

/// <summary>A film. Without a handler the window stays at its end.</summary>
public sealed class MoviePlaybackData
{
    public int id;
    public Handler? handler;
}

/// <summary>A talk of the story.</summary>
public sealed class DialogSession
{
    public int dialogId;
    public Handler? onComplete;
}

/// <summary>The place whose battle settings are shown.</summary>
public sealed class BattlePlace(BATTLE_SCENE scene)
{
    public BATTLE_SCENE scene = scene;
    public DUNGEON_TYPE dungeonType;
    public SCHOOL school;
    /// <summary>The floor of a religeon dungeon, or the boss of a rift.</summary>
    public int id;
}

/// <summary>A row in a list of tiers.</summary>
public sealed class TierData
{
    public TIER_TYPE type;
    public TIER tier;
    public int killedCount, point;
}

/// <summary>An experience bar that grows within one level, in fractions of it.</summary>
public sealed class ExpPlayData
{
    public float startPct, endPct;
    public int level;
}
