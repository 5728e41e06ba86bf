using System.Text.Json;

namespace content;

/// <summary>What is new in each version: patchlogs/0.1.0.json becomes the text "patchlog_0.1.0" of the bundle "json".</summary>
sealed class PatchLogs : IContentKind
{
    public void pack(Pack into)
    {
        foreach (var (file, text) in into.files("patchlogs", "*.json"))
        {
            try
            {
                using var _ = JsonDocument.Parse(text);
                into.add("json", "text", "patchlog_" + Path.GetFileNameWithoutExtension(file), text);
            }
            catch (JsonException e)
            {
                into.error(new FileLine(file, (int)(e.LineNumber ?? 0) + 1), "this is not valid JSON: " + e.Message);
            }
        }
    }
}
