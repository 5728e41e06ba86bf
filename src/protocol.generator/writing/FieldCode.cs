namespace protocol.generator;

/// <summary>A field as the generated code sees it: the names it has there, and the expressions that handle its values.</summary>
internal sealed class FieldCode
{
    readonly DeclaredType? declared;

    public FieldCode(Field field, TypeIndex types)
    {
        name = field.name;
        number = field.number;
        repeated = field.repeated;
        secret = field.secret;
        declared = field.isDeclared ? types.find(field) : null;
        type = declared is not null ? $"global::{declared.className}" : field.type switch { "int32" => "int", "int64" => "long", _ => field.type };
        read = field.type switch
        {
            "int32" => "input.int32()",
            "int64" => "input.int64()",
            "bool" => "input.boolean()",
            "string" => "input.text()",
            _ => isEnum ? "input.int32()" : $"input.message(new {type}())",
        };

        property = Names.pascal(name);
        value = Names.lowerFirst(property) + "_";
        // A member can't be named like its class.
        if (property == field.message.name)
            property += "_";
    }

    public string name { get; }
    public int number { get; }
    public bool repeated { get; }
    public bool secret { get; }

    /// <summary>The type of one value.</summary>
    public string type { get; }

    /// <summary>Reads one value, as its number where it is an enumeration.</summary>
    public string read { get; }

    /// <summary>`AttrType`</summary>
    public string property { get; }

    /// <summary>`attrType_`</summary>
    public string value { get; }

    /// <summary>`hasAttrType`</summary>
    public string has => $"has{property}";

    public string list => $"global::protocol.FieldList<{type}>";

    public bool isMessage => declared is { members: null };
    public bool isEnum => declared is { members: not null };
    public bool isText => type == "string";
    public bool isOutcome => number == 1 && isEnum && !repeated;

    /// <summary>Values of these types can be missing where one is expected.</summary>
    public bool isReference => isMessage || isText;

    public uint tag => (uint)number << 3 | (isReference ? 2u : 0u);
    public uint packedTag => (uint)number << 3 | 2;
    public int tagSize => number < 16 ? 1 : number < 2048 ? 2 : 3;

    /// <summary>Enumerations travel as their numbers.</summary>
    public string wire(string value) => isEnum ? $"(int){value}" : value;

    public string isMember(string number) => $"{number} is {declared!.members}";
}
