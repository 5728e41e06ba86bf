/// <summary>A tooltip that always stands at its place and says one thing.</summary>
[Templated]
public sealed class Tooltip : Component
{
    /// <summary>Between the text and the frame, above and below together.</summary>
    const float margin = 32;

    [Part] Text contentLabel;

    public string text
    {
        set
        {
            contentLabel.text = value;
            float height = contentLabel.preferred.Y + contentLabel.lineSpacing;
            contentLabel.box.setSize(contentLabel.box.size with { Y = height });
            var box = (Box)node;
            box.setSize(box.size with { Y = height + margin });
        }
    }

    public bool visible { get => node.active; set => node.active = value; }

    protected override void onStart() => text = contentLabel.text;
}
