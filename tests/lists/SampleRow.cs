namespace tests.lists;

/// <summary>A row that can be pressed and tells what has happened to it.</summary>
public sealed class SampleRow : ListItem
{
    [Part] Text label = null!;

    public readonly List<string> marks = [];
    public bool allowed = true;
    public int resets;

    public string shown => label.text;

    public override void refresh() => label.text = data?.ToString() ?? "";
    public override bool canSelect() => allowed;
    public override void reset() => resets++;

    public override void decorate(string decorater, int value)
    {
        marks.Remove(decorater);
        if (value != 0) marks.Add(decorater);
    }
}
