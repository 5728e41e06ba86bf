using runtime.chat;
using server.modules.gear;
using server.modules.monsters;

namespace tests.together;

/// <summary>Two whole clients who talk, and one who does not want to listen any more.</summary>
public sealed class ChatTest(GameTables tables) : IClassFixture<GameTables>
{
    static string said(IEnumerable<ChatMessage> room) => string.Join('|', room.Select(static line => line.getContent()).Where(static text => text != null));
    static string whispers(long id) => said(Runtime.chat.whisperMsg.GetValueOrDefault(id) ?? []);

    static string refused = "";
    static void onRefused(string text) => refused = text;

    [Fact]
    public void what_is_said_arrives_once_and_what_is_blocked_is_gone()
    {
        _ = tables;
        using var town = new Neighbours();
        var noon = new DateTime(2100, 1, 28, 12, 0, 0);
        town.setClock(noon);
        Neighbour fennel = town.join("Fennel"), marrow = town.join("Marrow");
        // Strangers cannot whisper, and get their words back.
        fennel.run(static () => sys.listen(ChatNotification.WHISPER_REFUSED, onRefused));
        fennel.run(static (long id) => sys.dispatch(ChatEvent.SEND_WHISPER, id, "Psst", 0), marrow.id);
        fennel.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_SEND, id), marrow.id);
        town.runUntil(() => marrow.ask(static (long id) => Runtime.social.friendRequests.ContainsKey(id), fennel.id));
        marrow.run(static (long id) => sys.dispatch(SocialEvent.FRIEND_ANSWER, id, true), fennel.id);
        town.runUntil(() => fennel.ask(static (long id) => Runtime.social.isFriend(id), marrow.id));
        Assert.Equal("", marrow.ask(whispers, fennel.id));
        Assert.Equal("Psst", fennel.ask(static () => refused));

        town.setClock(noon.AddMinutes(1));
        fennel.run(static (long id) => sys.dispatch(ChatEvent.SEND_WHISPER, id, "Now we can talk", 0), marrow.id);
        town.runUntil(() => marrow.ask(whispers, fennel.id) == "Now we can talk" && fennel.ask(whispers, marrow.id) == "Now we can talk");
        Assert.Equal(1, marrow.ask(static () => Runtime.chat.getUnread(0)));
        Assert.Equal(0, fennel.ask(static () => Runtime.chat.getUnread(0)));
        town.agree();
        // What he reads from another window doesn't wait in the town any more.
        town.runUntil(() => marrow.ask(static () => View.isOpen(WINDOW_ID.PUNCHIN)));
        Assert.Equal(1, marrow.ask(waiting));
        marrow.run(static (long id) =>
        {
            View.open(WINDOW_ID.SOCIAL);
            View.open(WINDOW_ID.CHAT, id);
        }, fennel.id);
        town.runUntil(() => marrow.ask(static () => View.isAnimateOpen(WINDOW_ID.CHAT)));
        marrow.run(static () => View.closeAll());
        Assert.Equal(0, marrow.ask(waiting));

        // The line breaks once; nothing comes twice.
        town.leave(marrow);
        marrow = town.join("Marrow");
        Assert.Equal("Now we can talk", marrow.ask(whispers, fennel.id));
        marrow.run(static () => View.open(WINDOW_ID.CHAT));
        town.setClock(noon.AddMinutes(2));
        fennel.run(static () => sys.dispatch(ChatEvent.SEND_CHANNEL, "<size=90>Good \u202Eevening", 0));
        string heard = Markup.escape("<size=90>Good evening");
        town.runUntil(() => marrow.ask(static () => said(Runtime.chat.chatList)) == heard && fennel.ask(static () => said(Runtime.chat.chatList)) == heard);
        Assert.Contains(heard, marrow.ask(shown));

        marrow.run(static (long id) => BlockList.block(id, "Fennel"), fennel.id);
        Assert.Equal("", marrow.ask(static () => said(Runtime.chat.chatList)) + marrow.ask(whispers, fennel.id));
        town.runUntil(() => !marrow.ask(shown).Contains(heard, StringComparison.Ordinal));
        town.setClock(noon.AddMinutes(3));
        fennel.run(static () => sys.dispatch(ChatEvent.SEND_CHANNEL, "Hello?", 0));
        town.runUntil(() => fennel.ask(static () => said(Runtime.chat.chatList)).EndsWith("Hello?", StringComparison.Ordinal));
        Assert.Equal("", marrow.ask(static () => said(Runtime.chat.chatList)));
        marrow.run(static (long id) => BlockList.unblock(id), fennel.id);
    }

    static int waiting() => LevelManager.loaders[LevelManager.HALL].canvas!.node.below<Button>().First(static button => button.node.name == "chatBtn").hint;

    static string shown() => string.Join('|', View.getOpenedWindow(WINDOW_ID.CHAT)!.node.below<Text>().Select(static text => text.text));

    /// <summary>With the words that are proposed.</summary>
    static void share(SHARE_TYPE type, int which) => View.open(WINDOW_ID.SHARE, type switch
    {
        SHARE_TYPE.MONSTER => ChatShareData.of(strong[which]),
        SHARE_TYPE.RUNE => ChatShareData.of(Runtime.rune.all.dict.Values.Last()),
        SHARE_TYPE.RELIC => ChatShareData.of(Runtime.relic.all.dict.Values.Last()),
        SHARE_TYPE.ARENA_DEFENSE => ChatShareData.ofDefense(type, [.. strong.Select(static monster => monster.id)]),
        _ => new ChatShareData { type = type, title = "Look", description = DBC.text.who_sharing_a_lobby, lobbyId = 1 },
    });

    static List<runtime.monster.Monster> strong => [.. Runtime.monster.bag.Where(static monster => monster.level == 60)];

    static void press(WINDOW_ID window, string button) => View.getOpenedWindow(window)!.node.below<Button>(hidden: true).First(one => one.node.name == button).onClick!();

    static List<Shared> shared() => [.. Runtime.chat.chatList.Select(static line => line.shared).OfType<Shared>()];

    /// <summary>A defence is shown, somebody tries it, and shows in turn how that went.</summary>
    [Fact]
    public void what_players_share_can_be_looked_at_tried_and_seen_again()
    {
        _ = tables;
        using var town = new Neighbours();
        Neighbour fennel = town.join("Fennel"), marrow = town.join("Marrow");
        foreach (var player in (Neighbour[])[fennel, marrow])
            town.give(player, static player =>
            {
                var random = new Random(5);
                foreach (var row in DBC.monsters.Values.Where(static row => row.canObtain && row.defaultStar == 5).Take(4)) player.obtain(MonsterRecords.body(row.id), 6, 60);
                player.obtain(RuneRules.create(random, 1, 6, commdef.RUNE_QUALITY.RQ_EPIC));
                player.obtain(RelicRules.create(random, 1, commdef.RUNE_QUALITY.RQ_RARE));
            });
        town.runUntil(() => fennel.ask(static () => Runtime.monster.bag.Count(static monster => monster.level == 60)) == 4
            && marrow.ask(static () => Runtime.monster.bag.Count(static monster => monster.level == 60)) == 4);

        // Nobody takes it for the same again if several monsters are shown in a minute.
        SHARE_TYPE[] kinds = [SHARE_TYPE.MONSTER, SHARE_TYPE.MONSTER, SHARE_TYPE.MONSTER, SHARE_TYPE.MONSTER, SHARE_TYPE.RUNE, SHARE_TYPE.RELIC,
            SHARE_TYPE.RTA_LOBBY, SHARE_TYPE.ARENA_DEFENSE];
        foreach (var (i, kind) in kinds.Index())
        {
            fennel.run(share, kind, i);
            town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.SHARE)));
            fennel.run(static () => press(WINDOW_ID.SHARE, "shareBtn"));
            town.runUntil(() => marrow.ask(static () => shared().Count) == i + 1 && !fennel.ask(static () => View.isOpen(WINDOW_ID.SHARE)), () => $"{kind} did not arrive");
        }
        marrow.run(static () => View.open(WINDOW_ID.CHAT));
        town.runUntil(() => marrow.ask(static () => View.isAnimateOpen(WINDOW_ID.CHAT)));
        Assert.DoesNotContain("{", marrow.ask(shown));
        WINDOW_ID[] opened = [WINDOW_ID.MONSTER_DETAIL, WINDOW_ID.MONSTER_DETAIL, WINDOW_ID.MONSTER_DETAIL, WINDOW_ID.MONSTER_DETAIL, WINDOW_ID.RUNE,
            WINDOW_ID.RELIC, WINDOW_ID.LOBBYBRIEF, WINDOW_ID.DEFTEST];
        foreach (var (i, window) in opened.Index())
        {
            if (!DBC.windows.ContainsKey(window) || window == WINDOW_ID.LOBBYBRIEF) continue;
            marrow.run(static (int place) => View.getOpenedWindow(WINDOW_ID.CHAT)!.node.below<ChatShareRenderer>().ElementAt(place).node.below<Button>().First().onClick!(), i);
            town.runUntil(() => marrow.ask(static (WINDOW_ID window) => View.isAnimateOpen(window), window), () => $"{window} did not open");
            marrow.run(static (WINDOW_ID window) => View.close(window), window);
        }

        marrow.run(static () =>
        {
            var defence = shared().OfType<SharedDefense>().Single();
            View.open(WINDOW_ID.PREARENA, new runtime.arena.UserFormation { shareId = defence.shareId, monsters = [.. defence.monsters!] });
        });
        town.runUntil(() => marrow.ask(static () => View.isAnimateOpen(WINDOW_ID.PREARENA)));
        marrow.run(static () =>
        {
            Setting.formation.getFormation(BATTLE_SCENE.ARENA).monsters = [.. Runtime.monster.bag.Where(static monster => monster.level == 60)
                .Select(static monster => monster.id)];
            sys.dispatch(PrepareEvent.TEST_ARENA_SHARE, shared().OfType<SharedDefense>().Single().shareId);
        });
        town.runUntil(() => marrow.ask(static () => LevelManager.curScene == SCENE.BATTLE),
            () => marrow.ask(static () => $"{LevelManager.curScene} {string.Join(' ', DBC.windows.Keys.Where(View.isOpen))}"));
        marrow.run(static () => Network.send(op.OPCODE.BATTLE_C_GIVE_UP, pb_battle.C_GIVE_UP.DefaultInstance));
        town.runUntil(() => marrow.ask(static () => View.isAnimateOpen(WINDOW_ID.RESULT)));
        marrow.run(static () => press(WINDOW_ID.RESULT, "townBtn"));
        town.runUntil(() => marrow.ask(static () => LevelManager.curScene != SCENE.BATTLE));
        marrow.run(share, SHARE_TYPE.LAST_BATTLE, 0);
        town.runUntil(() => marrow.ask(static () => View.isAnimateOpen(WINDOW_ID.SHARE)));
        marrow.run(static () => press(WINDOW_ID.SHARE, "shareBtn"));
        town.runUntil(() => fennel.ask(static () => shared().OfType<SharedReplay>().Any()));
        fennel.run(static () => sys.dispatch(ReplayEvent.ENTER, shared().OfType<SharedReplay>().Single().replayId));
        town.runUntil(() => fennel.ask(static () => LevelManager.curScene == SCENE.BATTLE && Runtime.battle.isReplay));
    }
}
