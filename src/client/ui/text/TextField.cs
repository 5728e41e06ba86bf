using ArabicTool;
using commdef;

public enum AUTO_RESIZE { NONE, VERTICAL, HORIZONAL }

/// <summary>
/// The label of chats, tooltips and long descriptions: its box follows the text, and it reads from the side from which the
/// player's language is read.
/// </summary>
[Templated]
public sealed class TextField : ArrangedText
{
    public AUTO_RESIZE resizeType;
    /// <summary>It may hold several lines, which then begin on the side where the language begins.</summary>
    public bool multiLine;
    public bool arabicFix;
    /// <summary>Called whenever the size has been found anew.</summary>
    public Callback? onResized;

    string _text = "";
    bool _nonbreakingSpace, markAsDirty, awake;
    float shownWidth;

    public override string text
    {
        get => base.text;
        set
        {
            value ??= "";
            if (_nonbreakingSpace) value = value.Replace(' ', '\u00A0');
            if (value == _text) return;
            _text = value;
            // Before that the label knows neither its language nor its size.
            if (awake) applyNewText();
            else SetRawText(value);
        }
    }

    protected override void onAwake()
    {
        awake = true;
        if (Setting.device is not { } device) return;
        _nonbreakingSpace = !device.languageWestern;
        if (_nonbreakingSpace) _text = _text.Replace(' ', '\u00A0');
        if (device.lang == LANGUAGE_TYPE.LANG_AR)
        {
            arabicFix = true;
            if (multiLine && align.X == 0) align = align with { X = 1 };
        }
        markAsDirty = _text != "";
    }

    /// <summary>The layout around it may give the label another width, for which its lines must break elsewhere.</summary>
    protected override void onLate()
    {
        if (!markAsDirty && box.size.X == shownWidth) return;
        if (_text != "") applyNewText();
        (markAsDirty, shownWidth) = (false, box.size.X);
    }

    void applyNewText()
    {
        SetRawText(_text);
        calculateSize();
        if (!arabicFix || !ArabicTextTool.HasArabicChar(_text)) return;
        arrange(_text, box.size, ArabicUtil.Reverse);
        calculateSize();
    }

    public void calculateSize()
    {
        var (size, wanted) = (box.size, preferred);
        if (resizeType == AUTO_RESIZE.VERTICAL) box.setSize(new(size.X, MathF.Ceiling(wanted.Y + lineSpacing)));
        else if (resizeType == AUTO_RESIZE.HORIZONAL) box.setSize(new(MathF.Ceiling(wanted.X) + 2 * MathF.Ceiling(wanted.X / 100), MathF.Ceiling(size.Y)));
        shownWidth = box.size.X;
        onResized?.Invoke();
    }
}
