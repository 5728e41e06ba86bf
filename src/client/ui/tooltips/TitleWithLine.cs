/// <summary>The title of a section, with a line on either side. The row that they stand in shares out the room.</summary>
[Templated]
public sealed class TitleWithLine : Component
{
    [Part] Text title;

    public void setTitle(string text) => title.text = text;
}
