using op;
using pb_chat;

namespace module.service;

/// <summary>What players say to each other.</summary>
public sealed class ChatService : ServiceBase
{
    public override void start() => recv<S_YELL>(yellHandler);

    /// <summary>Looks for members among all players.</summary>
    public void sendYell(string text) => send(OPCODE.CHAT_C_YELL, C_YELL.CreateBuilder().SetContent(text).Build());

    void yellHandler(S_YELL message)
    {
        if (succeeded(message, message.Result)) View.prompt(DBC.text.yell_posted);
    }
}
