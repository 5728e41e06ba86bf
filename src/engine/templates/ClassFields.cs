/*
 * Turns an attribute's text into a value of the member's type and gives back an action that stores
 * it in a component. setter finds the member and reads the value once; parse does the conversion,
 * calling itself for the elements of arrays. Text that does not fit ends in a FormatException
 * whose message says what was expected.
 */
using System.Globalization;
using System.Reflection;

namespace engine;

/// <summary>Sets public fields and properties of a component by the attributes of its element.</summary>
static class ClassFields
{
    /// <summary>Gives what sets the field, or nothing if the class has no such field.</summary>
    public static Action<Component>? setter(Type type, string name, Attributes from)
    {
        // The pattern wants exactly one public instance member, so a missing name and an
        // overloaded method both give null.
        if (type.GetMember(name, BindingFlags.Instance | BindingFlags.Public) is not [var member]) return null;
        var (kind, set) = member switch
        {
            FieldInfo { IsInitOnly: false } field => (field.FieldType, (Action<object?, object?>)field.SetValue),
            PropertyInfo { SetMethod.IsPublic: true } property => (property.PropertyType, property.SetValue),
            _ => (null, null),
        };
        // Readonly fields and properties without a public setter end here, and so do [Part]
        // fields, which Binding fills.
        if (kind == null || member.IsDefined(typeof(PartAttribute))) return null;
        // A hole that nobody fills leaves what the class has.
        if (from.text(name) == null) return static _ => { };
        // Parsed here and not in the action, so the components that the action is used on share
        // one value, even when it is an array.
        object? value = from.read(name, text => parse(text, Nullable.GetUnderlyingType(kind) ?? kind), null);
        return component => set!(component, value);
    }

    static object? parse(string text, Type kind)
    {
        if (kind == typeof(string)) return text;
        // Only "yes" and "no" are taken; "true" throws.
        if (kind == typeof(bool)) return text == "yes" || (text == "no" ? false : throw new FormatException("it should be yes or no"));
        if (kind == typeof(Color)) return Theme.current.colors.get(text);
        if (typeof(Sprite).IsAssignableFrom(kind)) return Art.demand(text);
        if (kind == typeof(Template)) return Templates.find(text) ?? throw new FormatException("there is no such template");
        if (kind == typeof(Motion)) return Art.motion(text);
        if (kind == typeof(Guid)) return Sounds.numberOf(text); // Templates may be read before the sounds are.
        if (kind.IsEnum)
            return Enum.TryParse(kind, text, out object? value) ? value
                : throw new FormatException($"it should be one of {string.Join(", ", Enum.GetNames(kind))}");
        // Has to stand before the general array case, which would try to parse single words as
        // vectors. "1 2 3 4" gives (1, 2) and (3, 4); in "1 2 3" the last number stands alone and
        // becomes (3, 3).
        if (kind == typeof(Vector2[])) return ((float[])parse(text, typeof(float[]))!).Chunk(2).Select(static pair => new Vector2(pair[0], pair[^1])).ToArray();
        if (kind == typeof(Vector3))
            return parse(text, typeof(float[])) is float[] and [var x, var y, var z] ? new Vector3(x, y, z)
                : throw new FormatException("it should be three numbers");
        if (kind.IsArray)
        {
            // Double spaces add no empty words, and a text without words gives an array of length
            // zero.
            string[] words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            var values = Array.CreateInstance(kind.GetElementType()!, words.Length);
            for (int i = 0; i < words.Length; i++) values.SetValue(parse(words[i], kind.GetElementType()!), i);
            return values;
        }
        if (!kind.IsPrimitive) throw new FormatException($"a template cannot give a {kind.Name}");
        try
        {
            // The invariant culture makes "0.5" mean the same on a machine that writes decimals
            // with a comma.
            return Convert.ChangeType(text, kind, CultureInfo.InvariantCulture);
        }
        catch (Exception wrong) when (wrong is FormatException or OverflowException)
        {
            throw new FormatException("it should be a number");
        }
    }
}
