/*
 * Writes the nested Builder class of a message, one group of members per field, with different
 * sets for single values and lists. Generated getters read from result, while whatever changes a
 * field goes through PrepareBuilder first, directly or by way of the list property. Changing
 * methods return the builder, so calls can be chained.
 */
namespace protocol.generator;

/// <summary>The builder of a message: every field can be read, set, cleared and, where it is a message or a list, added to.</summary>
internal static class BuilderWriter
{
    public static void write(Code code, MessageCode message) =>
        code.block($"public sealed class Builder : global::protocol.GeneratedBuilder<{message.className}, Builder>", () =>
        {
            foreach (var field in message.fields)
            {
                if (field.repeated)
                    writeList(code, field);
                else
                    writeValue(code, field);
            }
        });

    static void writeValue(Code code, FieldCode field)
    {
        string property = field.property;
        code.line($"public bool Has{property} => result.{field.has};");
        code.line($"public {field.type} {property} {{ get => result.{property}; set => Set{property}(value); }}");
        // The value and its has flag are set together, since comparing and encoding go by the flag
        // and not by the value. Clear resets both.
        change(code, $"Set{property}({field.type} value)", field.isReference,
            $"var message = PrepareBuilder(); message.{field.value} = value; message.{field.has} = true;");
        change(code, $"Clear{property}()", false,
            $"var message = PrepareBuilder(); message.{field.value} = default; message.{field.has} = false;");
        if (!field.isMessage)
            return;
        takeBuilder(code, $"Set{property}", "", field);
        // The has flag is raised even if the field was absent before, as it holds a value after
        // merging.
        change(code, $"Merge{property}({field.type} value)", true,
            $"var message = PrepareBuilder(); message.{field.value} = {field.type}.merged(message.{field.value}, value); message.{field.has} = true;");
    }

    static void writeList(Code code, FieldCode field)
    {
        string property = field.property;
        string list = $"{property}List";
        // The property calls PrepareBuilder itself, which is why the methods below that use it
        // don't. It passes the field by reference, so that writable can replace it.
        code.line($"public {field.list} {list} => {field.list}.writable(ref PrepareBuilder().{field.value});");
        code.line($"public int {property}Count => result.{property}Count;");
        code.line($"public {field.type} Get{property}(int index) => result.Get{property}(index);");
        change(code, $"Set{property}(int index, {field.type} value)", field.isReference, $"{list}[index] = value;");
        change(code, $"Add{property}({field.type} value)", field.isReference, $"{list}.Add(value);");
        change(code, $"AddRange{property}(global::System.Collections.Generic.IEnumerable<{field.type}> values)", false, $"{list}.AddRange(values);");
        // Drops the list instead of emptying it; the encoding code checks for null before it
        // loops.
        change(code, $"Clear{property}()", false, $"PrepareBuilder().{field.value} = null;");
        if (!field.isMessage)
            return;
        takeBuilder(code, $"Set{property}", "index", field);
        takeBuilder(code, $"Add{property}", "", field);
    }

    /// <summary>A missing value is refused before anything is copied or changed.</summary>
    static void change(Code code, string signature, bool refuseNull, string statements)
    {
        // Only references can be null, so for numbers, booleans and enumerations the check is left
        // out.
        string check = refuseNull ? "global::System.ArgumentNullException.ThrowIfNull(value); " : "";
        code.line($"public Builder {signature} {{ {check}{statements} return this; }}");
    }

    /// <summary>
    /// Writes an overload that takes a builder, builds it and hands the message to the method of
    /// the same name. With an index it reads SetX(int index, T.Builder builderForValue) and passes
    /// the index on; with an empty one both are left out.
    /// </summary>
    static void takeBuilder(Code code, string operation, string index, FieldCode field)
    {
        string parameter = index == "" ? "" : $"int {index}, ";
        string argument = index == "" ? "" : $"{index}, ";
        code.line($"public Builder {operation}({parameter}{field.type}.Builder builderForValue) {{ "
            + $"global::System.ArgumentNullException.ThrowIfNull(builderForValue); return {operation}({argument}builderForValue.Build()); }}");
    }
}
