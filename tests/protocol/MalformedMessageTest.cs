using Google.Protobuf;
using pb_monster;
using protocol;

namespace tests.protocol;

/// <summary>Whatever a server sends, reading it ends in a message or in the one exception that is meant for it.</summary>
public sealed class MalformedMessageTest
{
    [Theory]
    [InlineData("00")] // tag zero
    [InlineData("0F")] // wire type 7
    [InlineData("08")] // ends before the value
    [InlineData("08FFFFFFFFFFFFFFFFFFFF01")] // eleven bytes for a number
    [InlineData("0A0501")] // five bytes promised, one there
    [InlineData("0AFFFFFFFF0F")] // negative length
    [InlineData("0AFFFFFFFF07")] // two gigabytes promised
    [InlineData("0C")] // end of a group that never began
    [InlineData("130801")] // group without end
    [InlineData("13080124")] // group that ends under another number
    public void malformed_bytes_give_no_message(string bytes) =>
        Assert.Throws<MalformedMessageException>(() => C_TO_MAIN.ParseFrom(Convert.FromHexString(bytes)));

    [Fact]
    public void messages_may_be_nested_64_levels_deep()
    {
        Assert.Equal(nested(64), EvolveMonster.ParseFrom(nested(64)).ToByteArray());
        Assert.Throws<MalformedMessageException>(() => EvolveMonster.ParseFrom(nested(65)));

        static byte[] nested(int levels)
        {
            var message = EvolveMonster.CreateBuilder().Build();
            for (int i = 0; i < levels; i++)
                message = EvolveMonster.CreateBuilder().AddFood(message).Build();
            return message.ToByteArray();
        }
    }

    [Fact]
    public void a_stream_may_bring_64_MiB()
    {
        byte[] field = [0x12, 0xFC, 0xFF, 0x7F, .. new byte[(2 << 20) - 4]];
        var stream = new MemoryStream();
        for (int i = 0; i < 32; i++)
            stream.Write(field);
        stream.Position = 0;
        Assert.Equal(C_TO_MAIN.DefaultInstance, C_TO_MAIN.ParseFrom(stream));

        stream.Write([8, 1]);
        stream.Position = 0;
        Assert.Throws<MalformedMessageException>(() => C_TO_MAIN.ParseFrom(stream));
        // A length alone reserves nothing: here it promises 64 MiB and brings none.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<MalformedMessageException>(() => C_TO_MAIN.ParseDelimitedFrom(new MemoryStream([0x80, 0x80, 0x80, 0x20])));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
    }

    [Fact]
    public void damaged_payloads_of_every_message_never_fail_in_another_way()
    {
        var random = new Random(7);
        var twins = new Twins(seed: 7);
        int refused = 0;
        foreach (var message in Twins.all)
        {
            byte[] sound = twins.make(message).theirs.ToByteArray();
            var empty = Message.defaultInstance(Twins.ourClass(message));
            for (int round = 0; round < 50; round++)
            {
                byte[] damaged = damage(sound, random);
                try
                {
                    var read = empty.ToBuilder().MergeFrom(damaged).Build();
                    Assert.Equal(read, empty.ToBuilder().MergeFrom(read.ToByteArray()).Build());
                }
                catch (MalformedMessageException)
                {
                    refused++;
                }
            }
        }
        Assert.NotEqual(0, refused);
    }

    /// <summary>Cuts the payload, or puts random bytes over and between its own.</summary>
    static byte[] damage(byte[] sound, Random random)
    {
        var bytes = sound.ToList();
        for (int i = random.Next(1, 5); i > 0; i--)
        {
            int at = random.Next(bytes.Count + 1);
            byte other = (byte)(random.Next(3) == 0 ? 0xFF : random.Next(256));
            if (random.Next(8) == 0)
                bytes.RemoveRange(at, bytes.Count - at);
            else if (at < bytes.Count && random.Next(2) == 0)
                bytes[at] = other;
            else
                bytes.Insert(at, other);
        }
        return [.. bytes];
    }
}
