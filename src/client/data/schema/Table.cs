using System.Collections;
using System.Reflection;

namespace client.data;

/// <summary>How a table's rows are kept: one row, all in order, or by one or two keys.</summary>
public enum TableShape { single, array, byKey, byTwoKeys, listsByKey }

/// <summary>One table that the registry keeps: its file, keys and columns.</summary>
/// <remarks>All of it comes from the registry's field and its row type; there is no second description to keep in step.</remarks>
public sealed class Table
{
    /// <summary>Every table. A file that is kept in two ways stands here twice.</summary>
    public static IReadOnlyList<Table> all { get; } =
        [.. from kept in typeof(DBC).GetFields(BindingFlags.Public | BindingFlags.Static)
            let told = kept.GetCustomAttribute<TableAttribute>()
            where told != null
            select new Table(kept, told)];

    public string file { get; }
    public TableShape shape { get; }
    public Type row { get; }
    /// <summary>Key columns, the outer one first. A key need not be a field of the row.</summary>
    public IReadOnlyList<(string column, Type type)> keys { get; }
    public IReadOnlyList<Column> columns => field ??= Column.of(row);

    /// <summary>The rows that are loaded now.</summary>
    public IEnumerable<object> rows => list(place.GetValue(null)!);

    /// <summary>The registry's field.</summary>
    internal FieldInfo place { get; }

    Table(FieldInfo place, TableAttribute told)
    {
        this.place = place;
        file = told.file;
        var types = new List<Type>();
        var kept = place.FieldType;
        for (; isGeneric(kept, typeof(Dictionary<,>)); kept = kept.GenericTypeArguments[1])
            types.Add(kept.GenericTypeArguments[0]);
        shape = kept.IsArray ? TableShape.array
            : isGeneric(kept, typeof(List<>)) ? TableShape.listsByKey
            : types.Count switch { 0 => TableShape.single, 1 => TableShape.byKey, _ => TableShape.byTwoKeys };
        row = kept.GetElementType() ?? kept.GenericTypeArguments.FirstOrDefault() ?? kept;
        keys = [.. told.keys.Zip(types)];
    }

    static IEnumerable<object> list(object kept) => kept switch
    {
        IDictionary groups => groups.Values.Cast<object>().SelectMany(list),
        IList rows => rows.Cast<object>(),
        _ => [kept]
    };

    static bool isGeneric(Type type, Type definition) => type.IsGenericType && type.GetGenericTypeDefinition() == definition;
}
