/// <summary>A label that is always as high as its text. No line begins with a mark that belongs to the one before.</summary>
[Templated]
public sealed class TextVertical : Text
{
    /// <summary>It never gets lower than this.</summary>
    public int floorHeight;

    public TextVertical() => neverFirst = "！？，。《》）：“‘、；";

    public override string text
    {
        get => base.text;
        set
        {
            base.text = value;
            calcSize();
        }
    }

    public void calcSize() => box.setSize(box.size with { Y = MathF.Max(floorHeight, MathF.Ceiling(preferred.Y + lineSpacing)) });
}
