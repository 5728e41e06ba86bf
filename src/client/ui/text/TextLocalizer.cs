/// <summary>Shows the text of the player's language that belongs to a key. It is set once, when the view is made.</summary>
[Templated]
public sealed class TextLocalizer : Component
{
    /// <summary>The key; without a label of its own, what the text beside it says.</summary>
    public string originStr = "";
    /// <summary>The text holds marks for colours, sizes and lines.</summary>
    public bool formated;
    public Text? label;

    protected override void onAwake()
    {
        if (label == null)
        {
            label = node.get<Text>();
            if (label == null) return;
            originStr = label.text;
        }
        string text = DBC.getLoc(originStr);
        label.text = formated ? strutil.format(text) : text;
    }
}
