using commdef;
using pb_chat;
using pb_common;
using pb_siege;
using samples;
using server.game;

namespace tests.windows;

/// <summary>Whatever can be said or told in a room, now or long ago, can be read there, and no words of strangers spoil how the rest looks.</summary>
public sealed class ChatLinesTest
{
    const string size = "<size=90>", reversed = "\u202E", stranger = "Wolfeschlegelstein";
    static readonly string shout = $"{size}{reversed}W\u0301\u0302\u0303\u0304\u0305\u0306" + new string('W', 100);

    readonly TestHost host = new();
    readonly List<string> faults = [];

    public ChatLinesTest() => ContentFolder.load(Path.Combine(Project.folder, "content"));

    static Speaking.Builder words(string text, int emoji = 0) => Speaking.CreateBuilder().SetUserId(2).SetUserName(stranger).SetContent(text).SetEmoji(emoji);

    static IEnumerable<pb_chat.UserEvent> deeds()
    {
        var monster = MonsterBase.CreateBuilder().SetTemplate(DBC.monsters.Keys.Last()).Build();
        foreach (var deed in Enum.GetValues<USER_EVENT>().Where(static deed => deed != USER_EVENT.UE_NONE))
        {
            var news = pb_chat.UserEvent.CreateBuilder().SetType(deed).SetUserName(stranger);
            if (deed is USER_EVENT.UE_SUMMON_NAT5 or USER_EVENT.UE_MONSTER_EVOLVE or USER_EVENT.UE_TALENT_EVOLVE) news.AddParam(TextParam.CreateBuilder().SetMonsterInfo(monster));
            if (deed is USER_EVENT.UE_MONSTER_EVOLVE or USER_EVENT.UE_TALENT_EVOLVE) news.AddParam(TextParam.CreateBuilder().SetIntValue(6));
            if (deed == USER_EVENT.UE_RUNE_POWERUP_MAX) news.AddParam(TextParam.CreateBuilder().SetRuneData(rune));
            if (deed == USER_EVENT.UE_ACHIEVE_TROPHY) news.AddParam(TextParam.CreateBuilder().SetTrophy(Trophy.CreateBuilder().SetId(DBC.trophies.Keys.First())));
            yield return news.Build();
        }
    }

    static RuneData rune => RuneData.CreateBuilder().SetType(DBC.runes.Keys.First()).SetPosition(RUNE_SLOT.RS_1).SetStar(6).SetLevel(15)
        .SetMainAttr(RUNE_ATTR.RA_ATTACK_RATE100).Build();

    /// <summary>With words of their owner, and with none.</summary>
    static IEnumerable<ChannelMessage> shares()
    {
        var side = ReplayPlayer.CreateBuilder().SetName(stranger).Build();
        foreach (string text in (string[])["", shout])
        {
            foreach (var type in (DEFENSE_SHARE_TYPE[])[DEFENSE_SHARE_TYPE.DST_ARENA, DEFENSE_SHARE_TYPE.DST_SIEGE, DEFENSE_SHARE_TYPE.DST_AIARENA])
                yield return ChannelMessage.CreateBuilder().SetDefense(DefenseShare.CreateBuilder().SetUserName(stranger).SetContent(text).SetType(type)).Build();
            yield return ChannelMessage.CreateBuilder()
                .SetReplay(ReplayShare.CreateBuilder().SetUserName(stranger).SetContent(text).SetType(BATTLE_TYPE.BTL_RTA_LADDER)
                    .SetPvp(ReplayPvpData.CreateBuilder().SetPlayer1(side).SetPlayer2(side))).Build();
            yield return ChannelMessage.CreateBuilder()
                .SetMonster(MonsterShare.CreateBuilder().SetUserName(stranger).SetContent(text)
                    .SetMonster(Monster.CreateBuilder().SetStar(6).SetLevel(60).SetBase(MonsterBase.CreateBuilder().SetTemplate(DBC.monsters.Keys.Last())))).Build();
            yield return ChannelMessage.CreateBuilder().SetLobby(LobbyShare.CreateBuilder().SetUserName(stranger).SetContent(text).SetLobbyId(1)).Build();
            yield return ChannelMessage.CreateBuilder().SetRune(RuneShare.CreateBuilder().SetUserName(stranger).SetContent(text).SetRune(rune)).Build();
            yield return ChannelMessage.CreateBuilder()
                .SetRelic(RelicShare.CreateBuilder().SetUserName(stranger).SetContent(text)
                    .SetRelic(RelicData.CreateBuilder().SetTemplateId(DBC.relics.Keys.First()))).Build();
        }
    }

    /// <summary>The same in a room with a message of its own.</summary>
    static T move<T>(T room, ChannelMessage line) where T : global::protocol.MessageBuilder => Difference.fill(room, ChannelMessage.DefaultInstance, line, nameof(ChannelMessage.UserEvent));

    /// <summary>Everything that may stand in each room.</summary>
    static Dictionary<CHANNEL_TYPE, List<runtime.chat.ChatMessage>> everything()
    {
        long time = Runtime.time.utc - 4000;
        Speaking.Builder[] said = [words(shout), words("", DBC.emojis.Keys.First())];
        var all = new Dictionary<CHANNEL_TYPE, List<runtime.chat.ChatMessage>>
        {
            [CHANNEL_TYPE.COMMON] =
            [
                .. said.Select(static line => new runtime.chat.ChannelMessage(ChannelMessage.CreateBuilder().SetSpeaking(line).Build())),
                .. deeds().Select(static deed => new runtime.chat.ChannelMessage(ChannelMessage.CreateBuilder().SetUserEvent(deed).Build())),
                .. shares().Select(static line => new runtime.chat.ChannelMessage(line)),
                new runtime.chat.ChannelMessage { yellNotify = new() { guildName = stranger, content = strutil.foreign(shout) } },
            ],
            [CHANNEL_TYPE.GUILD] =
            [
                .. said.Select(line => new runtime.chat.GuildMessage(GuildMessage.CreateBuilder().SetSpeaking(line).SetTime(time).Build())),
                .. deeds().Select(deed => new runtime.chat.GuildMessage(GuildMessage.CreateBuilder().SetUserEvent(deed).SetTime(time).Build())),
                .. Enum.GetValues<GUILD_EVENT>().Where(static what => what != GUILD_EVENT.GE_NONE)
                    .Select(static what => new runtime.chat.GuildMessage(GuildMessage.CreateBuilder()
                    .SetGuildEvent(pb_chat.GuildEvent.CreateBuilder().SetType(what).AddParam(stranger).AddParam(stranger)).Build())),
                .. shares().Select(line => new runtime.chat.GuildMessage(move(GuildMessage.CreateBuilder(), line).SetTime(time).Build())),
            ],
            [CHANNEL_TYPE.SIEGE] =
            [
                .. said.Select(line => new runtime.chat.SiegeMessage(SiegeMessage.CreateBuilder().SetSpeaking(line).SetCampId(1).SetTime(time).Build())),
                .. Enum.GetValues<SIEGE_EVENT>().Where(static what => what != SIEGE_EVENT.SE_NONE)
                    .Select(static what => new runtime.chat.SiegeMessage(SiegeMessage.CreateBuilder().SetCampId(1)
                        .SetSiegeEvent(pb_chat.SiegeEvent.CreateBuilder()
                    .SetType(what).SetUserName(stranger).SetKeep(SiegeKeep.CreateBuilder().SetCampId(2).SetKeepId(DBC.siegeKeeps.Keys.First())).SetCampId(2).SetIntValue(9)).Build())),
            ],
            [CHANNEL_TYPE.LIVE] = [.. said.Select(line => new runtime.chat.LiveMessage(LiveMessage.CreateBuilder().SetSpeaking(line).SetTime(time).Build()))],
            [CHANNEL_TYPE.LOBBY] =
            [
                .. said.Select(line => new runtime.chat.LobbyMessage(LobbyMessage.CreateBuilder().SetSpeaking(line).SetTime(time).Build())),
                .. Enum.GetValues<LOBBY_EVENT>().Where(static what => what != LOBBY_EVENT.LE_NONE)
                    .Select(static what => new runtime.chat.LobbyMessage(LobbyMessage.CreateBuilder()
                    .SetLobbyEvent(LobbyEvent.CreateBuilder().SetType(what).AddParam(stranger).AddParam(stranger)).Build())),
            ],
            [CHANNEL_TYPE.WHISPER] =
            [
                .. said.Select(line => new runtime.chat.WhisperMessage(WhisperMessage.CreateBuilder().SetSpeaking(line).SetTime(time).Build())),
                .. shares().Select(line => new runtime.chat.WhisperMessage(move(WhisperMessage.CreateBuilder(), line).SetTime(time).Build())),
            ],
        };
        return all;
    }

    [Theory]
    [InlineData(LANGUAGE_TYPE.LANG_EN)]
    [InlineData(LANGUAGE_TYPE.LANG_CHS)]
    [InlineData(LANGUAGE_TYPE.LANG_AR)]
    public void every_line_of_every_room_can_be_read(LANGUAGE_TYPE language)
    {
        SampleGame.load(GameTables.content, language);
        var loop = new Loop(host);
        SampleGame.start();
        loop.frame(0.1);
        Runtime.social = new();
        Runtime.social.friends[2] = new(pb_social.PlayerInfo.CreateBuilder().SetUserId(2).SetName(stranger).Build(), SOCIAL_TYPE.FRIEND);
        Runtime.guild.profile = new(pb_guild.GuildInfo.CreateBuilder().SetId(1).SetNotice(shout).Build());
        Runtime.siege = new() { warInfo = new(WarInfo.CreateBuilder().AddRangeCamp(Enumerable.Range(1, 3).Select(static id => Camp.CreateBuilder().SetCampId(id).SetGuildName(stranger).Build())).Build()) };
        (Runtime.chat.inSiege, Runtime.chat.inLive, Runtime.chat.inLobby) = (true, true, true);
        foreach (var (room, lines) in everything())
        {
            foreach (bool isHistory in (bool[])[false, true])
            {
                if (isHistory && room == CHANNEL_TYPE.COMMON) continue;
                if (isHistory) lines.ForEach(static line => line.setHistory());
                show(room, lines);
                View.open(WINDOW_ID.CHAT);
                loop.frame(0.1);
                loop.frame(0.1);
                check($"{room}", lines.Count);
                View.close(WINDOW_ID.CHAT);
                loop.frame(0.1);
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults.Distinct()));
    }

    static void show(CHANNEL_TYPE room, List<runtime.chat.ChatMessage> lines)
    {
        var chat = Runtime.chat;
        (chat.lastChannel, chat.whisperId) = (room, 2);
        chat.whisperMsg[2] = [.. lines.OfType<runtime.chat.WhisperMessage>()];
        fill(chat.chatList);
        fill(chat.guildList);
        fill(chat.siegeList);
        fill(chat.liveList);
        fill(chat.lobbyList);

        void fill<T>(List<T> list) where T : runtime.chat.ChatMessage
        {
            list.Clear();
            list.AddRange(lines.OfType<T>());
        }
    }

    void check(string room, int lines)
    {
        ChatBaseRenderer[] rows = [.. View.getOpenedWindow(WINDOW_ID.CHAT)!.node.below<ChatBaseRenderer>()];
        if (rows.Length < lines) faults.Add($"{room}: {lines} lines, but {rows.Length} rows");
        foreach (var row in rows)
        {
            Text[] texts = [.. row.node.below<Text>()];
            string read = string.Join('|', texts.Select(static text => text.text));
            if (texts.All(static text => string.IsNullOrWhiteSpace(text.text))) faults.Add($"{room}: a {row.GetType().Name} without words");
            if (read.Contains('{') || read.Contains('}') || read.Contains("null") || read.Contains(size) || read.Contains(reversed)) faults.Add($"{room}: {read}");
            var frame = ((Box)row.node).rect;
            foreach (var text in texts)
            {
                var box = (Box)text.node;
                float left = box.toScreen(new(box.rect.x, 0)).X, right = box.toScreen(new(box.rect.right, 0)).X;
                if (left < ((Box)row.node).toScreen(new(frame.x, 0)).X - 2 || right > ((Box)row.node).toScreen(new(frame.right, 0)).X + 2)
                    faults.Add($"{room}: '{text.text}' stands out of its row");
            }
        }
    }
}
