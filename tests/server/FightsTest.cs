using commdef;
using pb_arena;
using pb_battle;
using pb_common;
using pb_kept;
using protocol;
using server.battle;
using server.game;
using server.modules;
using server.modules.battles;
using server.modules.monsters;
using server.modules.social;
using Battle = server.battle.Battle;

namespace tests.server;

/// <summary>Battles of every shape, as they look to who fights, to who watches, and in a replay.</summary>
public sealed class FightsTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>Each blow brings this one nearer to falling over. Then it misses a turn.</summary>
    sealed class Tottering : Nature
    {
        const int steady = 900, lying = 1;
        int posture = steady;

        public override void suffer(Fighter fighter, int points) => posture = Math.Max(0, posture - points);

        public override Move? decide(Fighter fighter, IReadOnlyCollection<Fighter> near)
        {
            if (posture > 0) return fighter.moves[0];
            posture = steady;
            return null;
        }

        public override Vitals show(Fighter fighter) =>
            base.show(fighter) with { gauge = posture / 2, fullGauge = steady, stance = posture == 0 ? lying : 0, posture = posture, fullPosture = steady };
    }

    /// <summary>A kind of battle for the player's monsters against those of somebody else.</summary>
    sealed class Meeting(Players players, Recordings recordings, string shape) : Venue(BATTLE_TYPE.BTL_ARENA_CHALLENGE, new(3))
    {
        const int size = 3;
        public long replay;

        public override void register(Router router) => router.on<C_CHALLENGE>((player, request) =>
        {
            var rival = players.open(request.UserId) ?? throw new Refused(S_CHALLENGE.Types.ERROR_CODE.NO_TARGET);
            begin(player, Start.DefaultInstance, teams(player), teams(rival));
            return S_CHALLENGE.DefaultInstance;
        });

        IEnumerable<Team> teams(Player player) => player.all<pb_monster.RawMonster>().Select(static monster => monster.Key).Chunk(size).Take(shape == "duel" ? 1 : 2)
            .Select(team => Formation.team(player, Formation.lineup(team.Select(static (id, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(id).Build()))));

        public override IReadOnlyList<Round> rounds(Encounter met)
        {
            List<Fighter> enemies(int group, int stage = 1) => Muster.enemies([new() { template = 911, star = 3, level = 10 + group }], group, stage);
            switch (shape)
            {
                case "two stages":
                    var (left, right) = (enemies(1), enemies(2, 2));
                    left[0].join(right[0]);
                    right[0].nature = new Tottering();
                    return [new([.. Muster.team(met.GetOwn(0), scene), .. Muster.team(met.GetOwn(1), scene, group: 2, stage: 2)], [.. left, .. right])];
                case "endless":
                    return [new(Muster.team(met.GetOwn(0), scene), enemies(1)) { followers = wave => enemies(wave) }];
                default:
                    return base.rounds(met);
            }
        }

        public override Rules rules(Encounter met) => shape switch
        {
            "endless" => new() { mostOwnTurns = 40, winnerAtLimit = 0 },
            "two stages" => new() { frontLine = 2 },
            _ => Rules.usual
        };

        public override Message entering(Fight fight) =>
            S_ENTER_BATTLE_DUEL.CreateBuilder().SetRivalUser(fight.met.GetRival(0).UserId).AddRangeMonsterTemplate(fight.figures).Build();
        public override Message watching(Fight fight, SpectateCommon whom) => S_ENTER_SPECTATE.CreateBuilder().SetCommon(whom).AddRangeMonsterTemplate(fight.figures).Build();
        public override Message watched(Fight fight) => S_SPECTATE_RESULT.CreateBuilder().SetResult(fight.result).Build();
        public override Message replaying(Fight fight) => S_ENTER_REPLAY.CreateBuilder().SetUserId(fight.players[0].id).AddRangeMonsterTemplate(fight.figures).Build();
        public override Message replayed(Fight fight) => S_REPLAY_RESULT.CreateBuilder().SetResult(fight.result).Build();

        protected override Message conclude(Player player, Fight fight)
        {
            replay = recordings.keep(kind, fight.record(), 5, player.id, fight.met.GetRival(0).UserId);
            return S_DUEL_RESULT.CreateBuilder().SetResult(fight.result).Build();
        }
    }

    /// <summary>Two players who choose for themselves. What they do is kept by numbers only, as each login makes new objects.</summary>
    sealed class Duel(Players players) : Venue(BATTLE_TYPE.BTL_RTA_FRIENDLY, new(5))
    {
        readonly Dictionary<long, Fight> fights = [];

        public override void register(Router router) => router.on<pb_rta.C_FRIENDLY_INVITE>((player, request) =>
        {
            var rival = players.open(request.TargetId)!;
            var fight = new Fight(this, meet(Start.DefaultInstance, [team(player)], [team(rival)]), player, rival);
            fights[player.id] = fights[rival.id] = fight;
            foreach (var one in fight.players) one.thenTell(entering(fight));
            fight.begin();
            return null;
        });

        static Team team(Player player) => Formation.team(player, Formation.lineup(player.all<pb_monster.RawMonster>().Take(4)
            .Select(static (monster, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(monster.Key).Build()))).ToBuilder().SetReserve(4).Build();

        public override Rules rules(Encounter met) =>
            new() { choosing = [1, 2], mostTurns = DBC.rtaBattleConstants.turnMax, winnerAtLimit = 0, swapCooldown = DBC.rtaBattleConstants.swapCooldown };
        public override Fight? find(Player player) => fights.GetValueOrDefault(player.id);
        public override Message entering(Fight fight) => pb_rta.S_ENTER_BATTLE.CreateBuilder().AddRangeMonsterTemplate(fight.figures).Build();

        protected override Message conclude(Player player, Fight fight)
        {
            fights.Remove(player.id);
            return pb_rta.S_LADDER_RESULT.CreateBuilder().SetWinnerUser(fight.battle.winner == 0 ? 0 : fight.players[fight.battle.winner - 1].id).Build();
        }
    }

    static IEnumerable<Message> shown(IEnumerable<Message> messages) => messages.Where(static message => message is S_STAGE_BEGIN or S_STAGE_END or S_ACTION);

    /// <summary>What a battle must look like after each turn, if all choose for themselves.</summary>
    static List<string> fight(Battle battle)
    {
        var turns = new List<string>();
        void look(IEnumerable<BattleStep> steps)
        {
            foreach (var step in steps)
                if (step is TurnEnded) turns.Add(ClientBattle.describe(battle.standing));
        }
        while (!battle.isOver)
        {
            look(battle.advance());
            var steps = new List<BattleStep>();
            if (battle.auto(1, steps)) look(steps);
        }
        return turns;
    }

    [Theory]
    [InlineData("duel", 1)]
    [InlineData("two rounds", 2)]
    [InlineData("two stages", 1)]
    [InlineData("endless", 1)]
    public void all_see_the_same_battle(string shape, int rounds)
    {
        _ = tables;
        Meeting meeting = null!;
        using var game = new TestGame(modules: (store, players) =>
        {
            var recordings = new Recordings(store);
            var replays = new ReplayModule(recordings);
            meeting = new(players, recordings, shape);
            return [new BattleModule([meeting], replays), replays, new WatchModule(players), meeting];
        });
        TestGame rival = game.join("Rival"), guest = game.join("Guest");
        foreach (var one in new[] { game, rival })
            one.give(static player =>
            {
                foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Skip(player.name == "Rival" ? 6 : 0).Take(6))
                    player.obtain(MonsterRecords.body(row.id), 4, 30);
            });

        var mine = game.send(C_CHALLENGE.CreateBuilder().SetUserId(rival.player.id).Build());
        var met = game.player.get<Encounter>();
        var expected = fight(new(new(met.Id), meeting.rounds(met), meeting.rules(met)));
        var theirs = new List<Message>();
        for (int turn = 0; mine[^1] is not S_INTERRUPT; turn++)
        {
            if (turn == 1) theirs = guest.send(C_SPECTATE.CreateBuilder().SetTargetUser(game.player.id).Build());
            mine.AddRange(game.send(C_AUTO.DefaultInstance));
            theirs.AddRange(guest.heard());
        }
        Assert.Equal(rounds, mine.OfType<S_STAGE_BEGIN>().Count());
        var asked = theirs.OfType<S_WAIT_INSTRACTION>().ToList();
        Assert.NotEmpty(asked);
        Assert.Equal(mine.OfType<S_WAIT_INSTRACTION>().TakeLast(asked.Count), asked);
        Assert.IsType<S_DUEL_RESULT>(game.send(C_CONTINUE.DefaultInstance)[^1]);
        theirs.AddRange(guest.heard());
        Assert.Equal([typeof(S_SPECTATE), typeof(S_ENTER_SPECTATE)], theirs.Take(2).Select(static message => message.GetType()));
        Assert.Equal([typeof(S_SPECTATE_RESULT), typeof(S_BATTLE_END)], theirs.TakeLast(2).Select(static message => message.GetType()));
        var again = guest.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(meeting.replay).Build());
        Assert.Equal([typeof(S_BATTLE_END), typeof(S_REPLAY_RESULT)], guest.send(C_CONTINUE.DefaultInstance).Select(static message => message.GetType()));

        using var client = new ClientBattle();
        Assert.Equal(expected, client.play(shown(mine), game.player.id));
        Assert.Equal(expected, client.play(shown(again), game.player.id));
        var late = client.play(shown(theirs), game.player.id);
        Assert.True(late.Count > expected.Count / 2);
        Assert.Equal(expected.TakeLast(late.Count), late);
    }

    /// <summary>What was asked for under other rules may not fit any more.</summary>
    [Fact]
    public void a_battle_that_was_left_open_comes_to_an_end()
    {
        _ = tables;
        using var game = new TestGame();
        var random = new Random(2);
        game.send(pb_scenario.C_SINGLE_START.CreateBuilder().SetBattleId(101)
            .AddRangeMonster(game.player.all<pb_monster.RawMonster>().Take(3).Select(static (m, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(m.Key).Build())).Build());
        game.give(player =>
        {
            for (int i = 1; i < 200; i++) player.all<Command>().put(i, Command.CreateBuilder().SetCamp(1).SetSkill(random.Next(1, 12)).SetTarget(random.Next(30)).Build());
        });
        game.restart();
        Assert.NotEmpty(game.initial);
        while (game.player.fight != null && game.send(C_AUTO.DefaultInstance)[^1] is not S_INTERRUPT) { }
        game.send(C_CONTINUE.DefaultInstance);
        Assert.Null(game.player.fight);
    }

    [Fact]
    public void who_begins_anew_leaves_only_replays_that_somebody_else_has_too()
    {
        Recordings recordings = null!;
        using var game = new TestGame(modules: (store, players) => [new UserModule(players, new(store)), new ReplayModule(recordings = new(store))]);
        long rival = game.join("Rival").player.id;
        long keep(params long[] owners) => game.give(_ => recordings.keep(BATTLE_TYPE.BTL_ARENA_CHALLENGE, [S_BATTLE_END.DefaultInstance], 5, owners));
        var (own, shared) = (keep(game.player.id), keep(game.player.id, rival));
        game.send(pb_user.C_ACCOUNT_INITIALIZE.DefaultInstance);
        Assert.Null(recordings.find(own));
        Assert.NotNull(recordings.find(shared));
    }

    [Fact]
    public void friends_hear_who_can_be_watched()
    {
        using var game = new TestGame(modules: static (store, players) =>
        {
            var recordings = new Recordings(store);
            var (replays, meeting) = (new ReplayModule(recordings), new Meeting(players, recordings, "duel"));
            return [new BattleModule([meeting], replays), replays, new WatchModule(players), meeting, new SocialModule(players, new(store))];
        });
        TestGame rival = game.join("Rival"), friend = game.join("Friend");
        foreach (var one in new[] { game, rival }) one.give(static player => { player.obtain(MonsterRecords.body(101), 4, 30); });
        friend.send(pb_social.C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(game.player.id).Build());
        game.send(pb_social.C_FRIEND_REQUEST_SEND.CreateBuilder().SetUserId(friend.player.id).Build());
        friend.tick();
        game.send(C_CHALLENGE.CreateBuilder().SetUserId(rival.player.id).Build());
        Assert.Equal(BATTLE_TYPE.BTL_ARENA_CHALLENGE, friend.tick().OfType<pb_social.S_PLAYER_UPDATE>().Single().SpectateInfo);

        // Who watches is told when nothing will happen any more.
        Assert.Equal(default, friend.ask<S_SPECTATE>(C_SPECTATE.CreateBuilder().SetTargetUser(game.player.id).Build(), last: false).Result);
        game.player.appear(isHere: false);
        Assert.DoesNotContain(friend.tick(), static message => message is S_CRASH_NOTIFY);
        Now.during(Now.milliseconds + 10000, () => Assert.Contains(friend.tick(), static message => message is S_CRASH_NOTIFY));
        game.player.appear(isHere: true);
        friend.tick();

        game.send(C_GIVE_UP.DefaultInstance);
        Assert.True(friend.tick().OfType<pb_social.S_PLAYER_UPDATE>().Single() is { HasSpectateInfo: true, SpectateInfo: BATTLE_TYPE.BTL_NONE });
    }

    [Fact]
    public void two_players_fight_each_for_his_side()
    {
        Duel duel = null!;
        using var one = new TestGame(modules: (_, players) => [new BattleModule([duel = new(players)], new(null!)), duel]);
        var other = one.join("Rival");
        foreach (var game in new[] { one, other })
            game.give(static player =>
            {
                foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(4)) player.obtain(MonsterRecords.body(row.id), 4, 30);
            });
        List<Message> first = one.send(pb_rta.C_FRIENDLY_INVITE.CreateBuilder().SetTargetId(other.player.id).Build()), second = other.heard();
        for (int turn = 0; first[^1] is not S_INTERRUPT; turn++)
        {
            bool isFirst = one.player.fight!.battle.waiting!.camp == 1;
            var (acting, waiting) = isFirst ? (one, other) : (other, one);
            Assert.Equal(S_CAST_RESPONSE.Types.ERROR_CODE.NOT_MY_TURN, waiting.ask<S_CAST_RESPONSE>(C_CAST.CreateBuilder().SetSpellNumber(1).Build()).Result);
            Assert.Empty(waiting.send(C_AUTO.DefaultInstance));
            var news = turn % 5 == 2 ? acting.send(C_SWAP.DefaultInstance) : [];
            if (news.OfType<S_SWAP>().All(static answer => answer.Result != default)) news.AddRange(acting.send(C_AUTO.DefaultInstance));
            (isFirst ? first : second).AddRange(news);
            (isFirst ? second : first).AddRange(waiting.heard());
            if (turn != 5) continue;
            // One of them comes back as if from nowhere, and finds his side as he left it.
            other.logInAgain();
            Assert.Equal(BATTLE_TYPE.BTL_RTA_FRIENDLY, other.initial.OfType<pb_battle.S_INIT>().Single().HasRecovery);
            second = other.send(C_RECOVER.DefaultInstance);
        }
        Assert.Empty(one.send(C_CONTINUE.DefaultInstance));
        long winner = Assert.IsType<pb_rta.S_LADDER_RESULT>(other.send(C_CONTINUE.DefaultInstance)[^1]).WinnerUser;
        Assert.Equal(winner, Assert.IsType<pb_rta.S_LADDER_RESULT>(one.heard()[^1]).WinnerUser);

        using var client = new ClientBattle();
        var (seen, late) = (client.play(shown(first), one.player.id), client.play(shown(second), other.player.id));
        Assert.NotEmpty(late);
        Assert.Equal(seen.TakeLast(late.Count), late);
    }
}
