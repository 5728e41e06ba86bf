using ArabicTool;

/// <summary>Arranges Arabic texts in any language of the game, such as names and messages of other players.</summary>
[Templated]
public sealed class SeniorText : ArrangedText
{
    string m_orgText = "";

    public override string text { get => base.text; set => SetText(value, 0, 0); }

    public string GetOrignalText() => m_orgText;

    /// <summary>Fixes the lines for another size than the one that the label has.</summary>
    public void SetText(string? str, float width, float height)
    {
        str ??= "";
        if (str == m_orgText) return;
        m_orgText = str;
        if (!ArabicTextTool.HasArabicChar(str)) SetRawText(str);
        else arrange(str, width > 0 && height > 0 ? new(width, height) : box.size, ArabicTextTool.Reverse);
    }
}
