using System.Collections;
using System.Globalization;
using System.Reflection;
using System.Text;
using System.Text.Json;
using client.data;
using dbc;

/// <summary>Reads the text tables into rows: a column fills the field of its name. FORMAT.md tells how tables are written.</summary>
public static class DBCPraser
{
    public const string DBC_PATH = "dbc", rowSplit = "\r\n", colSplit = "\t";

    /// <summary>Where tables come from: a name in, the file's bytes out, null when there is none. Tests and the packer set their own.</summary>
    public static Func<string, byte[]?> source = name => ResourceManager.load<TextFile>(getBundle(name), name)?.bytes;

    /// <summary>For each table the fields that several columns fill together.</summary>
    public static Dictionary<string, List<DBCComposite>>? compositeDict;
    /// <summary>For each table the columns that hold numbers of texts.</summary>
    public static Dictionary<string, HashSet<string>>? langFields;

    public static void init(string compositeFile) => compositeDict = parseDictList<string, DBCComposite>(compositeFile, "file");

    public static void setLang(string langFile) =>
        langFields = parseDictList<string, DBCLang>(langFile, "file")
            .ToDictionary(table => table.Key, table => table.Value.Select(row => row.field).ToHashSet());

    /// <summary>The boot tables ship with the program, in a bundle of their own.</summary>
    public static string getBundle(string name) => name.Contains("boot", StringComparison.Ordinal) ? "boot" : DBC_PATH;

    public static string readString(string name, string extension)
    {
        if (source(name) is { } bytes)
            return Encoding.UTF8.GetString(bytes);
        Log.printError($"can't load file: {name}.{extension}");
        return "";
    }

    public static void parseRaw(string name, out string?[][] data, out string[] fields) =>
        praseDBC(name, readString(name, DBCType.TEXT), out data, out fields);

    public static void praseDBC(string name, string text, out string?[][] data, out string[] fields)
    {
        var table = new TableText(name, text);
        var rows = new List<string?[]>();
        while (table.read())
            rows.Add([.. table.fields.Select((_, column) => table.getText(column))]);
        (data, fields) = ([.. rows], table.fields);
    }

    public static T parseData<T>(string name) => (T)parse(name, typeof(T));
    public static T[] parseArray<T>(string name) => (T[])parse(name, typeof(T[]));
    public static Dictionary<int, T> parseDict<T>(string name, string keyField) => parseDict<int, T>(name, keyField);
    public static Dictionary<K, T> parseDict<K, T>(string name, string keyField) where K : notnull =>
        (Dictionary<K, T>)parse(name, typeof(Dictionary<K, T>), keyField);
    public static Dictionary<int, Dictionary<int, T>> parseDictDict<T>(string name, string keyField1, string keyField2) =>
        parseDictDict<int, int, T>(name, keyField1, keyField2);
    public static Dictionary<K1, Dictionary<K2, T>> parseDictDict<K1, K2, T>(string name, string keyField1, string keyField2)
        where K1 : notnull where K2 : notnull =>
        (Dictionary<K1, Dictionary<K2, T>>)parse(name, typeof(Dictionary<K1, Dictionary<K2, T>>), keyField1, keyField2);
    public static Dictionary<K, List<T>> parseDictList<K, T>(string name, string keyField) where K : notnull =>
        (Dictionary<K, List<T>>)parse(name, typeof(Dictionary<K, List<T>>), keyField);

    public static T parseJson<T>(string name) where T : new()
    {
        var text = readString(name, DBCType.JSON);
        return text == "" ? new T() : JsonSerializer.Deserialize<T>(text, Json.options) ?? new T();
    }

    internal static object parse(Table table) =>
        parse(table.file, table.place.FieldType, [.. table.keys.Select(key => key.column)]);

    /// <summary>Reads a table into the collection that its keeper asks for: a row, an array, or dictionaries by its keys.</summary>
    /// <remarks>
    /// Not generic on purpose: with 261 tables most of a cold load would go into compiling one reader for each.
    /// Dictionaries walk in file order, which several steps after loading rely on: nothing is ever removed from them.
    /// </remarks>
    internal static object parse(string name, Type kept, params string[] keys)
    {
        var table = new TableText(name, readString(name, DBCType.TEXT));
        if (kept.IsArray)
            return parseRows(table, kept.GetElementType()!);
        if (keys.Length == 0)
            return parseRow(table, kept);

        var all = (IDictionary)Activator.CreateInstance(kept)!;
        var inner = kept.GenericTypeArguments[1];
        var isList = inner.IsGenericType && inner.GetGenericTypeDefinition() == typeof(List<>);
        var row = keys.Length > 1 || isList ? inner.GenericTypeArguments[^1] : inner;
        if (table.isEmpty)
            return all;

        var columns = Array.ConvertAll(keys, table.indexOf);
        var reader = new RowReader(table, row);
        while (table.read())
        {
            var key = getKey(table, kept, columns[0]);
            if (row == inner)
            {
                all[key] = reader.read();
                continue;
            }
            if (all[key] is not { } group)
                all[key] = group = Activator.CreateInstance(inner)!;
            if (isList)
                ((IList)group).Add(reader.read());
            else
                ((IDictionary)group)[getKey(table, inner, columns[1])] = reader.read();
        }
        return all;
    }

    static object getKey(TableText table, Type dictionary, int column) =>
        table.value(dictionary.GenericTypeArguments[0], column) ?? throw table.error(column, "a key cannot be without text");

    static Array parseRows(TableText table, Type row)
    {
        var rows = new List<object?>();
        var reader = row == typeof(string) ? null : new RowReader(table, row);
        while (table.read())
            rows.Add(reader == null ? table.getText(0) : reader.read());
        var array = Array.CreateInstance(row, rows.Count);
        ((ICollection)rows).CopyTo(array, 0);
        return array;
    }

    static object parseRow(TableText table, Type row) =>
        table.isEmpty ? Activator.CreateInstance(row)!
        : table.read() ? new RowReader(table, row).read()
        : throw new TableError(table.file, 2, null, "the one row is missing");

    /// <summary>Sets a field of a row to what a cell says.</summary>
    public static void applyField(FieldInfo field, object instance, ReadOnlySpan<char> value) => field.SetValue(instance, convert(field.FieldType, value));

    /// <summary>The same for an array of plain values.</summary>
    public static void applyElement(Array array, Type elementType, int index, ReadOnlySpan<char> value) => array.SetValue(convert(elementType, value), index);

    internal static object convert(Type type, ReadOnlySpan<char> value) =>
        type == typeof(int) ? parseInt(value)
        : type == typeof(string) ? new string(value)
        : type.IsEnum ? Enum.ToObject(type, parseInt(value))
        : type == typeof(bool) ? value is "1"
        : type == typeof(float) ? parseFloat(value)
        : throw new FormatException("needs a line in boot_struct, no single column can fill it");

    public static int parseInt(ReadOnlySpan<char> value) =>
        value.IsEmpty ? 0
        : int.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number
        : throw new FormatException($"\"{value}\" is not a whole number");

    public static float parseFloat(ReadOnlySpan<char> value) =>
        float.TryParse(value, NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var number)
            ? number : 0;

    public static int indexOf(string[] fields, string name) => Array.IndexOf(fields, name);
    public static bool isBaseType(Type type) => type == typeof(int) || type == typeof(bool) || type == typeof(string);
    public static bool isSimpleType(Type type) => isBaseType(type) || type.IsEnum;
}
