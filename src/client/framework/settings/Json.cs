using System.Collections;
using System.Reflection;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;

/// <summary>
/// How plain records are written: one object of all public fields in the order of the class, in which nothing is null. The
/// same content always gives the same text. Reading leaves alone what the text lacks.
/// </summary>
public static class Json
{
    public static readonly JsonSerializerOptions options = new()
    {
        IncludeFields = true,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        Converters = { new TextConverter() },
        TypeInfoResolver = new DefaultJsonTypeInfoResolver { Modifiers = { keepFields } },
    };

    public static string write(object record) => JsonSerializer.Serialize(record, record.GetType(), options);

    /// <summary>For answers from outside: nothing if the text is no such record. The log does not tell the text, which may hold secrets.</summary>
    public static T? tryRead<T>(string text) where T : class
    {
        try
        {
            return JsonSerializer.Deserialize<T>(text, options);
        }
        catch (JsonException)
        {
            Log.printWarning($"An answer is no {typeof(T).Name}");
            return null;
        }
    }

    static void keepFields(JsonTypeInfo type)
    {
        if (type.Kind != JsonTypeInfoKind.Object) return;
        for (int i = type.Properties.Count - 1; i >= 0; i--)
        {
            var member = type.Properties[i];
            if (member.AttributeProvider is not FieldInfo)
            {
                type.Properties.RemoveAt(i);
                continue;
            }
            if (member.Set is { } set && !member.PropertyType.IsValueType) member.Set = (record, value) => { if (value != null) set(record, value); };
            if (member.Get is { } get && member.PropertyType.IsAssignableTo(typeof(IList))) member.Get = record => get(record) ?? empty(member.PropertyType);
        }
    }

    static object empty(Type list) => list.IsArray ? Array.CreateInstance(list.GetElementType()!, 0) : Activator.CreateInstance(list)!;

    /// <summary>A missing text is written as an empty one.</summary>
    sealed class TextConverter : JsonConverter<string>
    {
        public override bool HandleNull => true;
        public override string? Read(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString();
        public override void Write(Utf8JsonWriter writer, string? value, JsonSerializerOptions options) => writer.WriteStringValue(value ?? "");

        // Dictionaries ask for these when a text is a key.
        public override string ReadAsPropertyName(ref Utf8JsonReader reader, Type type, JsonSerializerOptions options) => reader.GetString()!;
        public override void WriteAsPropertyName(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WritePropertyName(value);
    }
}
