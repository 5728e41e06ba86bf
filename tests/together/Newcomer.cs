using server.net;

namespace tests.together;

/// <summary>A client that hears all that a login would tell, and nothing else.</summary>
sealed class Newcomer(string server) : Neighbour(server, OwnWorld.first)
{
    /// <param name="login">As frames.</param>
    public Dictionary<string, string> hear(IEnumerable<byte[]> login) => ask(static (IEnumerable<byte[]> login) =>
    {
        foreach (byte[] frame in login)
        {
            var (_, opcode) = Framing.readHeader(frame);
            Network.receiverOf((op.OPCODE)opcode)?.Invoke(Wire.read(opcode, frame.AsSpan(Framing.header))!);
        }
        return Knowledge.describe();
    }, login);
}
