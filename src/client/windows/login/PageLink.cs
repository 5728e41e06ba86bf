/// <summary>A link of a page, as a button.</summary>
public sealed class PageLink : ListItem
{
    [Part] Text label;

    public override void refresh() => label.text = ((WebLink)data!).text;
}
