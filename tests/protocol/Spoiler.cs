using System.Collections;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using protocol;

namespace tests.protocol;

/// <summary>Makes one thing wrong in a message that can still be read: another number, or something that is missing or there twice.</summary>
sealed class Spoiler(int seed)
{
    static readonly Dictionary<string, MessageDescriptor> descriptors = Twins.all.ToDictionary(static message => message.FullName);
    static readonly int[] numbers = [-1, 0, 1, 2, 7, 77, 999999, int.MaxValue, int.MinValue];

    readonly Random random = new(seed);

    public Message spoil(Message sound)
    {
        var copy = descriptors[sound.GetType().FullName!].Parser.ParseFrom(sound.ToByteArray());
        var places = findPlaces(copy).ToList();
        if (places.Count > 0) change(places[random.Next(places.Count)]);
        return sound.CreateBuilderForType().MergeFrom(copy.ToByteArray()).Build();
    }

    static IEnumerable<(IMessage message, FieldDescriptor field)> findPlaces(IMessage message)
    {
        foreach (var field in message.Descriptor.Fields.InDeclarationOrder())
        {
            var value = field.Accessor.GetValue(message);
            if (field.IsRepeated ? ((IList)value).Count == 0 : !field.Accessor.HasValue(message)) continue;
            yield return (message, field);
            if (field.FieldType != FieldType.Message) continue;
            foreach (IMessage inner in field.IsRepeated ? (IList)value : new[] { value })
                foreach (var place in findPlaces(inner)) yield return place;
        }
    }

    void change((IMessage message, FieldDescriptor field) place)
    {
        var (message, field) = place;
        if (field.IsRepeated)
        {
            var list = (IList)field.Accessor.GetValue(message);
            int at = random.Next(list.Count);
            if (random.Next(3) == 0) list.RemoveAt(at);
            else if (random.Next(2) == 0 && other(field) is { } value) list[at] = value;
            else list.Add(list[at]!);
        }
        else if (random.Next(4) > 0 && other(field) is { } value) field.Accessor.SetValue(message, value);
        else field.Accessor.Clear(message);
    }

    object? other(FieldDescriptor field) => field.FieldType switch
    {
        FieldType.Int32 => numbers[random.Next(numbers.Length)],
        FieldType.Int64 => (long)numbers[random.Next(numbers.Length)],
        FieldType.Bool => random.Next(2) == 0,
        FieldType.Enum => Enum.ToObject(field.EnumType.ClrType, field.EnumType.Values[random.Next(field.EnumType.Values.Count)].Number),
        _ => null
    };
}
