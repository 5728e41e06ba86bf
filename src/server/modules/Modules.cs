/*
 * Builds the modules of the server together with the objects they share, and wires them to each
 * other. What is shared comes first: guilds, recordings, the ladder, the live duels and the talk
 * are each created once and handed to all that need them. Then come the venues, what is derived
 * from them, and at last the list itself. Constructors take what was built above them, so the
 * order of the statements follows from who needs whom.
 */
using server.game;
using server.modules.battles;
using server.modules.chat;
using server.modules.clears;
using server.modules.duels;
using server.modules.events;
using server.modules.gear;
using server.modules.guild;
using server.modules.gwar;
using server.modules.live;
using server.modules.monsters;
using server.modules.payment;
using server.modules.quests;
using server.modules.shop;
using server.modules.siege;
using server.modules.social;
using server.modules.summons;
using server.store;

namespace server.modules;

static class Modules
{
    /// <summary>In the order in which they greet a player. First comes what belongs to a time that is over: battles that went on, or were cut off.</summary>
    public static IServerModule[] create(Store store, Players players, Random random, bool tellsStory = false)
    {
        // The one Guilds object for all modules below. A second one would be a separate object
        // beside it, so pass this one on to new modules.
        var guilds = new Guilds(store);
        // Battles of guilds, duels and clears are given the same recordings as the ReplayModule.
        var recordings = new Recordings(store);
        // With a guild comes all that belongs to it, so its battles are listed behind it.
        var wars = new GuildWars(players, guilds, store);
        // Kept by name, as are siege and hunts, because the search for replays further down asks
        // each of them directly.
        var guildwar = new GuildwarModule(players, guilds, wars, recordings, random);
        var (sieges, shared) = (new Sieges(players, guilds, store), new SharedDefences(store));
        var siege = new SiegeModule(players, guilds, sieges, shared, recordings, random);
        var hunts = new GuildbossModule(guilds, recordings, random);
        // Apart from the other venues because they have another place in the list: the
        // BattleModule gets both groups, but these greet only after GuildModule and OfficeModule.
        Venue[] ofGuilds =
        [
            hunts,
            guildwar,
            new OldGuardModule(guilds, wars, random),
            siege,
        ];
        // Live results, live duels, duels with residents, rooms, lobbies and the shop all work
        // with this one ladder.
        var ladder = new Ladder(players, store);
        var results = new LiveResults(players, ladder, recordings);
        var live = new LiveVenue(players, ladder, results, random);
        var shows = new ResidentDuels(players, ladder, live, results);
        // The two need each other: ResidentDuels takes the live venue in its constructor, so the
        // venue can get its stage only afterwards. Without this line stage keeps whatever
        // LiveVenue starts with.
        live.stage = shows.show;
        var lobbies = new Lobbies(store);
        var audiences = new RoomModule(players, store, guilds, ladder, live, shows);
        // Guild rooms, chat, room talk, whispers and siege rooms share this one Talk, and the
        // modules for friends, lessons and whispers share ties or whispers in the same way.
        var (ties, talk, whispers) = (new Ties(store), new Talk(), new Whispers(store, players));
        var circle = new Circle(guilds, ties);
        // A new venue added here reaches the BattleModule and the list of modules by itself, and
        // if it is an Expedition, also the clears, the hidden series and the challenges.
        Venue[] venues =
        [
            new ScenarioModule(random),
            new DungeonModule(random),
            new AttrgeonModule(random),
            new ReligeonModule(random),
            new TowerModule(random),
            new RiftModule(random),
            new RaidModule(random),
            new ArenaModule(random),
            new ArenaDuels(random, players, recordings, store),
            new QuietDuels(random, players, recordings, store),
            new TrainModule(random),
            new DemoModule(random),
            new FestivalModule(random),
            live,
        ];
        // Picked by type from the venues above; those of guilds are not looked through.
        Expedition[] expeditions = [.. venues.OfType<Expedition>()];
        var (hidden, residents) = (new HiddenSeries(expeditions), new ResidentClears(expeditions));
        // Asked from left to right until one knows the id: the first answer that is not null wins,
        // and the later ones are not asked. It runs when a replay is wanted, not here.
        var replays = new ReplayModule(recordings, id => guildwar.replay(id) ?? siege.replay(id) ?? hunts.replay(id) ?? shows.replay(id) ?? residents.replay(id));
        var watching = new WatchModule(players);
        // Once the live venue reports that someone is engaged, both handlers run, replays first
        // and then watching. They are attached before the modules are handed out, so no report
        // made after that misses them.
        live.engaged += replays.breakOff;
        live.engaged += watching.leave;
        // The spreads put in the same objects that the BattleModule holds, not new ones, so a
        // venue has one state whether it is reached through a battle or as a module. The same is
        // true of hidden, which the ContinuousModule also gets.
        return
        [
            hidden,
            new BattleModule([.. venues, .. ofGuilds], replays),
            new ContinuousModule(hidden),
            replays,
            watching,
            new VisitModule(),
            new UserModule(players, guilds),
            new HouseModule(store, players),
            new ProfileModule(players, guilds),
            new AccountModule(players, new(store)),
            new CardModule(),
            .. venues,
            new LiveModule(players, ladder, live, lobbies, shows),
            new BanpickModule(live),
            audiences,
            new LobbyModule(players, lobbies, live, ladder, results),
            new InvitationModule(players, live, lobbies),
            new ClearModule(new(store, recordings), residents, expeditions),
            new MonsterModule(),
            new BankModule(),
            new GrowthModule(random),
            new PhysiqueModule(random),
            new TalentModule(),
            new AidModule(),
            new GuildAidModule(players, guilds),
            new FriendAidModule(players, ties),
            new AiModule(),
            new ReviewModule(players),
            new RuneModule(random),
            new StoneModule(random),
            new RelicModule(random),
            new LootModule(),
            new FlasheventModule(random),
            new LoopeventModule(random),
            new SummonModule(random),
            new CraftModule(random),
            new ShopModule(guilds, ladder),
            new PaymentModule(new(store)),
            new MissionModule(),
            new ChallengeModule(venues.OfType<Expedition>()),
            new WeeklyModule(),
            new TrophyModule(),
            new WelfareModule(),
            new TallyModule(),
            new GuildModule(players, guilds),
            new OfficeModule(players, guilds),
            .. ofGuilds,
            new GuildwarNews(players, guilds, wars),
            new SiegePlanModule(players, guilds, sieges),
            new KeepModule(sieges),
            new SiegeNews(players, guilds, sieges),
            new GuildquestModule(guilds),
            new PastWeeks(players, guilds),
            new MailModule(),
            new GuildRoomModule(players, guilds, talk),
            new LessonModule(players, ties, whispers),
            new SocialModule(players, ties),
            new ChatModule(players, guilds, talk),
            new RoomTalkModule(players, audiences, lobbies, talk),
            new WhisperModule(circle, whispers, talk),
            new ShareModule(players, guilds, circle, whispers, lobbies, audiences, recordings, shared),
            new SiegeRoomModule(players, sieges, talk),
            new BeginningModule(tellsStory),
        ];
    }
}
