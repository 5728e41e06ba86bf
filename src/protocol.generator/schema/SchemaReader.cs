/*
 * Parses a schema by recursive descent: readInto handles the top level, readMessage calls itself
 * for nested messages, and readField and readEnum read what has no further nesting. All of them
 * draw from one Tokens, which only moves forward, so each method must consume exactly its own
 * declaration, closing sign included. The first thing that doesn't fit throws a SchemaException
 * with its line, which Schema.read turns into an error.
 */
namespace protocol.generator;

/// <summary>
/// Reads the part of the schema language (proto2) that the protocol uses: messages and enumerations, nested at will, whose
/// fields are optional or repeated.
/// </summary>
internal sealed class SchemaReader(string text)
{
    readonly Tokens tokens = new(text);

    /// <summary>
    /// Fills the schema as it goes: after an exception it keeps the types completed before, but not
    /// the one that was being read.
    /// </summary>
    public void readInto(Schema schema)
    {
        while (!tokens.atEnd)
        {
            // Taking a token moves the line on to the next one, so it is noted beforehand.
            int line = tokens.line;
            switch (tokens.take())
            {
                case "syntax": tokens.expect("="); tokens.expect("\"proto2\""); tokens.expect(";"); break;
                // Full names are built from the package as it stands when a type is read, so this
                // has to come before the types. Without it the file's name serves.
                case "package": schema.package = tokens.name(); tokens.expect(";"); break;
                // Types are found by their full names, whatever file they stand in.
                case "import": tokens.take(); tokens.expect(";"); break;
                case "message": schema.messages.Add(readMessage(schema.package, schema.package, line)); break;
                case "enum": schema.enums.Add(readEnum(schema.package, schema.package)); break;
                case var other: throw new SchemaException(line, $"Expected a message or an enumeration and found '{other}'.");
            }
        }
    }

    /// <param name="scope">Name of the package or message that declares it, as schemas give it.</param>
    /// <param name="classScope">The same as the generated code gives it.</param>
    MessageType readMessage(string scope, string classScope, int start)
    {
        string name = tokens.name();
        var message = new MessageType(name, $"{scope}.{name}", $"{classScope}.{name}", start);
        // Only the generated classes have this extra level. References in schemas are looked up by
        // the full name, which goes without it.
        string nestedScope = message.className + ".Types";
        tokens.expect("{");
        // If the text ends before the brace, takeIf gives false and the take below throws, so an
        // unclosed message can't loop forever.
        while (!tokens.takeIf("}"))
        {
            int line = tokens.line;
            switch (tokens.take())
            {
                case "message": message.messages.Add(readMessage(message.fullName, nestedScope, line)); break;
                case "enum": message.enums.Add(readEnum(message.fullName, nestedScope)); break;
                case "optional": add(message, readField(message, line, repeated: false)); break;
                case "repeated": add(message, readField(message, line, repeated: true)); break;
                case var other: throw new SchemaException(line, $"Expected an optional or repeated field and found '{other}'.");
            }
        }
        // The schema may declare fields in any order. The sort isn't stable, which doesn't matter
        // because add has refused equal numbers.
        message.fields.Sort((one, other) => one.number.CompareTo(other.number));
        return message;
    }

    /// <summary>
    /// Starts after the word optional or repeated, which the caller has taken. The type stays as
    /// written, dots included, and is looked up only when all schemas are known.
    /// </summary>
    Field readField(MessageType message, int line, bool repeated)
    {
        string type = tokens.name();
        string name = tokens.name();
        tokens.expect("=");
        int number = tokens.number();
        // The one option understood is [debug_redact = true]; anything else in the brackets is an
        // error.
        bool secret = tokens.takeIf("[");
        if (secret)
        {
            tokens.expect("debug_redact");
            tokens.expect("=");
            tokens.expect("true");
            tokens.expect("]");
        }
        tokens.expect(";");
        return new Field(message, line, repeated, type, name, number, secret);
    }

    /// <summary>
    /// Keeps numbers and names unique within a message: after id = 1, both level = 1 and id = 2 are
    /// refused, on the line of the later field.
    /// </summary>
    static void add(MessageType message, Field field)
    {
        if (field.number < 1)
            throw new SchemaException(field.line, $"The field {field.name} needs a number above 0.");
        foreach (var other in message.fields)
            if (other.number == field.number || other.name == field.name)
                throw new SchemaException(field.line, $"{message.fullName} has the field {other.name} = {other.number} already.");
        message.fields.Add(field);
    }

    EnumType readEnum(string scope, string classScope)
    {
        string name = tokens.name();
        var type = new EnumType(name, $"{scope}.{name}", $"{classScope}.{name}");
        tokens.expect("{");
        while (!tokens.takeIf("}"))
        {
            int line = tokens.line;
            string member = tokens.name();
            tokens.expect("=");
            int value = tokens.number();
            tokens.expect(";");
            // Unlike field numbers, values may be 0 or negative, but no two may share a number or
            // a name. EnumType relies on distinct numbers when it joins them into ranges.
            foreach (var other in type.values)
                if (other.value == value || other.name == member)
                    throw new SchemaException(line, $"{type.fullName} has the value {other.name} = {other.value} already.");
            type.values.Add((member, value, line));
        }
        return type;
    }
}
