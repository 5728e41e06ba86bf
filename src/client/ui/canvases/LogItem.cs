using runtime.console;

/// <summary>A line of the console.</summary>
public sealed class LogItem : ListItem
{
    [Part] Text label;

    public override void refresh()
    {
        if (data is LogRecord record) (label.text, label.color) = (record.content, record.color);
    }
}
