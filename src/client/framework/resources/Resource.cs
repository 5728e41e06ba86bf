using System.Text.Json;

/// <summary>Records that are built into the program, because it needs them before any content.</summary>
public static class Resource
{
    public static T load<T>(string name) where T : class
    {
        using var file = typeof(Resource).Assembly.GetManifestResourceStream($"{name}.json")
            ?? throw new ArgumentException($"There is no record '{name}' in the program.");
        return JsonSerializer.Deserialize<T>(file, Json.options)!;
    }
}
