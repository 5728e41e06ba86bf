namespace protocol.generator;

/// <summary>Every type of all schemas by its full name.</summary>
internal sealed class TypeIndex
{
    readonly Dictionary<string, DeclaredType> types = [];

    public TypeIndex(IEnumerable<DeclaredType> declared)
    {
        foreach (var type in declared)
            types[type.fullName] = type;
    }

    /// <summary>Looks from the innermost scope outwards, as schemas mean it.</summary>
    public DeclaredType? find(Field field)
    {
        DeclaredType found;
        for (string scope = field.message.fullName; scope != ""; scope = scope.Substring(0, Math.Max(0, scope.LastIndexOf('.'))))
            if (types.TryGetValue($"{scope}.{field.type}", out found))
                return found;
        return types.TryGetValue(field.type, out found) ? found : null;
    }
}
