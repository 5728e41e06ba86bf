public enum LIST_SELECT_TYPE
{
    /// <summary>One row is selected; another click changes nothing.</summary>
    ONE_SELECT,
    /// <summary>One row is selected; another click lets it go.</summary>
    ONE_CHECK,
    MULTI_CHECK,
    NO_SELECT,
}

/// <summary>Where a long list scrolls to.</summary>
public enum VirtualDirection { Vertical, Horizontal }

/// <summary>Where lines stand that do not fill the list.</summary>
public enum VirtualAlign { Start, Middle, End }

public enum HorizontalGrowth { LeftToRight, RightToLeft }
public enum VerticalGrowth { UpToDown, DownToUp }
