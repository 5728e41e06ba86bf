/*
 * Matches the ids of a scope with fields marked by PartAttribute once, in the constructor, and
 * fills those fields for a set of boxes in connect. The constructor hands each mismatch to the
 * mistake callback and goes on, so one pass can report several. Only pieces are kept, never boxes:
 * a piece's place is the index of its box in the array given to connect, so that array has to come
 * from the same pieces.
 */
using System.Reflection;

namespace engine;

/// <summary>Connects the ids of one file with the [Part] fields of the class on its root, checked once for all copies.</summary>
sealed class Binding
{
    readonly record struct Link(FieldInfo field, Type wanted, Piece[] pieces);

    readonly Piece root;
    readonly Type type;
    readonly List<Link> links = [];

    public Binding(Piece root, Type type, Scope scope, Action<FileLine, string> mistake)
    {
        (this.root, this.type) = (root, type);
        if (type.GetCustomAttribute<TemplatedAttribute>()?.on is { } on && !has(root, on)) mistake(root.line, $"{type.Name} has to stand on a <{on.Name.ToLowerInvariant()}>, not on <{root.kind}>");
        var fields = partsOf(type);
        // An id such as "rows[]" is looked up as "rows" here; whether the field is an array too is
        // settled by the loop below, which asks for the exact id.
        foreach (var (id, pieces) in scope.ids)
            if (!fields.ContainsKey(id.Replace("[]", "")))
                mistake(pieces[0].line, $"{pieces[0].kind} '{id}' has no field in {type.Name}{Guess.among(id, fields.Keys)}");

        foreach (var field in fields.Values)
        {
            string id = field.FieldType.IsArray ? field.Name + "[]" : field.Name;
            var wanted = field.FieldType.IsArray ? field.FieldType.GetElementType()! : field.FieldType;
            // Ids of the scope win over offered ones. An offered id that no field takes is not
            // reported, since the loop above goes over scope.ids alone.
            if (scope.ids.TryGetValue(id, out var pieces) || scope.offered.TryGetValue(id, out pieces))
            {
                foreach (var piece in pieces)
                    if (!has(piece, wanted)) mistake(piece.line, $"'{id}' is <{piece.kind}>, but {type.Name} needs {wanted.Name}");
                links.Add(new(field, wanted, [.. pieces]));
            }
            else if (new NullabilityInfoContext().Create(field).WriteState != NullabilityState.Nullable)
            {
                mistake(root.line with { file = scope.file }, $"no element has the id '{id}', which {type.Name} needs as {wanted.Name}{Guess.among(id, scope.ids.Keys)}");
            }
        }
    }

    /// <summary>Fields of the base classes as well, which reflection leaves out when they are private.</summary>
    static Dictionary<string, FieldInfo> partsOf(Type type)
    {
        var found = new Dictionary<string, FieldInfo>();
        // Goes from the class down to its bases, so with two fields of one name TryAdd keeps that
        // of the more derived class.
        for (var at = type; at != null; at = at.BaseType)
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (field.IsDefined(typeof(PartAttribute))) found.TryAdd(field.Name, field);
        return found;
    }

    /// <summary>
    /// Each piece becomes a box, so a field that can hold a Box fits without a look at the piece's
    /// component types.
    /// </summary>
    static bool has(Piece piece, Type wanted) => wanted.IsAssignableFrom(typeof(Box)) || piece.types.Exists(wanted.IsAssignableFrom);

    public void connect(Box[] made)
    {
        var view = made[root.place].get(type);
        foreach (var (field, wanted, pieces) in links)
        {
            object? part(Piece piece) => wanted.IsAssignableFrom(typeof(Box)) ? made[piece.place] : made[piece.place].get(wanted);
            if (!field.FieldType.IsArray)
            {
                field.SetValue(view, part(pieces[0]));
                continue;
            }
            // The array gets the exact element type, because reflection refuses to put an object[]
            // into a field of a narrower array type.
            var all = Array.CreateInstance(wanted, pieces.Length);
            for (int i = 0; i < pieces.Length; i++) all.SetValue(part(pieces[i]), i);
            field.SetValue(view, all);
        }
    }
}
