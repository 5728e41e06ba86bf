using client.data;
using commdef;

namespace dbc;

public class GuideTrigger
{
    public GUIDE_CONDITION condition;
    public int param1, param2;
    public bool isOrNot; // the outcome that lets the trigger pass
}

public class GuideTemplate
{
    public int id, index;
    [Localized] public string name;
    public GuideTrigger[] triggers = [], completions = [];
    [Derived] public int prevDialog;
}

public class GuideStep
{
    public int id;
    [Refers(DBCFiles.GUIDE_TEMPLATE, needed = true)] public int guideId;
    public bool linkObjective;
    public int order;
    public string icon;
    [Localized] public string content;
    public TOOLTIP_POSITION contentDirection;
    public bool isKey;
    [Refers(DBCFiles.WINDOW_TEMPLATE)] public WINDOW_ID windowId;
    public CANVAS_ID canvasId;
    public GUIDE_ELEMENT element;
    public int eleParam1, eleParam2;
    public bool clickable, objectiveEntered;
    public GuideTrigger[] triggers = [];
}

public class GuideObjective
{
    public int id;
    [Refers(DBCFiles.GUIDE_TEMPLATE, needed = true)] public int guideId;
    public int number;
    [Localized] public string content;
    public GuideTrigger completion = new();
}

/// <summary>A rune that a guide could ask for.</summary>
public class GuideRune
{
    public RUNE_QUALITY quality;
    public RUNE_SLOT slot;
    public int type, star;

    public bool fits(runtime.rune.Rune rune) => (rune.quality, rune.slot, rune.type, rune.star) == (quality, slot, type, star);
}

public class GuidePrevention
{
    [Refers(DBCFiles.GUIDE_TEMPLATE, needed = true)] public int guideId;
    public GUIDE_PREVENT type;
}
