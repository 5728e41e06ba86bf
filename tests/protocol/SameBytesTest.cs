using Google.Protobuf;
using protocol;

namespace tests.protocol;

/// <summary>Every message against another implementation of the same schemas.</summary>
public sealed class SameBytesTest
{
    [Fact]
    public void every_message_is_written_and_read_like_another_implementation_does()
    {
        var twins = new Twins(seed: 1);
        var seen = new HashSet<Type>();
        foreach (var message in Twins.all)
        {
            seen.Add(Twins.ourClass(message));
            for (int round = 0; round < 3; round++)
            {
                var (ours, theirs) = twins.make(message);
                byte[] bytes = theirs.ToByteArray();
                Assert.Equal(bytes, ours.ToByteArray());

                var read = ours.DefaultInstanceForType.ToBuilder().MergeFrom(bytes).Build();
                Assert.Equal(ours, read);
                Assert.Equal(ours.GetHashCode(), read.GetHashCode());
                Assert.Equal(theirs, message.Parser.ParseFrom(ours.ToByteArray()));
            }
        }
        Assert.Equal(typeof(Message).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Message)) && !type.IsAbstract).ToHashSet(), seen);
    }

    [Fact]
    public void a_message_lists_its_fields_by_name()
    {
        foreach (var message in Twins.all)
            foreach (var field in message.Fields.InDeclarationOrder())
            {
                int wireType = field.FieldType is Google.Protobuf.Reflection.FieldType.String or Google.Protobuf.Reflection.FieldType.Message ? 2 : 0;
                Assert.Equal((uint)(field.FieldNumber << 3 | wireType), Message.defaultInstance(Twins.ourClass(message)).fieldTag(field.Name));
            }
        Assert.Equal(0u, pb_common.RuneAttr.DefaultInstance.fieldTag("no_such_field"));
    }
}
