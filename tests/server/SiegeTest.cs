using commdef;
using pb_common;
using pb_siege;
using protocol;
using server.game;
using server.modules.monsters;
using Fault = pb_siege.S_ATTACK_KEEP.Types.ERROR_CODE;

namespace tests.server;

/// <summary>Sieges of three guilds, in which players fight among residents.</summary>
public sealed class SiegeTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    const long lateRisers = 1100000001, thornAndThimble = 1100000002;
    const int minute = 60;

    readonly TestGame game = new();
    /// <summary>Residents do what they do on this day.</summary>
    readonly long evening = Now.at(new(2100, 1, 6, 18, 0, 0));

    public void Dispose() => game.Dispose();

    /// <param name="minutes">Since guilds began to sign up.</param>
    void goTo(int minutes)
    {
        Now.shift += (evening + minutes * minute - Now.seconds) * 1000;
        game.tick();
    }

    static IEnumerable<FormationMonster> team(TestGame of, int first) => of.player.all<pb_monster.RawMonster>().Where(static one => one.Value.Level == 60).Skip(first).Take(3)
        .Select(static (one, i) => FormationMonster.CreateBuilder().SetMonsterId(one.Key).SetPosition(i + 1).Build());

    static void settle(TestGame who, long guild)
    {
        who.give(static player =>
        {
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon && row.defaultStar is 3 or 4).Take(6)) player.obtain(MonsterRecords.body(row.id), 6, 60);
        });
        who.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(guild).Build());
    }

    void begin()
    {
        _ = tables;
        goTo(5);
        settle(game, lateRisers);
    }

    static S_INIT state(TestGame of) => of.initial.OfType<S_INIT>().Single();
    WarInfo war => state(game).WarInfo;

    /// <summary>A defence in a keep that the player's guild reaches. After the siege it doesn't matter who has beaten it already, or with whom.</summary>
    static C_ATTACK_KEEP attack(TestGame by)
    {
        var war = state(by).WarInfo;
        int camp = war.CampList.First(camp => camp.ParticipantList.Any(one => one.UserId == by.player.id)).CampId;
        bool isOver = war.Status == WAR_STATUS.WS_POSTWAR;
        var (keep, slot) = war.KeepList.Where(keep => keep.CampId != camp
                && (isOver || keep.PrepareEndTime <= Now.seconds && DBC.siegeKeeps[keep.KeepId].preset.type != SIEGE_KEEP_LIMIT.SKL_12_STAR)
                && by.send(C_QUERY_ENEMY_FORMATION.CreateBuilder().SetKeepId(keep.KeepId).Build()).OfType<S_QUERY_ENEMY_FORMATION>().Last().FormationCount > 0)
            .SelectMany(static keep => keep.SlotList.Select(slot => (keep, slot))).First(place => isOver || !place.slot.TakerList.Any(taker => taker.CampId == camp));
        return C_ATTACK_KEEP.CreateBuilder().SetKeepId(keep.KeepId).SetUserId(slot.UserId).SetFormationId(slot.FormationId).AddRangeMonster(team(by, 0)).Build();
    }

    /// <summary>Whoever defends himself gives up: what follows a victory is the same for the strong and the weak.</summary>
    static S_BATTLE_RESULT fight(TestGame who, Message attack)
    {
        who.send(attack);
        var fight = who.player.fight!;
        fight.battle.giveUp(2);
        fight.playOut();
        return who.send(pb_battle.C_CONTINUE.DefaultInstance).OfType<S_BATTLE_RESULT>().Single();
    }

    static int energy(TestGame of) => state(of).WarInfo.PlayerList.First(one => one.UserId == of.player.id).RemainEnergy;

    [Fact]
    public void a_place_in_a_keep_is_taken_once_and_costs_the_more_the_more_often_a_team_fights()
    {
        begin();
        goTo(31);
        var first = attack(game);
        var result = fight(game, first);
        Assert.Equal((BATTLE_RESULT.BR_WIN, first.KeepId, DBC.siegeConstants.victoryContributionAttack), (result.BattleResult, result.KeepBefore.KeepId, result.Contribution));
        Assert.Equal(DBC.siegeConstants.siegeEnergyMax - 3, energy(game));
        Assert.Equal(Fault.SLOT_IS_TAKEN, game.ask<S_ATTACK_KEEP>(first, last: false).Result);

        // Pulling the plug gains nothing.
        Assert.Equal(Fault.OK, game.ask<S_ATTACK_KEEP>(attack(game), last: false).Result);
        var before = war;
        game.restart();
        Assert.Equal((before, DBC.siegeConstants.siegeEnergyMax - 3 - 6), (war, energy(game)));
        // Between the halves nobody fights.
        game.player.set(pb_kept.Encounter.DefaultInstance);
        goTo(155);
        Assert.Equal(Fault.WAR_IS_REST, game.ask<S_ATTACK_KEEP>(first, last: false).Result);
    }

    [Fact]
    public void mates_see_who_attacks_can_watch_him_and_try_his_defence()
    {
        begin();
        var mate = game.join("Neighbour");
        settle(mate, lateRisers);
        int id = mate.send(C_MAKE_FORMATION.CreateBuilder().AddRangeMonster(team(mate, 0)).Build()).OfType<S_FORMATION_ADD>().Single().Id;
        Assert.Equal(default, mate.ask<S_QUERY_LOG_DEFENSE>(C_QUERY_LOG_DEFENSE.CreateBuilder().SetUserId(mate.player.id).SetFormationId(id).Build()).Error);
        goTo(31);
        mate.tick();
        game.send(attack(game));
        Assert.Equal(game.player.id, mate.tick().OfType<S_GUILD_UPDATE>().Single(static told => told.HasAttacking).Attacking.GetAttacking(0).PlayerId);
        Assert.Contains(mate.send(pb_battle.C_SPECTATE.CreateBuilder().SetTargetUser(game.player.id).Build()), static told => told is S_ENTER_SPECTATE);
        game.player.fight!.playOut();
        var result = game.send(pb_battle.C_CONTINUE.DefaultInstance).OfType<S_BATTLE_RESULT>().Single();
        Assert.Equal(result.BattleResult, mate.heard().OfType<S_SPECTATE_RESULT>().Single().Result);

        // Practice costs nothing, and nobody hears of it.
        int left = energy(game);
        Assert.Contains(game.send(C_TEST_GUILD_MEMBER.CreateBuilder().SetRivalUser(mate.player.id).SetFormationId(id).AddRangeMonster(team(game, 3)).Build()),
            static told => told is S_ENTER_BATTLE_TEST);
        Assert.Empty(state(mate).AttackingList);
        game.player.fight!.playOut();
        Assert.Single(game.send(pb_battle.C_CONTINUE.DefaultInstance).OfType<S_TEST_RESULT>());
        Assert.Equal(left, energy(game));
    }

    /// <summary>Whether somebody looks at it every few minutes, only now and then, or after a restart, the siege is the same.</summary>
    [Fact]
    public void a_siege_goes_on_by_itself_in_whatever_steps()
    {
        begin();
        using var other = new TestGame();
        settle(other, lateRisers);
        goTo(31);
        other.tick();
        for (int minutes = 40; minutes < 300; minutes += 10)
        {
            goTo(minutes);
            if (minutes % 70 == 0) game.restart();
        }
        other.tick();
        Assert.Equal(state(other).WarInfo, war);
        Assert.Contains(war.KeepList, static keep => keep.CampId != DBC.siegeKeeps[keep.KeepId].camp || keep.SlotList.Any(static slot => slot.TakerCount > 0));

        // What residents did can be seen again, and ends as it did.
        var log = war.KeepList.SelectMany(static keep => keep.SlotList)
            .Select(slot => game.ask<S_QUERY_LOG_DEFENSE>(C_QUERY_LOG_DEFENSE.CreateBuilder().SetUserId(slot.UserId).SetFormationId(slot.FormationId).Build(),
                last: false)).First(static answer => answer.LogCount > 0).GetLog(0);
        Assert.Contains(game.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(log.ReplayId).Build()), static told => told is S_ENTER_REPLAY);
        Assert.Equal(log.AttackerWin, game.send(pb_battle.C_CONTINUE.DefaultInstance).OfType<S_REPLAY_RESULT>().Single().Result == BATTLE_RESULT.BR_WIN);
    }

    [Fact]
    public void two_guilds_of_players_meet_and_each_is_paid_once()
    {
        begin();
        var other = game.join("Neighbour");
        settle(other, thornAndThimble);
        goTo(31);
        other.heard();
        Assert.Equal(war.KeepList, state(other).WarInfo.KeepList);

        // One is away when the siege ends, and hears of it when he is back.
        Assert.Equal(BATTLE_RESULT.BR_WIN, fight(game, attack(game)).BattleResult);
        // All hear of it, but what is said about it only the own people.
        Assert.Contains(game.send(pb_chat.C_SIEGE_SPEAK.CreateBuilder().SetContent("One down").Build()).OfType<pb_chat.S_SIEGE_MESSAGE>(),
            static told => told.MessageList.Any(static line => line.HasSpeaking));
        var heard = other.tick().OfType<pb_chat.S_SIEGE_MESSAGE>().SelectMany(static told => told.MessageList).ToList();
        Assert.Contains(heard, line => line.SiegeEvent.UserName == game.player.name);
        Assert.DoesNotContain(heard, static line => line.HasSpeaking);
        Assert.Equal(BATTLE_RESULT.BR_WIN, fight(other, attack(other)).BattleResult);
        game.world.leave(other.player);
        var (owned, theirs) = (game.user, other.user);
        goTo(335);
        Assert.Equal((GLOBAL_PHASE.GP_POSTWAR, WAR_STATUS.WS_POSTWAR), (state(game).Phase, war.Status));
        // For honour every defence can be beaten once.
        var last = attack(game);
        var raid = C_ATTACK_POSTWAR.CreateBuilder().SetCampId(war.KeepList.First(keep => keep.KeepId == last.KeepId).CampId).SetUserId(last.UserId)
            .SetFormationId(last.FormationId).AddRangeMonster(last.MonsterList).Build();
        var won = fight(game, raid);
        Assert.Equal((false, DBC.siegeConstants.victoryContributionAttack), (won.HasKeepBefore, won.PostwarContribution));
        Assert.Equal(S_ATTACK_POSTWAR.Types.ERROR_CODE.ALREADY_ATTACKED_FORMATION, game.ask<S_ATTACK_POSTWAR>(raid).Result);
        Now.shift += 26L * minute * 1000;
        var tally = game.tick().OfType<pb_reward.S_SIEGE_TALLY>().Single().Result;
        other.logInAgain();
        var late = other.initial.OfType<pb_reward.S_SIEGE_TALLY>().Single().Result;
        foreach (var (who, before, result) in new[] { (game, owned, tally), (other, theirs, late) })
        {
            var prize = DBC.siegeTiers[result.Tier].rewards[result.Rank - 1];
            Assert.Equal((prize.diamond, prize.guildpoint), (result.Diamond, result.Guildpoint));
            Assert.Equal((before.Diamond + prize.diamond, before.Guildpoint + prize.guildpoint), (who.user.Diamond, who.user.Guildpoint));
        }
        Assert.NotEqual(tally.Rank, late.Rank);
        Assert.Empty(game.tick().OfType<pb_reward.S_SIEGE_TALLY>());
        var history = state(game).GuildHistory;
        Assert.Equal((1, false), (history.Place1Count + history.Place2Count + history.Place3Count, state(game).HasWarInfo));
        Assert.Equal(tally.Rank, game.ask<S_QUERY_LOG_SIEGE_SUMMARY>(C_QUERY_LOG_SIEGE_SUMMARY.DefaultInstance).SummaryList.Single().GuildList.First(static guild => guild.Camp.GuildId == lateRisers).Rank);
    }

    [Fact]
    public void defences_are_planned_before_a_siege_and_stay_until_it_is_over()
    {
        begin();
        var made = game.send(C_MAKE_FORMATION.CreateBuilder().AddRangeMonster(team(game, 0)).Build());
        // The client draws a defence of its own from what it knows of the members.
        Assert.True(made.FindIndex(static told => told is S_MEMBER_UPDATE) < made.FindIndex(static told => told is S_FORMATION_ADD));
        int id = made.OfType<S_FORMATION_ADD>().Single().Id;
        Assert.Equal(S_MAKE_FORMATION.Types.ERROR_CODE.MONSTER_IN_USED, game.ask<S_MAKE_FORMATION>(C_MAKE_FORMATION.CreateBuilder().AddRangeMonster(team(game, 0)).Build()).Result);
        var place = C_PUT_IN_PRESET.CreateBuilder().SetKeepNumber(2).SetUserId(game.player.id).SetFormationId(id).Build();
        Assert.Equal(id, game.send(place).OfType<S_GUILD_UPDATE>().Single().GetPresetUpdate(0).SlotList[^1].FormationId);
        Assert.Equal(S_PUT_IN_PRESET.Types.ERROR_CODE.FORMATION_IN_USED, game.ask<S_PUT_IN_PRESET>(place.ToBuilder().SetKeepNumber(1).Build()).Result);
        goTo(31);
        Assert.Contains(war.KeepList, keep => DBC.siegeKeeps[keep.KeepId].number == 2 && keep.SlotList.Any(slot => slot.UserId == game.player.id));
        Assert.Equal(S_DISBAND_FORMATION.Types.ERROR_CODE.WRONG_TIME, game.ask<S_DISBAND_FORMATION>(C_DISBAND_FORMATION.CreateBuilder().SetId(id).Build(), last: false).Result);
        goTo(365);
        var gone = game.send(C_DISBAND_FORMATION.CreateBuilder().SetId(id).Build());
        Assert.DoesNotContain(state(game).PresetList, preset => preset.SlotList.Any(slot => slot.UserId == game.player.id));
        Assert.Single(gone.OfType<S_FORMATION_REMOVE>());
    }

    [Fact]
    public void a_keep_that_has_fallen_is_filled_while_it_is_rebuilt()
    {
        begin();
        var made = C_MAKE_FORMATION.CreateBuilder().AddRangeMonster(team(game, 3)).Build();
        int id = game.send(made).OfType<S_FORMATION_ADD>().Single().Id;
        goTo(31);
        int camp = war.CampList.First(static camp => camp.GuildId == lateRisers).CampId;
        Keep? fallen() => war.KeepList.FirstOrDefault(keep => keep.CampId == camp && DBC.siegeKeeps[keep.KeepId].preset.type != SIEGE_KEEP_LIMIT.SKL_12_STAR
            && keep.PrepareEndTime > Now.seconds);
        for (int minutes = 31; fallen() == null && minutes < 320; minutes += 5) goTo(minutes);
        var keep = fallen()!;
        var enter = C_PUT_IN_KEEP.CreateBuilder().SetKeepId(keep.KeepId).SetUserId(game.player.id).SetFormationId(id).Build();
        Assert.Equal(keep.SlotCount + 1, game.send(enter).OfType<S_WAR_UPDATE>().Single().GetKeepUpdate(0).SlotCount);
        Assert.Equal(S_PUT_IN_KEEP.Types.ERROR_CODE.KEEP_IS_FULL, game.ask<S_PUT_IN_KEEP>(enter).Result);
        var leave = C_TAKE_OUT_KEEP.CreateBuilder().SetKeepId(keep.KeepId).SetUserId(game.player.id).SetFormationId(id).Build();
        Assert.Equal(keep.SlotCount, game.send(leave).OfType<S_WAR_UPDATE>().Single().GetKeepUpdate(0).SlotCount);
        // When it stands again, everybody stays where he is.
        Now.shift += (keep.PrepareEndTime - Now.seconds + 1) * 1000;
        Assert.Equal(S_PUT_IN_KEEP.Types.ERROR_CODE.WRONG_TIME, game.ask<S_PUT_IN_KEEP>(enter, last: false).Result);
    }

    [Fact]
    public void a_guild_of_a_player_signs_up_as_soon_as_its_keeps_are_guarded()
    {
        _ = tables;
        goTo(0);
        game.give(static player => player.user = player.user.ToBuilder().SetLevel(30).SetGold(10_000_000).Build());
        game.send(pb_guild.C_MAKE_GUILD.CreateBuilder().SetName("Lonely").SetIntroduction("Just me, for now.").SetIsAutoJoin(true).Build());
        Assert.Equal(S_ENROLL.Types.ERROR_CODE.NOT_ENOUGH_MEMBER, game.ask<S_ENROLL>(C_ENROLL.DefaultInstance).Result);
        // Residents come to a new guild, and bring their defences.
        for (int minutes = 3; minutes < 27; minutes += 3) goTo(minutes);
        Assert.True(game.send(C_ENROLL.DefaultInstance).OfType<S_GUILD_UPDATE>().Single().IsEnroll);
        goTo(31);
        Assert.Contains("Lonely", war.CampList.Select(static camp => camp.GuildName));
        // For the next one it has to sign up again.
        Assert.False(state(game).IsEnroll);
    }

    [Fact]
    public void a_siege_that_is_won_early_stays_over()
    {
        DBC.siegeConstants.resourcePointVictory = 1000;
        begin();
        goTo(31);
        goTo(70);
        Assert.Equal((GLOBAL_PHASE.GP_POSTWAR, WAR_STATUS.WS_POSTWAR), (state(game).Phase, war.Status));
        goTo(100);
        var over = state(game);
        game.restart();
        Assert.Equal((over, WAR_STATUS.WS_END), (state(game), war.Status));
    }

    /// <summary>The next siege is between the same guilds, and a client that has slept through its beginning hears that it is another one.</summary>
    [Fact]
    public void a_defence_keeps_its_record_and_a_siege_does_not()
    {
        begin();
        for (int minutes = 31; minutes < 360; minutes += 20) goTo(minutes);
        goTo(365);
        var (first, none) = stands();
        Assert.Equal((true, 0), (first > 0, none));
        for (int minutes = 391; minutes < 600; minutes += 20) goTo(minutes);
        var (all, now) = stands();
        Assert.Equal((true, first + now), (now > 0, all));

        List<long> before, rivals = [];
        List<Message> told;
        do
        {
            before = rivals;
            Now.shift += 360L * minute * 1000;
            told = game.tick();
            rivals = [.. war.CampList.Select(static camp => camp.GuildId)];
        }
        while (!rivals.SequenceEqual(before));
        Assert.Contains(told, static message => message is S_INIT);

        // Of all defences of the guild, in all sieges and in this one.
        (int all, int now) stands()
        {
            var defences = state(game).MemberList.SelectMany(static member => member.FormationList).ToList();
            return (defences.Sum(static one => one.TotalVictoryCount + one.TotalLoseCount), defences.Sum(static one => one.CurVictoryCount + one.CurLoseCount));
        }
    }
}
