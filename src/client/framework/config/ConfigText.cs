using System.Globalization;
using System.Reflection;

/// <summary>
/// Fills a record of the configuration from lines such as "red  rose": a field and its value. Colours are those of the
/// theme, sounds are paths, and the pictures of a record are the icons that bear the names of its fields.
/// </summary>
public static class ConfigText
{
    static readonly Type[] records = [typeof(ColorConfig), typeof(AudioConfig), typeof(GraphicConfig)];

    /// <summary>The record that a text of the bundle "config" fills: "color_config" is a ColorConfig.</summary>
    public static Type typeOf(string name) =>
        Array.Find(records, r => nameOf(r) == name) ?? throw new ContentException($"There is no record for the configuration '{name}'");

    static string nameOf(Type record) => record.Name.Replace("Config", "_config").ToLowerInvariant();

    /// <summary>Takes the record from the bundle; an empty one, with a line in the log, if it is missing there.</summary>
    public static T load<T>() where T : class, new()
    {
        string name = nameOf(typeof(T));
        return ResourceManager.load<TextFile>("config", name) is { } file ? (T)read(typeof(T), name, file.text) : new();
    }

    public static object read(Type type, string file, string text)
    {
        object record = Activator.CreateInstance(type)!;
        string[] lines = text.Split('\n');
        for (int i = 0; i < lines.Length; i++)
        {
            string line = lines[i].Split(" # ")[0].Trim();
            if (line == "" || line.StartsWith('#')) continue;
            var at = new FileLine(file, i + 1);
            string[] words = line.Split((char[]?)null, 2, StringSplitOptions.RemoveEmptyEntries);
            var field = type.GetField(words[0]) ?? throw at.error($"there is no field '{words[0]}' in {type.Name}");
            if (words.Length < 2) throw at.error($"'{words[0]}' has no value");
            try
            {
                field.SetValue(record, valueOf(field.FieldType, words[1]));
            }
            catch (FormatException e)
            {
                throw at.error(e.Message);
            }
        }
        return record;
    }

    static object valueOf(Type type, string text) =>
        type == typeof(string) ? text
        : type == typeof(Material) ? new Material(text)
        : type == typeof(Guid) ? Sounds.numberOf(text)
        : type == typeof(Color) ? Art.colors.get(text)
        : type == typeof(Color32) ? Color32.from(Art.colors.get(text))
        : type == typeof(List<Color>) ? colors(text)
        : type == typeof(List<Color32>) ? colors(text).ConvertAll(Color32.from)
        : type == typeof(List<Vector3>) ? text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(vector).ToList()
        : throw new FormatException($"a {type.Name} cannot be written here");

    static List<Color> colors(string text) => [.. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Art.colors.get)];

    static Vector3 vector(string text)
    {
        float[] parts = [.. text.Split(',').Select(static p => float.Parse(p, CultureInfo.InvariantCulture))];
        return parts.Length == 3 ? new(parts) : throw new FormatException($"'{text}' should have three numbers");
    }

    /// <summary>The icons under the names of the fields.</summary>
    public static SpriteConfig sprites()
    {
        var record = new SpriteConfig();
        var known = Art.names.ToHashSet();
        foreach (var field in typeof(SpriteConfig).GetFields(BindingFlags.Instance | BindingFlags.Public))
            field.SetValue(record, field.FieldType == typeof(Sprite) ? icon(field.Name) : numbered(field.Name));
        return record;

        static Sprite icon(string name) => Art.find("config/" + name)!;

        // Pictures of stars begin with 1, as there is no monster without a star.
        List<Sprite> numbered(string name)
        {
            var icons = new List<Sprite>();
            if (!known.Contains(name + "_0")) icons.Add(icon(nameof(SpriteConfig.transparent)));
            while (known.Contains($"{name}_{icons.Count}")) icons.Add(icon($"{name}_{icons.Count}"));
            return icons;
        }
    }
}
