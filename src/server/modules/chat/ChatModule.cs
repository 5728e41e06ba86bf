using pb_chat;
using protocol;
using server.game;
using server.modules.guild;

namespace server.modules.chat;

/// <summary>Talk in the channels of the town. Whoever is in one hears all that is said there, the speaker too.</summary>
sealed class ChatModule(Players players, Guilds guilds, Talk talk) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_CHANNEL_SPEAK>(speak);
        router.on<C_CHANGE_CHANNEL>(changeChannel);
        router.on<C_YELL>(yell);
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
        if (talk.hear(player, request.Content, request.Emoji) is { } words) say(players, player.channel, ChannelMessage.CreateBuilder().SetSpeaking(words).Build());
        return null;
    }

    public static void say(Players players, int channel, ChannelMessage line)
    {
        var said = S_CHANNEL_MESSAGE.CreateBuilder().AddMessage(line).Build();
        foreach (var listener in players.present)
            if (listener.channel == channel) listener.tell(said);
    }

    /// <summary>Great deeds are heard in all channels, and remembered in the room of the guild.</summary>
    public void tick(Player player)
    {
        while (player.deeds.TryDequeue(out var deed))
        {
            if (guilds.of(player.id) is { } guild) GuildRoomModule.say(guild, GuildMessage.CreateBuilder().SetUserEvent(deed));
            foreach (var listener in players.present)
                listener.tell(S_CHANNEL_MESSAGE.CreateBuilder().AddMessage(ChannelMessage.CreateBuilder().SetUserEvent(deed)).Build());
        }
    }

    /// <summary>Everybody hears it, in all channels.</summary>
    S_YELL yell(Player player, C_YELL request)
    {
        var guild = guilds.of(player.id) ?? throw new Refused(S_YELL.Types.ERROR_CODE.NOT_IN_GUILD);
        if (strutil.getCharLength(request.Content) > DBC.chatConstants.contentLength) throw new Refused(S_YELL.Types.ERROR_CODE.CONTENT_TOO_LONG);
        if (player.user.GuildSpeaker < 1) throw new Refused(S_YELL.Types.ERROR_CODE.NOT_ENOUGH_SPEAKER);
        player.change(user => user.GuildSpeaker--);
        var call = S_YELL_MESSAGE.CreateBuilder().SetGuildId(guild.id).SetGuildName(guild.info.Name).SetContent(Talk.tidy(request.Content)).Build();
        foreach (var listener in players.present) listener.tell(call);
        return S_YELL.DefaultInstance;
    }
}
