using System.Reflection;

namespace client.data;

/// <summary>One field of a row, as the table's columns fill it.</summary>
/// <param name="name">The column's name; for arrays and sub-records the field's name in boot_struct.</param>
/// <param name="type">What one cell holds: a number, text, truth value or enumeration; the record's type when there are parts.</param>
/// <param name="isArray">Whether the field holds several values or records.</param>
/// <param name="isLocalized">Whether the cell holds the number of a text.</param>
/// <param name="refers">The tables that the value may point into.</param>
/// <param name="parts">The fields of a sub-record; empty for plain values.</param>
public sealed record Column(
    string name, Type type, bool isArray, bool isLocalized, IReadOnlyList<RefersAttribute> refers, IReadOnlyList<Column> parts)
{
    /// <summary>The field that says what it is that this value describes, for rewards and articles only.</summary>
    public string? kind { get; init; }

    /// <summary>Whether one column of the field's own name fills it; all others need a line in boot_struct.</summary>
    public bool isPlain => !isArray && parts.Count == 0;

    /// <summary>The tables of which one must have a row for the value; none when the value refers to nothing.</summary>
    /// <param name="other">Gives the value of another field of the same row or sub-record.</param>
    public IReadOnlyList<string> getTables(int value, Func<string, int> other)
    {
        var applying = refers.Where(refers => refers.when == null || refers.values.Contains(other(refers.when))).ToArray();
        return value > 0 || applying.Any(refers => refers.needed) ? [.. applying.Select(refers => refers.file)] : [];
    }

    internal static IReadOnlyList<Column> of(Type row) =>
        [.. row.GetFields(BindingFlags.Public | BindingFlags.Instance)
            .Where(field => field.Name[0] != '_' && !field.IsDefined(typeof(DerivedAttribute)))
            .OrderBy(field => field.DeclaringType == row)
            .Select(of)];

    static Column of(FieldInfo field)
    {
        var type = field.FieldType.GetElementType() ?? field.FieldType;
        var goods = field.GetCustomAttribute<GoodsAttribute>();
        return new(field.Name, type, field.FieldType.IsArray,
            field.IsDefined(typeof(LocalizedAttribute)) || field.DeclaringType!.IsDefined(typeof(LocalizedAttribute)),
            [.. field.GetCustomAttributes<RefersAttribute>(), .. goods?.inRow(field.ReflectedType!) ?? []],
            DBCPraser.isSimpleType(type) || type == typeof(float) ? [] : of(type))
        { kind = goods?.kind };
    }
}
