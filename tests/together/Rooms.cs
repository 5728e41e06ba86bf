using commdef;
using pb_chat;
using server.game;
using server.modules.events;
using server.modules.gear;
using server.modules.monsters;

namespace tests.together;

/// <summary>Where players are between their battles. Each line leads to one view, in the client of whoever goes there.</summary>
static class Rooms
{
    /// <summary>Somebody who has something of everything.</summary>
    public static Neighbour settle(Neighbours town)
    {
        var fennel = town.join("Fennel");
        town.give(fennel, static player =>
        {
            player.gain(gold: 1_000_000);
            player.user = player.user.ToBuilder().SetLevel(30).Build();
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(12)) player.obtain(MonsterRecords.body(row.id), 3, 20);
            foreach (int essence in DBC.essences.Keys) player.gainEssence(essence, 100);
            foreach (int scroll in DBC.scrolls.Keys) player.obtainScrolls(scroll, 20);
            var random = new Random(5);
            for (int i = 0; i < 24; i++) player.obtain(RuneRules.create(random, 1 + i % 8, 3, RUNE_QUALITY.RQ_RARE, (RUNE_SLOT)(1 + i % 6)));
            for (int i = 0; i < 8; i++) player.obtain(RelicRules.create(random, 1 + i % 3, RUNE_QUALITY.RQ_RARE));
            foreach (var type in Enum.GetValues<STONE_TYPE>().Where(static type => type != 0)) player.obtain(StoneRules.create(random, type, 1, RUNE_QUALITY.RQ_RARE, count: 3));
            Fair.renew(player);
            player.set(player.get<pb_loopevent.EventInfo>().ToBuilder().SetAccumulateActivepoint(400).SetUsedActivepoint(0).Build());
            FlashEvents.gain(player, Calendar.flash(Now.week).id, 60);
        });
        town.agree();
        fennel.run(static () => GuideManager.disable = true);
        return fennel;
    }

    public static Action[] of(string part) => part switch
    {
        "expeditions" => expeditions,
        "duels" => duels,
        "records" => records,
        "rivals" => rivals,
        "people" => people,
        "monsters" => monsters,
        "gear" => gear,
        "events" => events,
        "shops" => shops,
        "goals" => goals,
        "settings" => settings,
        _ => [static () => { }],
    };

    /// <summary>A page of a window. The first time, the window itself comes a frame later.</summary>
    static void turn(WINDOW_ID window, int page, object? with = null)
    {
        View.open(window, with);
        turnPage();

        void turnPage()
        {
            if (View.getOpenedWindow(window) is not { } opened) return;
            if (!opened.added)
            {
                UIClock.callLater(turnPage);
                return;
            }
            opened.node.below<AreaTab>(hidden: true).First().selectIndex = page;
        }
    }

    /// <summary>For the monster whose page lies below.</summary>
    static void choose(WINDOW_ID window, object slot)
    {
        View.open(WINDOW_ID.MONSTER);
        View.open(window, slot);
    }

    static runtime.monster.Monster first => Runtime.monster.getMainList()[0];
    static runtime.rune.Rune rune => Runtime.rune.all.dict.Values.First();

    static readonly Action[] expeditions =
    [
        static () => View.open(WINDOW_ID.LOBBY_DUNGEON, DBC.clientConstants.dungeonJumpId),
        static () => View.open(WINDOW_ID.DUNGEON, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_GIANT][1]),
        static () => View.open(WINDOW_ID.PREPARE, DBC.dungeonFloors[DUNGEON_TYPE.DUNG_GIANT][1]),
        static () => View.open(WINDOW_ID.TOWER),
        static () => View.open(WINDOW_ID.ABYSS),
        static () => View.open(WINDOW_ID.PRERIFT, DBC.rifts.Values.First()),
        static () => View.open(WINDOW_ID.RAID),
        static () => View.open(WINDOW_ID.PRERAID, DBC.raids[SCHOOL.SCH_WOOD]),
        static () => View.open(WINDOW_ID.STRATEGY, DUNGEON_TYPE.DUNG_GIANT),
    ];

    static readonly Action[] duels =
    [
        static () => View.open(WINDOW_ID.LOBBY_ARENA, DBC.clientConstants.arenaJumpId),
        static () => View.open(WINDOW_ID.ARENA),
        static () => View.open(WINDOW_ID.PREARENA, Runtime.arena.npcUsers.Values.MinBy(static npc => npc.template.getEnemies(Runtime.user.level).Length)),
        static () => View.open(WINDOW_ID.ARENAPLACEMENT),
        static () => View.open(WINDOW_ID.AIARENA),
        static () =>
        {
            View.open(WINDOW_ID.RTA);
            View.open(WINDOW_ID.RTAUI);
        },
        static () => View.open(WINDOW_ID.SPECTATE),
        static () => View.open(WINDOW_ID.RTALOBBY),
    ];

    static readonly Action[] records =
    [
        static () => View.open(WINDOW_ID.DECK, Setting.deckDungeon.getDeck((int)DUNGEON_TYPE.DUNG_GIANT, 1)),
        static () => View.open(WINDOW_ID.REPLAY, new runtime.chat.SharedReplay(ReplayShare.CreateBuilder().SetReplayId(1).SetType(BATTLE_TYPE.BTL_DUNGEON)
            .SetPve(ReplayPveData.CreateBuilder().SetPlayer(ReplayPlayer.CreateBuilder().SetName("Marigold")).SetDungeonType(DUNGEON_TYPE.DUNG_GIANT)
                .SetDungeonFloor(7).SetClearMs(41200)).Build())),
        static () => View.open(WINDOW_ID.BACKGROUND),
        static () => View.open(WINDOW_ID.DUNGEONHERO, DUNGEON_TYPE.DUNG_GIANT),
        static () => View.open(WINDOW_ID.PRETOWER, DBC.towerFloors[TOWER_DIFFICULTY.TD_NORMAL][1]),
        static () => View.open(WINDOW_ID.PRETRAIN, DBC.trains[2]),
    ];

    /// <summary>A resident, who is always there.</summary>
    static long somebody => DBC.residents.Values.First().id;
    static Speaking.Builder words => Speaking.CreateBuilder().SetUserId(somebody).SetUserName(DBC.residents.Values.First().name).SetContent("Good evening!");

    static readonly Action[] rivals =
    [
        static () => sys.dispatch(UserEvent.QUERY_BRIEF, somebody),
        static () => View.open(WINDOW_ID.DEFTEST, somebody),
        static () => sys.dispatch(RTADataEvent.QUERY_PROFILE, somebody),
        static () => View.open(WINDOW_ID.RTALOGS, somebody),
        static () => View.open(WINDOW_ID.RTADATA),
        static () => turn(WINDOW_ID.RTADATA, 2),
        static () => View.open(WINDOW_ID.ARENAINFO),
        static () => View.open(WINDOW_ID.AIA_INFO),
        static () => View.open(WINDOW_ID.AIA_REWARD),
        static () => View.open(WINDOW_ID.LOBBYSETTING),
        static () => sys.dispatch(RTALobbyEvent.ENTER, new runtime.rtalobby.LobbyBrief(pb_rtalobby.LobbyInfo.CreateBuilder().SetId(1).Build())),
    ];

    static readonly Action[] people =
    [
        static () => View.open(WINDOW_ID.CHAT),
        static () => View.open(WINDOW_ID.CHAT, somebody),
        static () => View.open(WINDOW_ID.CHAT_SETTING),
        static () => View.open(WINDOW_ID.BLOCKLIST),
        static () => View.open(WINDOW_ID.BLOCK_WORD),
        static () => View.open(WINDOW_ID.USERINFO, new runtime.chat.Speaking(words.Build())),
        static () => View.open(WINDOW_ID.REPORT, new runtime.chat.Speaking(words.Build())),
        static () => View.open(WINDOW_ID.SHARE, runtime.chat.ChatShareData.of(first)),
        static () => View.open(WINDOW_ID.SHARE_MSG, "Good evening!"),
        static () => View.open(WINDOW_ID.SELECTPLAYER, SELECT_PLAYER_TYPE.CHAT),
        static () => turn(WINDOW_ID.SOCIAL, 0),
        static () => turn(WINDOW_ID.SOCIAL, 1),
        static () => turn(WINDOW_ID.SOCIAL, 2),
        static () => View.open(WINDOW_ID.SEND_RUNE),
        static () => sys.dispatch(UserEvent.QUERY_BRIEF, Runtime.user.id),
        static () => View.open(WINDOW_ID.TROPHY),
    ];

    static readonly Action[] monsters =
    [
        static () => View.open(WINDOW_ID.MONSTER),
        static () => turn(WINDOW_ID.MONSTER, 1),
        static () => turn(WINDOW_ID.MONSTER, 2),
        static () => turn(WINDOW_ID.MONSTER, 3),
        static () => View.open(WINDOW_ID.MODIFY),
        static () => turn(WINDOW_ID.MODIFY, 1),
        static () => turn(WINDOW_ID.MODIFY, 2),
        static () => turn(WINDOW_ID.MODIFY, 3),
        static () => View.open(WINDOW_ID.SUMMON),
        static () => View.open(WINDOW_ID.RATE),
        static () => View.open(WINDOW_ID.COLLECTION),
        static () => View.open(WINDOW_ID.MODEL, first.template),
        static () => View.open(WINDOW_ID.REVIEW, first.templateId),
        static () => View.open(WINDOW_ID.BANK),
        static () => View.open(WINDOW_ID.ARRANGE),
        static () => View.open(WINDOW_ID.MONSTERMARK, first),
        static () => View.open(WINDOW_ID.MONSTER_DETAIL, first),
        static () => View.open(WINDOW_ID.MONSTER_ENEMY, first),
        static () => View.open(WINDOW_ID.MONBAG, new runtime.monster.MonbagData()),
        static () => View.open(WINDOW_ID.MONSELECT, new runtime.common.MonsterSelectData()),
        static () => View.open(WINDOW_ID.MONSTER_CONTAINER, new runtime.common.MontainerData { count = 2 }),
        static () => View.open(WINDOW_ID.WISHLIST, DBC.summonWishlists.Keys.First()),
    ];

    static readonly Action[] gear =
    [
        static () => View.open(WINDOW_ID.INVENTORY),
        static () => turn(WINDOW_ID.INVENTORY, 1),
        static () => turn(WINDOW_ID.INVENTORY, 2),
        static () => turn(WINDOW_ID.INVENTORY, 3),
        static () =>
        {
            WindowManage.defaultRelic = false;
            View.open(WINDOW_ID.MANAGE, first);
        },
        static () => View.open(WINDOW_ID.REINFORCE, rune),
        static () => turn(WINDOW_ID.REINFORCE, 1, rune),
        static () => turn(WINDOW_ID.REINFORCE, 2, rune),
        static () => turn(WINDOW_ID.REINFORCE, 3, rune),
        static () => turn(WINDOW_ID.REINFORCE, 4, rune),
        static () => choose(WINDOW_ID.RUNEEQUIP, RUNE_SLOT.RS_2),
        static () => choose(WINDOW_ID.RELICEQUIP, RELIC_SLOT.RLS_SCHOOL),
        static () => View.open(WINDOW_ID.GEARMARK, rune),
        static () => View.open(WINDOW_ID.BUYBACK, BUYBACK_TYPE.RUNE),
        static () => View.open(WINDOW_ID.BATCHSETTING, BATCHSELL_TYPE.RUNE),
        static () => View.open(WINDOW_ID.BATCHEXCLUSIVE),
        static () => View.open(WINDOW_ID.CRAFT),
        static () => turn(WINDOW_ID.CRAFT, 1),
        static () => turn(WINDOW_ID.CRAFT, 2),
        static () => turn(WINDOW_ID.CRAFT, 3),
        static () => View.open(WINDOW_ID.AFFIXFILTER, 2),
        static () => View.open(WINDOW_ID.HELIX, DBC.essenceFuseCategories.Values.First()),
        static () => View.open(WINDOW_ID.RUNETYPE, new runtime.common.RuneSelectData { runeTypes = [.. DBC.runes.Keys], onSelect = static _ => { } }),
        static () => View.open(WINDOW_ID.RUNE, rune),
        static () =>
        {
            WindowManage.defaultRelic = true;
            View.open(WINDOW_ID.MANAGE, first);
        },
        static () => View.open(WINDOW_ID.SUBRANGE, new List<runtime.rune.RuneAttrRange>()),
    ];

    static object flash => Runtime.flashevent.getEvents()[0];

    static readonly Action[] events =
    [
        static () => View.open(WINDOW_ID.EVENT),
        static () => turn(WINDOW_ID.LOOPEVENT, 0),
        static () => turn(WINDOW_ID.LOOPEVENT, 1),
        static () => turn(WINDOW_ID.LOOPEVENT, 2),
        static () => turn(WINDOW_ID.LOOPEVENT, 3),
        static () => turn(WINDOW_ID.LOOPEVENT, 4),
        static () => turn(WINDOW_ID.FLASHEVENT, 0, flash),
        static () => turn(WINDOW_ID.FLASHEVENT, 1, flash),
        static () => turn(WINDOW_ID.FLASHEVENT, 2, flash),
        static () => turn(WINDOW_ID.FLASHEVENT, 3, flash),
        static () => View.open(WINDOW_ID.XMAS),
        static () => View.open(WINDOW_ID.XMASBATTLE),
        static () => View.open(WINDOW_ID.CHUNJIE),
        static () => View.open(WINDOW_ID.CHUNJIEBATTLE),
    ];

    static readonly Action[] shops =
    [
        static () => View.open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.DIAMOND_SHOP),
        static () => View.open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.GLORY_SHOP),
        static () => View.open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.GUILD_SHOP),
        static () => View.open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.RTA_SHOP),
        static () => View.open(WINDOW_ID.SHOP, WindowShop.TAB_INDEX.EVENT_SHOP),
        static () => turn(WINDOW_ID.PAYMENT, 0),
        static () => turn(WINDOW_ID.PAYMENT, 1),
        static () => turn(WINDOW_ID.PAYMENT, 2),
        static () => turn(WINDOW_ID.PAYMENT, 3),
        static () => turn(WINDOW_ID.PAYMENT, 4),
        static () => turn(WINDOW_ID.PAYMENT, 5),
        static () => turn(WINDOW_ID.WELFARE, 0),
        static () => turn(WINDOW_ID.WELFARE, 1),
        static () => turn(WINDOW_ID.WELFARE, 2),
        static () => turn(WINDOW_ID.WELFARE, 3),
        static () => View.open(WINDOW_ID.PUNCHIN),
        static () => View.open(WINDOW_ID.MAIL),
    ];

    static readonly Action[] goals =
    [
        static () => View.open(WINDOW_ID.MISSION),
        static () => View.open(WINDOW_ID.WEEKLYQUEST),
        static () => View.open(WINDOW_ID.CHALLENGE),
        static () => View.open(WINDOW_ID.BATTLEPASS, Runtime.quest.battlepasses.Keys.First()),
        static () => sys.dispatch(UserEvent.QUERY_BRIEF, Runtime.user.id),
    ];

    static readonly Action[] settings =
    [
        static () => turn(WINDOW_ID.SETTING, 0),
        static () => turn(WINDOW_ID.SETTING, 1),
        static () => turn(WINDOW_ID.SETTING, 2),
        static () => View.open(WINDOW_ID.HELP, new runtime.common.GameHelpData { title = DBC.text.game_knowledge, list = [.. DBC.knowledgeHelps.Values] }),
        static () => View.open(WINDOW_ID.NOTICE),
        static () => View.open(WINDOW_ID.PATCHLOG),
    ];
}
