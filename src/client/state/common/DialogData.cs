namespace runtime.common;

// What the small windows that tell, ask or wait are opened with. A handler that is missing means that nothing follows.

public class AlertData
{
    /// <summary>Called once, however the alert is closed.</summary>
    public Handler? onOK;
    public string content;
    /// <summary>0 keeps the size of the window.</summary>
    public int fontSize = 32;
    /// <summary>It matters even to somebody who is choosing his monsters for a live duel.</summary>
    public bool isUrgent;
}

/// <summary>Waiting for somebody else, with the time that is left.</summary>
public class WaitData
{
    /// <summary>Without it there is no button to cancel.</summary>
    public Handler? onCancel;
    public string content;
    public Countdown remain;
}

/// <summary>Something that cannot be undone: the player types a word to confirm it.</summary>
public class VerifyData
{
    public Handler? onYes, onNo;
    public string title, content;
}

/// <summary>Up to three ways to go on.</summary>
public class SelectionData
{
    public SelectionDataItem[] items;
    public string content;
    public bool hasClose;
}

public class SelectionDataItem
{
    public Handler? handler;
    public string label;
    public BUTTON_COLOR color;
    public bool isDisable;
}

/// <summary>One line of text: a name, a code, a plan.</summary>
public class InputData
{
    public Callback<string>? onYes;
    /// <summary>With a second choice of the player, where the window offers one.</summary>
    public Callback<string, bool>? onYesWithBool;
    public Callback? onCancel;
    public string? prompt, defaultText, title;
    /// <summary>Gets the text so far, the place and the new character; gives what is written instead, or 0 for nothing.</summary>
    public Func<string, int, char, char>? validation;
    public InputKind contentType;
    /// <summary>0 is no limit. Characters of East Asian scripts count twice in names.</summary>
    public int charLimit;
    public bool canClose, closeAfterDone = true, checkInvalidChar = true;
    public INPUT_UPPER_TYPE upperType;
    public float backgroundAlpha;
}

/// <summary>A number on a slider.</summary>
public class CountingData
{
    public Callback<int>? onDone;
    /// <summary>Called whenever the window closes.</summary>
    public Callback? onCancel;
    public string text;
    public int min, max, cur;
}

/// <summary>One row of a list.</summary>
public class MenuData
{
    public string title;
    /// <summary>-1 is none.</summary>
    public int defaultIndex = -1;
    public IReadOnlyList<object> datas;
    public Callback<int>? onSelect;
}
