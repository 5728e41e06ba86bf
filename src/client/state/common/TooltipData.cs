namespace runtime.common;

/// <summary>What a button explains while it is pressed. Which fields are filled decides how it is shown.</summary>
public class TooltipData
{
    /// <summary>The side of the button, and the side of the tooltip for a second one that lists the items.</summary>
    public TOOLTIP_POSITION position, subPosition;
    public string? text, subtext, title;
    /// <summary>A plain text counts down from here.</summary>
    public int second;
    public TooltipItemData[]? items;
}

public class TooltipItemData
{
    public string name;
    public Sprite? icon;
    public Color iconColor = Color.white;
    public string? description, extra;
}
