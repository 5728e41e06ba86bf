namespace engine;

/// <summary>The lines of a text file that say something: without notes, empty lines and spaces at the end.</summary>
static class Lines
{
    public static IEnumerable<(FileLine line, string content)> of(string file, string text)
    {
        int number = 0;
        foreach (string raw in text.Split('\n'))
        {
            number++;
            int note = raw.StartsWith('#') ? 0 : raw.IndexOf(" #", StringComparison.Ordinal);
            string content = (note < 0 ? raw : raw[..note]).TrimEnd();
            if (content.Length > 0) yield return (new(file, number), content);
        }
    }
}
