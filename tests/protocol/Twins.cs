using System.Collections;
using System.Globalization;
using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using protocol;

namespace tests.protocol;

/// <summary>Fills a message of ours and the same message of another implementation with the same random contents.</summary>
public sealed class Twins(int seed)
{
    static readonly string[] texts = ["", "Brambuck", "'\"\\\n", "grüße, 你好, 🐉", new string('x', 300)];

    readonly Random random = new(seed);
    readonly Dictionary<FieldDescriptor, MethodInfo> changes = [];

    /// <summary>Every message class that the other implementation made from our schemas.</summary>
    public static IEnumerable<MessageDescriptor> all { get; } =
        [.. typeof(PbCommon.PbCommonReflection).Assembly.GetExportedTypes()
            .Where(type => typeof(IMessage).IsAssignableFrom(type))
            .Select(type => ((IMessage)Activator.CreateInstance(type)!).Descriptor)];

    public static Type ourClass(MessageDescriptor message)
    {
        string scope = message.ContainingType is { } outer ? $"{ourClass(outer).FullName}+Types+" : $"{message.File.Package}.";
        return typeof(Message).Assembly.GetType(scope + message.Name, throwOnError: true)!;
    }

    public (Message ours, IMessage theirs) make(MessageDescriptor message, int depth = 0)
    {
        var theirs = (IMessage)Activator.CreateInstance(message.ClrType)!;
        var ours = Message.defaultInstance(ourClass(message)).ToBuilder();
        foreach (var field in message.Fields.InDeclarationOrder())
        {
            // Each level holds fewer fields than the one around it, so messages that hold themselves come to an end.
            int count = random.Next(5) < depth ? 0 : field.IsRepeated ? random.Next(4) : 1;
            for (int i = 0; i < count; i++)
                set(ours, theirs, field, depth);
        }
        return (ours.Build(), theirs);
    }

    void set(MessageBuilder ours, IMessage theirs, FieldDescriptor field, int depth)
    {
        if (!changes.TryGetValue(field, out var change))
            changes[field] = change = findChange(ours.GetType(), field);
        var (ourValue, theirValue) = value(field, change.GetParameters()[0].ParameterType, depth);
        change.Invoke(ours, [ourValue]);
        if (field.IsRepeated)
            ((IList)field.Accessor.GetValue(theirs)).Add(theirValue);
        else
            field.Accessor.SetValue(theirs, theirValue);
    }

    /// <summary>The operation of our builder that takes a value for the field: `SetLevel`, `AddRune`.</summary>
    static MethodInfo findChange(Type builder, FieldDescriptor field)
    {
        const string suffix = "FieldNumber";
        var constant = builder.DeclaringType!.GetFields(BindingFlags.Public | BindingFlags.Static)
            .Single(constant => constant.Name.EndsWith(suffix, StringComparison.Ordinal) && field.FieldNumber.Equals(constant.GetRawConstantValue()));
        string name = (field.IsRepeated ? "Add" : "Set") + constant.Name[..^suffix.Length];
        return builder.GetMethods().Single(method => method.Name == name
            && method.GetParameters() is [var only] && !only.ParameterType.IsSubclassOf(typeof(MessageBuilder)));
    }

    (object ours, object theirs) value(FieldDescriptor field, Type ourType, int depth)
    {
        object same;
        switch (field.FieldType)
        {
            case FieldType.Message:
                return make(field.MessageType, depth + 1);
            case FieldType.Enum:
                int number = field.EnumType.Values[random.Next(field.EnumType.Values.Count)].Number;
                return (Enum.ToObject(ourType, number), Enum.ToObject(field.EnumType.ClrType, number));
            case FieldType.Int32: same = (int)this.number(); break;
            case FieldType.Int64: same = this.number(); break;
            case FieldType.Bool: same = random.Next(2) == 0; break;
            case FieldType.String: same = texts[random.Next(texts.Length)]; break;
            default: throw new InvalidOperationException(string.Create(CultureInfo.InvariantCulture, $"{field.FullName} has a type that the protocol does not use."));
        }
        return (same, same);
    }

    /// <summary>Of every length, negative ones among them.</summary>
    long number() => (random.Next(4) == 0 ? -1 : 1) * (random.NextInt64() >> random.Next(64));
}
