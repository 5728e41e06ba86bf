using op;
using pb_chat;

namespace module.service;

/// <summary>What players say to each other.</summary>
public sealed class ChatService : ServiceBase
{
    public override void start()
    {
        recv<S_YELL>(yellHandler);
        recv<pb_gm.S_RESPONSE>(gmResponseHandler);
    }

    /// <summary>A command for the server, which looks itself who may give it.</summary>
    public void gmRequest(string text) => send(OPCODE.GM_C_REQUEST, pb_gm.C_REQUEST.CreateBuilder().SetText(text).Build());

    static void gmResponseHandler(pb_gm.S_RESPONSE answer) => sys.dispatch(ChatNotification.GM_RESULT, answer.Success, answer.Message);

    /// <summary>Looks for members among all players.</summary>
    public void sendYell(string text) => send(OPCODE.CHAT_C_YELL, C_YELL.CreateBuilder().SetContent(text).Build());

    void yellHandler(S_YELL message)
    {
        if (succeeded(message, message.Result)) View.prompt(DBC.text.yell_posted);
    }
}
