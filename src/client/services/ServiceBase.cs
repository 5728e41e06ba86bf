using protocol;

namespace module;

/// <summary>Owns one feature: only services send requests and take what the server answers.</summary>
public abstract partial class ServiceBase : Actor
{
    protected void send(op.OPCODE opcode, Message message) => Network.send(opcode, message);

    /// <summary>Takes all messages of the class that the method asks for.</summary>
    protected void recv<T>(Callback<T> callback) where T : Message => Network.recv(callback);
}
