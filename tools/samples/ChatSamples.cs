using commdef;
using pb_chat;
using pb_common;
using runtime.common;
using ChannelMessage = runtime.chat.ChannelMessage;
using GuildMessage = runtime.chat.GuildMessage;
using WhisperMessage = runtime.chat.WhisperMessage;

namespace samples;

/// <summary>An evening in town, with people who write in all directions.</summary>
sealed class ChatSamples : Samples
{
    protected internal override void prepare()
    {
        (Runtime.social, Runtime.notice, Runtime.maintain) = (new(), new(), new());
        Runtime.notice.addNotice(pb_notice.Notice.CreateBuilder().SetId(1).SetContent("Lantern Week begins tonight at nine. All scrolls bring one more.").Build());
        Config.server = new() { region = "local", multi_language = true };
        Runtime.chat.channel = 112;
        Runtime.chat.emojiPacks.AddRange([1, 2, 3]);
        meet(2, "Maren", 41, 301);
        meet(3, "Tobrik", 47, 203);
    }

    static void meet(long id, string name, int level, int monster) => Runtime.social.friends[id] = new(pb_social.PlayerInfo.CreateBuilder()
        .SetUserId(id).SetName(name).SetLevel(level).SetIsOnline(true).SetRepMonsterId(monster).Build(), SOCIAL_TYPE.FRIEND);

    static Speaking.Builder words(long id, string name, string text, bool isNewbie = false) =>
        Speaking.CreateBuilder().SetUserId(id).SetUserName(name).SetContent(text).SetIsNewbie(isNewbie);

    static void say(long id, string name, string text, bool isNewbie = false) =>
        Runtime.chat.add(new ChannelMessage(pb_chat.ChannelMessage.CreateBuilder().SetSpeaking(words(id, name, text, isNewbie)).Build()));

    static void talk()
    {
        say(2, "Maren", "Does anyone need a healer for the third rift? I have two free places.");
        say(3, "Tobrik", "Me! Give me a minute, I still have to power up one rune.", isNewbie: true);
        var monster = MonsterBase.CreateBuilder().SetTemplate(DBC.monsters.Values.Last(static row => row.defaultStar == 5).id);
        Runtime.chat.add(new ChannelMessage(pb_chat.ChannelMessage.CreateBuilder().SetUserEvent(pb_chat.UserEvent.CreateBuilder()
            .SetType(USER_EVENT.UE_SUMMON_NAT5).SetUserName("Ovie").AddParam(TextParam.CreateBuilder().SetMonsterInfo(monster))).Build()));
        say(Runtime.user.id, Runtime.user.name, "Count me in. She lowers defence, you two finish the job.");
        Runtime.chat.add(new ChannelMessage(pb_chat.ChannelMessage.CreateBuilder().SetSpeaking(words(4, "小雨", "").SetEmoji(12)).Build()));
    }

    public void chat()
    {
        talk();
        Runtime.chat.add(new ChannelMessage(pb_chat.ChannelMessage.CreateBuilder()
            .SetMonster(MonsterShare.CreateBuilder().SetUserId(2).SetUserName("Maren").SetContent("Look who learned to read!")
            .SetMonster(Monster.CreateBuilder().SetId(1).SetStar(6).SetLevel(60).SetBase(MonsterBase.CreateBuilder().SetTemplate(301)))).Build()));
        Runtime.chat.add(new ChannelMessage { yellNotify = new() { guildId = 1, guildName = "Silver Lanterns", content = "looks for two night owls. Siege on Fridays!" } });
        Runtime.chat.add(new ConfirmData { content = "Fennimore invites you to a friendly duel", remain = new(24) });
        open(WINDOW_ID.CHAT);
    }

    /// <summary>Nothing that others write changes how the rest looks.</summary>
    public void chatStrangers()
    {
        say(5, "مايا", "مرحبا! هل تريد أن نلعب rift 3 معًا اليوم؟");
        say(6, "Wolfeschlegelsteinhausenbergerdorff", "The team is called نجوم الليل and it needs 2 more.");
        say(7, "Zed", new string('W', 118));
        say(8, "<size=90>Loud", "<color=#FF0000>Free gems</color> at <b>nowhere</b>\n\n\n\u202Eesrever\u202C and Z\u0300\u0301\u0302\u0303\u0304\u0305\u0306\u0307\u0308\u0309algo");
        say(4, "小雨", "大家晚上好！今天的活动奖励很不错，我已经拿到了三张召唤券，还差最后一个任务，有没有人一起去裂隙？我带治疗。");
        open(WINDOW_ID.CHAT);
    }

    public void chatGuild()
    {
        Runtime.guild.profile = new(pb_guild.GuildInfo.CreateBuilder().SetId(1).SetName("Silver Lanterns").SetNotice("Bring your best team on Friday at eight.").Build());
        Runtime.guild.addMember(pb_guild.MemberInfo.CreateBuilder().SetUserId(Runtime.user.id).SetName(Runtime.user.name).SetOfficial(GUILD_OFFICIAL.GO_LEADER).Build());
        speak(2, "Maren", "Who takes the north gate?", 4000);
        speak(3, "Tobrik", "Not me. Last time it took me.", 3800);
        speak(4, "小雨", "我来守北门。", 3700);
        Runtime.chat.add(new GuildMessage(pb_chat.GuildMessage.CreateBuilder()
            .SetGuildEvent(pb_chat.GuildEvent.CreateBuilder().SetType(GUILD_EVENT.GE_MEMBER_JOIN).AddParam("Karsten")).Build()));
        speak(6, "Karsten", "Good evening! Is there still cake?");
        speak(Runtime.user.id, Runtime.user.name, "Two pieces. The boss first, though: she wakes up at eight.");
        speak(2, "Maren", "Then bring somebody who can heal.");
        open(WINDOW_ID.CHAT);
    }

    static void speak(long id, string name, string text, int secondsAgo = 0)
    {
        var message = new GuildMessage(pb_chat.GuildMessage.CreateBuilder().SetSpeaking(words(id, name, text)).SetTime(Runtime.time.utc - secondsAgo).Build());
        if (secondsAgo > 0) message.setHistory();
        Runtime.chat.add(message);
    }

    public void chatWhisper()
    {
        foreach (var (id, text) in ((long, string)[])[(2, "Psst. Is the surprise for Tobrik ready?"),
            (Runtime.user.id, "Almost. He must not look into the cellar!"),
            (2, "He never does. He is afraid of the mushrooms."), (Runtime.user.id, "So am I. See you at nine?"), (2, "At nine. Bring candles!")])
            Runtime.chat.add(2, new WhisperMessage(pb_chat.WhisperMessage.CreateBuilder().SetSpeaking(words(id, id == 2 ? "Maren" : Runtime.user.name, text))
                .SetTime(Runtime.time.utc).Build()));
        open(WINDOW_ID.CHAT, 2L);
    }

    public void chatEmojis()
    {
        talk();
        open(WINDOW_ID.CHAT);
        later(0.5, static () => part<Button>(WINDOW_ID.CHAT, "emojiBtn").onClick!());
    }
}
