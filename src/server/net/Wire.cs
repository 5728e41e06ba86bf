using System.Collections.Frozen;
using op;
using protocol;

namespace server.net;

/// <summary>Messages as frames and back, and what their opcodes tell.</summary>
static class Wire
{
    static readonly FrozenDictionary<OPCODE, Message> empty = Enum.GetValues<OPCODE>().Distinct()
        .Select(o => (o, type: Opcodes.messageClass(o))).Where(o => o.type != null)
        .ToFrozenDictionary(o => o.o, o => Message.defaultInstance(o.type!));

    static readonly FrozenDictionary<Type, OPCODE> opcodes = empty.ToFrozenDictionary(o => o.Value.GetType(), o => o.Key);

    static readonly FrozenSet<OPCODE> uncounted = empty.Keys.Where(static opcode => !Opcodes.isCounted(opcode)).ToFrozenSet();

    public static byte[] write(Message message) => Framing.write((int)opcodes[message.GetType()], message.ToByteArray());

    /// <summary>Null for an opcode that does not exist. Throws if the bytes are no such message.</summary>
    public static Message? read(int opcode, ReadOnlySpan<byte> payload) =>
        empty.TryGetValue((OPCODE)opcode, out var message) ? message.CreateBuilderForType().MergeFrom(payload).Build() : null;

    public static bool isCounted(Message message) => !uncounted.Contains(opcodes[message.GetType()]);

    /// <summary>The message that answers a request; null if none does.</summary>
    public static Message? answerOf(Message request)
    {
        string name = opcodes[request.GetType()].ToString().Replace("_C_", "_S_");
        return Enum.TryParse<OPCODE>(name, out var answer) || Enum.TryParse(name + "_RESPONSE", out answer) ? empty[answer] : null;
    }
}
