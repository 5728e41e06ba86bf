using pb_chat;
using pb_kept;
using protocol;
using server.game;
using server.modules.social;

namespace server.modules.chat;

/// <summary>What two people say to each other alone. They have to know each other.</summary>
sealed class WhisperModule(Circle circle, Whispers whispers, Talk talk) : IServerModule
{
    /// <summary>A login brings all conversations in one message, whose size has a limit.</summary>
    const int mostLines = 100, mostBytes = 40_000;

    public void register(Router router) => router.on<C_WHISPER_SPEAK>(speak);

    public IEnumerable<Message> initial(Player player)
    {
        var state = S_INIT.CreateBuilder().AddRangeEmojiPackage(player.get<S_INIT>().EmojiPackageList);
        int bytes = 0;
        // With others the player cannot talk any more, so he could not read what they said either.
        var lines = whispers.of(player.id).Reverse().Where(line => circle.know(player.id, line.other(player.id))).Take(mostLines)
            .TakeWhile(line => (bytes += line.size) < mostBytes).Reverse();
        foreach (var conversation in lines.GroupBy(line => line.other(player.id)))
            state.AddWhisper(Whisper.CreateBuilder().SetUserId(conversation.Key).AddRangeWhisper_(conversation.Select(static line => line.message))
                .SetUnreadCount(conversation.Count(line => line.sender != player.id && line.at > player.seen)));
        player.knows(mark(player));
        yield return state.Build();
    }

    WhisperMark mark(Player player) => WhisperMark.CreateBuilder().SetId(whispers.of(player.id) is [.., var last] ? last.id : 0).Build();

    public void follow(Player player) => player.follow(mark(player), (before, _) => whispers.of(player.id).Where(line => line.id > before.Id)
        .Select(static line => S_WHISPER_MESSAGE.CreateBuilder().SetReceiverId(line.receiver).SetMessage(line.message).Build()));

    S_WHISPER_SPEAK speak(Player player, C_WHISPER_SPEAK request)
    {
        if (!circle.know(player.id, request.UserId)) throw new Refused(S_WHISPER_SPEAK.Types.ERROR_CODE.NO_SOCIAL_RELATIONSHIP);
        if (talk.hear(player, request.Content, request.Emoji) is { } words) whispers.add(player.id, request.UserId, WhisperMessage.CreateBuilder().SetSpeaking(words));
        return S_WHISPER_SPEAK.DefaultInstance;
    }

    public void leave(Player player)
    {
        if (player.isDeleted) whispers.removeAll(player.id);
    }
}
