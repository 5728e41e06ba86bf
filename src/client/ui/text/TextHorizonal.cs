/// <summary>A label that is always as wide as its text.</summary>
[Templated]
public sealed class TextHorizonal : Text
{
    public override string text
    {
        get => base.text;
        set
        {
            base.text = value;
            box.setSize(box.size with { X = MathF.Ceiling(preferred.X) + 2 });
        }
    }
}
