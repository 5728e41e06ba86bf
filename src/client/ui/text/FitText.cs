/// <summary>A text whose box always fits it. A side that follows the parent stays as it is.</summary>
[Templated]
public sealed class FitText : Text
{
    public override string text
    {
        get => base.text;
        set
        {
            base.text = value;
            var room = box.sizeDelta;
            if (room.X != 0) box.setSize(box.size with { X = preferred.X });
            if (room.Y != 0) box.setSize(box.size with { Y = preferred.Y + lineSpacing });
        }
    }
}
