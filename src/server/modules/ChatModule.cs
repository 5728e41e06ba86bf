/*
 * Passes chat messages to the players in the same channel and lets a player change channel. The
 * channel is a number on the player; speak compares it with that of everybody present, the speaker
 * included. speak returns null in every case, as the speaker gets his own words through the same
 * message as the others.
 */
using pb_chat;
using protocol;
using server.game;

namespace server.modules;

/// <summary>Talk in the channels. Whoever is in one hears all that is said there, the speaker too.</summary>
sealed class ChatModule(Players players) : IServerModule
{
    /// <summary>
    /// Compared with less-than: level 4 is marked as a newbie, level 5 is not.
    /// </summary>
    const int newbieLevel = 5;

    public void register(Router router)
    {
        router.on<C_CHANNEL_SPEAK>(speak);
        router.on<C_CHANGE_CHANNEL>(changeChannel);
    }

    public static bool isChannel(int number) => number >= DBC.chatConstants.channelMin && number <= DBC.chatConstants.channelMax;

    static S_CHANGE_CHANNEL changeChannel(Player player, C_CHANGE_CHANNEL request)
    {
        if (!isChannel(request.ChannelNumber)) throw new Refused(S_CHANGE_CHANNEL.Types.ERROR_CODE.INVALID_CHANNEL_NUMBER);
        player.channel = request.ChannelNumber;
        player.thenTell(S_ENTER_CHANNEL.CreateBuilder().SetChannelNumber(player.channel).Build());
        return S_CHANGE_CHANNEL.DefaultInstance;
    }

    Message? speak(Player player, C_CHANNEL_SPEAK request)
    {
        // Control characters are dropped before the text is cut, so they use up none of the
        // allowed length.
        string text = new([.. request.Content.Where(static c => !char.IsControl(c)).Take(DBC.chatConstants.contentLength)]);
        // An empty text is passed on only with an emoji from the table.
        if (text.Length == 0 && !DBC.emojis.ContainsKey(request.Emoji)) return null;
        var said = S_CHANNEL_MESSAGE.CreateBuilder().AddMessage(ChannelMessage.CreateBuilder().SetSpeaking(Speaking.CreateBuilder()
            .SetUserId(player.id).SetUserName(player.name).SetIsNewbie(player.user.Level < newbieLevel).SetContent(text).SetEmoji(request.Emoji))).Build();
        foreach (var listener in players.present)
            if (listener.channel == player.channel) listener.tell(said);
        return null;
    }
}
