using ArabicTool;

/// <summary>
/// A text that can fix its lines and write them in the order in which they are seen. One that stays on a single line leaves that
/// to the engine, which can shorten it at the right end.
/// </summary>
public abstract class ArrangedText : Text
{
    /// <summary>What the label does with long texts while its lines are not fixed.</summary>
    TextFlow? usual;

    protected void SetRawText(string? text)
    {
        if (usual is { } flow) (this.flow, usual) = (flow, null);
        arranged = false;
        base.text = text ?? "";
    }

    /// <param name="reverse">Turns lines around: the text, the length of each line, and true.</param>
    protected void arrange(string text, Vector2 size, Func<string, IReadOnlyList<int>, bool, string> reverse)
    {
        SetRawText(text);
        if (flow != TextFlow.wrap) return;
        base.text = ArabicTextTool.Convert(text);
        if (size == default) Log.printError("[ArabicTool]Text rect is zero.");
        // Letters with fixed shapes may be a little wider than the same ones that the engine has joined.
        int[] lengths = [.. measure(size with { X = size.X * 1.01f + 1 }).lines.Select(static line => line.end - line.first)];
        string seen = TashkeelLocation.separate(reverse(base.text, lengths, true));
        usual = flow;
        flow = TextFlow.free;
        arranged = true;
        base.text = seen;
    }
}
