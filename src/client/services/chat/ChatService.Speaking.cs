using op;
using pb_chat;
using pb_common;
using ChannelMessage = runtime.chat.ChannelMessage;
using LiveMessage = runtime.chat.LiveMessage;
using LobbyMessage = runtime.chat.LobbyMessage;

namespace module.service;

/// <summary>What the player says and shows.</summary>
public sealed partial class ChatService
{
    string whispered = "";

    void listenToAnswers()
    {
        recv<S_SHARE_REPLAY>(static message => succeeded(message, message.Result));
        recv<S_SHARE_DEFENSE>(static message => succeeded(message, message.Result));
        recv<S_SHARE_LAST_BATTLE>(shareLastBattleHandler);
        recv<S_SHARE_MONSTER>(static message => succeeded(message, message.Result));
        recv<S_SHARE_LOBBY>(static message => succeeded(message, message.Result));
        recv<S_SHARE_RUNE>(static message => succeeded(message, message.Result));
        recv<S_SHARE_RELIC>(static message => succeeded(message, message.Result));
        recv<S_YELL>(yellHandler);
    }

    static void shareLastBattleHandler(S_SHARE_LAST_BATTLE message)
    {
        if (succeeded(message, message.Result)) sys.dispatch(ReplayNotification.LAST_BATTLE_SHARED);
    }

    static void yellHandler(S_YELL message)
    {
        if (succeeded(message, message.Result)) View.prompt(DBC.text.yell_posted);
    }

    /// <summary>A command for the server, which looks itself who may give it.</summary>
    public void gmRequest(string text) => send(OPCODE.GM_C_REQUEST, pb_gm.C_REQUEST.CreateBuilder().SetText(text).Build());

    /// <summary>The next start begins there as well.</summary>
    public void changeChannel(int channel)
    {
        send(OPCODE.CHAT_C_CHANGE_CHANNEL, C_CHANGE_CHANNEL.CreateBuilder().SetChannelNumber(channel).Build());
        Setting.device.lastChannel = channel;
        Setting.device.save();
    }

    /// <summary>Looks for members among all players.</summary>
    public void sendYell(string text) => send(OPCODE.CHAT_C_YELL, C_YELL.CreateBuilder().SetContent(text).Build());

    public void sendChannel(string text, int emoji)
    {
        if (!begin(text)) return;
        if (isSelfSpam(text)) data.add(new ChannelMessage(Runtime.user.id, Runtime.user.name, text));
        else send(OPCODE.CHAT_C_CHANNEL_SPEAK, C_CHANNEL_SPEAK.CreateBuilder().SetContent(text).SetEmoji(emoji).Build());
    }

    public void sendGuild(string text, int emoji)
    {
        if (begin(text)) send(OPCODE.CHAT_C_GUILD_SPEAK, C_GUILD_SPEAK.CreateBuilder().SetContent(text).SetEmoji(emoji).Build());
    }

    public void sendSiege(string text, int emoji)
    {
        if (begin(text)) send(OPCODE.CHAT_C_SIEGE_SPEAK, C_SIEGE_SPEAK.CreateBuilder().SetContent(text).SetEmoji(emoji).Build());
    }

    public void sendLive(string text, int emoji)
    {
        if (!begin(text)) return;
        if (isSelfSpam(text)) data.add(new LiveMessage(Runtime.user.id, Runtime.user.name, text));
        else send(OPCODE.CHAT_C_LIVE_SPEAK, C_LIVE_SPEAK.CreateBuilder().SetContent(text).SetEmoji(emoji).Build());
    }

    public void sendLobby(string text, int emoji)
    {
        if (!begin(text)) return;
        if (isSelfSpam(text)) data.add(new LobbyMessage(Runtime.user.id, Runtime.user.name, text));
        else send(OPCODE.CHAT_C_LOBBY_SPEAK, C_LOBBY_SPEAK.CreateBuilder().SetContent(text).SetEmoji(emoji).Build());
    }

    public void sendWhisper(long userId, string text, int emoji)
    {
        if (!begin(text)) return;
        whispered = text;
        send(OPCODE.CHAT_C_WHISPER_SPEAK, C_WHISPER_SPEAK.CreateBuilder().SetUserId(userId).SetContent(text).SetEmoji(emoji).Build());
    }

    /// <summary>A friend may have gone while the player was still writing.</summary>
    void whisperedHandler(S_WHISPER_SPEAK message)
    {
        if (!succeeded(message, message.Result)) sys.dispatch(ChatNotification.WHISPER_REFUSED, whispered);
    }

    /// <summary>From here on the words are on their way, so the player may write the next ones.</summary>
    bool begin(string text)
    {
        if (!maySpeak()) return false;
        sys.dispatch(ChatNotification.SPOKEN, text);
        return true;
    }

    static setting.game.GameplaySetting targets => Setting.gameplay;

    public void shareReplay(long replayId, string content) => send(OPCODE.CHAT_C_SHARE_REPLAY, C_SHARE_REPLAY.CreateBuilder().SetReplayId(replayId)
        .SetToChannel(targets.shareToChannel).SetToGuild(targets.shareToGuild).SetToUser(targets.shareToUser).SetContent(content).Build());

    public void shareLastReplay(string content) => send(OPCODE.CHAT_C_SHARE_LAST_BATTLE, C_SHARE_LAST_BATTLE.CreateBuilder()
        .SetToChannel(targets.shareToChannel).SetToGuild(targets.shareToGuild).SetToUser(targets.shareToUser).SetContent(content).Build());

    /// <param name="monsters">By place; 0 where nobody stands.</param>
    public void shareDefense(DEFENSE_SHARE_TYPE type, int[] monsters, string content) => send(OPCODE.CHAT_C_SHARE_DEFENSE, C_SHARE_DEFENSE.CreateBuilder().SetType(type)
        .AddRangeMonster(monsters.Index().Where(static place => place.Item != 0)
            .Select(static place => FormationMonster.CreateBuilder().SetPosition(place.Index + 1).SetMonsterId(place.Item).Build()))
        .SetToChannel(targets.shareToChannel).SetToGuild(targets.shareToGuild).SetToUser(targets.shareToUser).SetContent(content).Build());

    public void shareMonster(int monsterId, string content) => send(OPCODE.CHAT_C_SHARE_MONSTER, C_SHARE_MONSTER.CreateBuilder().SetMonsterId(monsterId)
        .SetToChannel(targets.shareToChannel).SetToGuild(targets.shareToGuild).SetToUser(targets.shareToUser).SetContent(content).Build());

    public void shareLobby(int lobbyId, string content) => send(OPCODE.CHAT_C_SHARE_LOBBY, C_SHARE_LOBBY.CreateBuilder().SetLobbyId(lobbyId)
        .SetToChannel(targets.shareToChannel).SetToGuild(targets.shareToGuild).SetToUser(targets.shareToUser).SetContent(content).Build());

    public void shareRune(int runeId, string content) => send(OPCODE.CHAT_C_SHARE_RUNE, C_SHARE_RUNE.CreateBuilder().SetRuneId(runeId)
        .SetToChannel(targets.shareToChannel).SetToGuild(targets.shareToGuild).SetToUser(targets.shareToUser).SetContent(content).Build());

    public void shareRelic(int relicId, string content) => send(OPCODE.CHAT_C_SHARE_RELIC, C_SHARE_RELIC.CreateBuilder().SetRelicId(relicId)
        .SetToChannel(targets.shareToChannel).SetToGuild(targets.shareToGuild).SetToUser(targets.shareToUser).SetContent(content).Build());
}
