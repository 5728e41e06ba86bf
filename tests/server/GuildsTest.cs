using client.data;
using commdef;
using pb_battle;
using pb_common;
using pb_guild;
using pb_guildboss;
using pb_guildquest;
using pb_monster;
using pb_reward;
using protocol;
using server.game;
using server.modules.events;
using server.modules.guild;
using server.modules.monsters;
using Fighting = pb_guildboss.S_START.Types.ERROR_CODE;
using Reward = pb_guildquest.S_GET_QUEST_REWARD.Types.ERROR_CODE;
using S_INIT = pb_guildboss.S_INIT;
using S_START = pb_guildboss.S_START;

namespace tests.server;

/// <summary>What a guild is good for when its other members are residents.</summary>
public sealed class GuildsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    const long lateRisers = 1100000001, saltglassChoir = 1100000003, mossAndSons = 1100000006;
    const int hour = 3600, day = 24 * hour;

    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    static void goTo(int week, long second) => Now.shift += (Calendar.begin(week) + second - Now.seconds) * 1000;

    List<Message> join(long guild) => game.send(C_JOIN.CreateBuilder().SetGuildId(guild).Build());

    [Fact]
    public void whoever_comes_in_is_told_everything_and_whoever_leaves_may_have_to_wait()
    {
        _ = tables;
        goTo(Now.week + 1, day);
        game.tick();
        Assert.Equal([typeof(S_JOIN), typeof(pb_guild.S_INIT), typeof(S_INIT), typeof(pb_guildquest.S_INIT), typeof(pb_chat.S_ENTER_GUILD), typeof(S_ENTER_NOTIFY)],
            join(lateRisers).Select(static message => message.GetType())
            .Where(static type => type.Namespace is "pb_guild" or "pb_guildboss" or "pb_guildquest" or "pb_chat").Except([typeof(S_QUEST_UPDATE)]));
        Assert.Equal(S_JOIN.Types.ERROR_CODE.IN_GUILD_ALREADY, ((S_JOIN)join(saltglassChoir).Single()).Result);
        game.give(static player => player.user = player.user.ToBuilder().SetLevel(30).Build());
        Assert.Equal(S_QUIT.DefaultInstance, game.ask<S_QUIT>(C_QUIT.DefaultInstance, last: false));
        var refused = (S_JOIN)join(saltglassChoir).Single();
        Assert.Equal((S_JOIN.Types.ERROR_CODE.QUIT_COOLDOWN, true), (refused.Result, refused.CooldownUtc > Now.seconds));
    }

    [Fact]
    public void two_officers_answer_the_same_guest()
    {
        join(mossAndSons);
        game.send(C_LEADER_REPLACE.DefaultInstance);
        game.send(C_JOIN_SETTING.CreateBuilder().SetIsAutoJoin(false).Build());
        var guest = game.join("Guest");
        S_JOIN_AGREE.Types.ERROR_CODE accept() => game.ask<S_JOIN_AGREE>(C_JOIN_AGREE.CreateBuilder().SetUserId(guest.player.id).Build(), last: false).Result;
        S_JOIN_REFUSE.Types.ERROR_CODE refuse() => game.ask<S_JOIN_REFUSE>(C_JOIN_REFUSE.CreateBuilder().SetUserId(guest.player.id).Build(), last: false).Result;
        S_JOIN.Types.ERROR_CODE knock() => guest.ask<S_JOIN>(C_JOIN.CreateBuilder().SetGuildId(mossAndSons).Build(), last: false).Result;
        Assert.Equal((default, default, default, default), (knock(), refuse(), refuse(), accept()));
        // Nobody has let him in.
        Assert.Equal((default, default, default, default), (knock(), accept(), accept(), refuse()));
        Assert.Contains(game.initial.OfType<pb_guild.S_INIT>().Single().GuildInfo.MemberList, member => member.UserId == guest.player.id);
    }

    [Fact]
    public void residents_open_their_door_and_can_do_without_an_absent_leader()
    {
        Assert.IsType<S_JOIN_GUILD_ADD>(join(saltglassChoir)[^1]);
        Assert.Empty(game.tick().OfType<pb_guild.S_INIT>());
        Now.shift += 20_000;
        Assert.Equal(9, game.tick().OfType<pb_guild.S_INIT>().Single().GuildInfo.MemberCount);
        Assert.Equal(S_LEADER_REPLACE.Types.ERROR_CODE.GUILD_LEADER_IS_ACTIVE, game.ask<S_LEADER_REPLACE>(C_LEADER_REPLACE.DefaultInstance).Result);
        game.send(C_QUIT.DefaultInstance);
        Assert.True(join(mossAndSons).OfType<pb_guild.S_INIT>().Single().GuildInfo.CanReplaceLeader);
        var before = game.initial.OfType<pb_siege.S_INIT>().Single().GuildHistory;
        game.send(C_LEADER_REPLACE.DefaultInstance);
        Assert.Equal(before, game.initial.OfType<pb_siege.S_INIT>().Single().GuildHistory);
        // A house that a player leads fills up while he is there.
        for (int i = 0; i < 10; i++)
        {
            Now.shift += 150_000;
            game.tick();
        }
        var guild = game.initial.OfType<pb_guild.S_INIT>().Single().GuildInfo;
        Assert.Equal((GUILD_OFFICIAL.GO_LEADER, 10), (guild.MemberList.First(member => member.UserId == game.player.id).Official, guild.MemberCount));
    }

    [Fact]
    public void whichever_way_somebody_leaves_his_monsters_stand_guard_no_more()
    {
        var other = game.join("Guard");
        other.give(static player =>
        {
            player.user = player.user.ToBuilder().SetLevel(DBC.guildConstants.createUserLevel).SetGold(DBC.guildConstants.createCostGold).Build();
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(3)) player.obtain(MonsterRecords.body(row.id), 6, 60);
        });
        FormationMonster[] guards = [.. other.player.all<RawMonster>().TakeLast(3).Select(static monster => FormationMonster.CreateBuilder().SetPosition(1).SetMonsterId(monster.Key).Build())];
        join(mossAndSons);
        game.send(C_LEADER_REPLACE.DefaultInstance);
        Message comes = C_JOIN.CreateBuilder().SetGuildId(mossAndSons).Build();
        foreach (var (enter, leave) in ((Message, Action)[])[
            (comes, () => game.send(C_DELETE_MEMBER.CreateBuilder().SetUserId(other.player.id).Build())),
            (comes, () => other.send(C_QUIT.DefaultInstance)),
            (C_MAKE_GUILD.CreateBuilder().SetName("Soon").SetIntroduction("over again").Build(), () => other.send(C_DISBAND.DefaultInstance))])
        {
            other.send(enter);
            other.send(pb_guildwar.C_SET_DEFENSE.CreateBuilder().AddRound1(guards[0]).AddRound2(guards[1]).Build());
            other.send(pb_siege.C_MAKE_FORMATION.CreateBuilder().AddMonster(guards[2]).Build());
            Assert.Equal([MATERIAL_ERROR.ME_IS_GUILD_DEFENSER, MATERIAL_ERROR.ME_IS_GUILD_DEFENSER, MATERIAL_ERROR.ME_IS_SIEGE_DEFENSER], duties());
            leave();
            Assert.All(duties(), static duty => Assert.Equal(MATERIAL_ERROR.ME_NONE, duty));
        }

        IEnumerable<MATERIAL_ERROR> duties() => guards.Select(guard => Duties.of(other.player, other.player.all<RawMonster>().find(guard.MonsterId)!));
    }

    [Fact]
    public void a_leader_is_not_missed_while_nobody_could_come()
    {
        join(mossAndSons);
        game.send(C_LEADER_REPLACE.DefaultInstance);
        var brother = game.join("Brother");
        brother.send(C_JOIN.CreateBuilder().SetGuildId(mossAndSons).Build());
        game.world.leave(game.player);
        game.world.rememberTime();
        Now.shift += 8L * day * 1000;
        brother.restart();
        Assert.Equal(S_LEADER_REPLACE.Types.ERROR_CODE.GUILD_LEADER_IS_ACTIVE, brother.ask<S_LEADER_REPLACE>(C_LEADER_REPLACE.DefaultInstance, last: false).Result);
        Now.shift += 7L * day * 1000;
        Assert.Equal(default, brother.ask<S_LEADER_REPLACE>(C_LEADER_REPLACE.DefaultInstance, last: false).Result);
    }

    [Fact]
    public void errands_and_bosses_go_on_for_a_week()
    {
        int week = Now.week + 1;
        moveIn(week);

        var errand = DBC.guildQuests.Values.First(static errand => errand.condition.type == GUILDQUEST_CONDITION_TYPE.GQCT_ENTER_ARENA_N_TIMES);
        Reward collect() => game.ask<S_GET_QUEST_REWARD>(C_GET_QUEST_REWARD.CreateBuilder().SetQuestId(errand.id).Build(), last: false).Result;
        Assert.Equal(Reward.NOT_COMPLETED, collect());
        game.give(player => Errands.count(player, errand.condition.type, times: errand.condition.count * errand.maxCollectCount));
        Assert.Equal([.. Enumerable.Repeat(Reward.OK, errand.maxCollectCount), Reward.ALREADY_COLLECTED], Enumerable.Range(0, errand.maxCollectCount + 1).Select(_ => collect()));
        int gold = game.user.Gold;
        var opened = game.send(C_GET_PROGRESS_REWARD.CreateBuilder().SetId(1).Build());
        Assert.Equal(default, opened.OfType<S_GET_PROGRESS_REWARD>().Single().Result);
        Assert.True(game.user.Gold > gold);
        var filled = DBC.guildChests[DBC.guildQuestProgresses[0].chestId].items.Where(static item => item.type != GUILD_CHEST_ITEM_TYPE.GCIT_NONE);
        Assert.Equal(filled.Count(), Assert.IsType<pb_loot.S_PACK>(opened[^1]).Loot.Chest.ItemCount);

        int boss = DBC.guildbosses.Keys.First(), damage = attack(boss, restart: false) + attack(boss, restart: true) + attack(boss, restart: false);
        Assert.Equal(Fighting.NOT_ENOUGH_COIN, game.ask<S_START>(start(boss)).Result);
        var own = game.ask<S_QUERY_SUMMARY>(C_QUERY_SUMMARY.CreateBuilder().SetBossId(boss).Build()).SummaryList.Single(summary => summary.UserId == game.player.id);
        Assert.Equal((damage, 3), (own.TotalDamage, own.BattleCount));
        var profile = game.ask<pb_user.S_QUERY_PROFILE>(pb_user.C_QUERY_PROFILE.CreateBuilder().SetUserId(game.player.id).Build()).Profile;
        Assert.Equal((boss, damage), profile.GuildbossProgressList.Select(static hunt => (hunt.BossTemplate, hunt.Damage)).Single());

        goTo(week, 7 * day - hour);
        var tally = game.tick().OfType<S_GUILDBOSS_TALLY>().Single().Result.BossList;
        Assert.Equal((3, damage), (tally.Count, tally[0].MyDamage));
        game.see(WINDOW_ID.TALLYGUILDBOSS);
        game.restart();
        Assert.Empty(game.tick().OfType<S_GUILDBOSS_TALLY>());
        goTo(week + 1, hour);
        Assert.Empty(game.tick().OfType<S_GUILDBOSS_TALLY>());
        var (fresh, errands) = (game.initial.OfType<S_INIT>().Single(), game.initial.OfType<pb_guildquest.S_INIT>().Single());
        Assert.Equal((GLOBAL_PHASE.GP_WAR, 3, 0), (fresh.Phase, fresh.RemainCoin, fresh.MyDamageCount));
        Assert.Equal(damage, fresh.LastContribution.ContributionList.Single(member => member.UserId == game.player.id).Damage);
        Assert.All(errands.QuestList, static errand => Assert.Equal(0, errand.CollectTimes));
        Assert.Equal(0, errands.CollectedProgressRewardCount);
    }

    /// <summary>The others go on all the time.</summary>
    [Theory, InlineData(7), InlineData(57)]
    public void whoever_is_away_for_weeks_finds_his_share_of_what_he_has_done(int weeks)
    {
        int week = Now.week + 1;
        moveIn(week);
        var neighbour = game.join("Neighbour");
        neighbour.send(C_JOIN.CreateBuilder().SetGuildId(lateRisers).Build());
        var errands = DBC.guildQuests.Values.Where(static errand => errand.condition.type is GUILDQUEST_CONDITION_TYPE.GQCT_ENTER_ARENA_N_TIMES
            or GUILDQUEST_CONDITION_TYPE.GQCT_DATA_MEMBER_SUMMON_N_TIMES).ToList();
        game.tick();
        game.give(player =>
        {
            errands.ForEach(errand => Errands.count(player, errand.condition.type, times: errand.condition.count));
            // The present of a day may be scrolls too.
            player.set(player.get<Punchin>().ToBuilder().SetResetUtc(long.MaxValue).Build());
        });
        Assert.InRange(attack(DBC.guildbosses.Keys.First(), restart: false), DBC.guildbossConstants.rewardDamage, int.MaxValue);
        int scrolls() => game.player.scrolls(DBC.guildbossConstants.tallyKillScrollId) + game.player.scrolls(DBC.guildbossConstants.tallyNokillScrollId);
        int before = scrolls(), points = game.user.Guildpoint, theirs = neighbour.user.Guildpoint;
        game.world.leave(game.player);
        for (int passed = 1; passed <= weeks; passed++)
        {
            goTo(week + passed, day + hour);
            neighbour.tick();
        }
        game.logInAgain();
        var told = game.initial.ToList();
        var items = told.OfType<pb_mail.S_INIT>().Single().MailDataList.SelectMany(static letter => letter.ItemList).ToList();
        Assert.All(errands, errand => Assert.Contains(items, item => item.Count >= Errands.reward(errand, week, 1)!.count
            && GoodsWord.of(item.Type) == GoodsWord.of(Errands.reward(errand, week, 1)!.type)));
        Assert.Single(told.OfType<S_GUILDBOSS_TALLY>());
        Assert.Equal(before + DBC.guildbossConstants.tallyScrollCount + told.OfType<S_GUILDWAR_TALLY>().Single().Result.ScrollCount, scrolls());
        // Of each war he has the same as those who were there.
        Assert.InRange(neighbour.user.Guildpoint - theirs, 1, int.MaxValue);
        Assert.Equal(neighbour.user.Guildpoint - theirs, game.user.Guildpoint - points);
    }

    /// <summary>An earlier version has written it, when bosses could take less.</summary>
    [Fact]
    public void a_boss_that_was_felled_before_it_grew_stays_felled()
    {
        int week = Now.week + 1, boss = DBC.guildbosses.Keys.First();
        moveIn(week);
        new Guilds(game.world.store).find(lateRisers)!.all<pb_kept.Hunt>().put(week, pb_kept.Hunt.CreateBuilder().AddSummary(BattleSummary.CreateBuilder()
            .SetUserId(game.player.id).SetBossId(boss).SetTotalDamage(150_000)).Build());
        game.restart();
        goTo(week, 7 * day - hour);
        int scrolls = game.player.scrolls(DBC.guildbossConstants.tallyKillScrollId);
        var tally = game.tick().OfType<S_GUILDBOSS_TALLY>().Single().Result;
        Assert.True(tally.BossList[0].GuildDamage >= DBC.monsters[boss].baseAttr.hp);
        Assert.Equal(scrolls + DBC.guildbossConstants.tallyScrollCount, game.player.scrolls(DBC.guildbossConstants.tallyKillScrollId));
    }

    /// <summary>Residents move in with all that they have done elsewhere. It is not the work of their new guild.</summary>
    [Fact]
    public void a_new_guild_has_no_past()
    {
        goTo(Now.week + 1, 5 * day);
        game.give(static player => player.user = player.user.ToBuilder().SetLevel(DBC.guildConstants.createUserLevel).SetGold(DBC.guildConstants.createCostGold).Build());
        Assert.Equal(default, game.ask<S_MAKE_GUILD>(C_MAKE_GUILD.CreateBuilder().SetName("Newcomers").SetIntroduction("All welcome").SetIsAutoJoin(true).Build(), last: false).Result);
        for (int visit = 0; visit < 6; visit++)
        {
            Now.shift += 130_000;
            game.tick();
        }
        var told = game.initial.ToList();
        Assert.InRange(told.OfType<pb_guild.S_INIT>().Single().GuildInfo.MemberCount, 4, 10);
        var (hunts, errands) = (told.OfType<S_INIT>().Single(), told.OfType<pb_guildquest.S_INIT>().Single());
        Assert.Equal((false, 0L, 0), (hunts.HasLastContribution, hunts.GuildDamageList.Sum(static boss => (long)boss.Damage), errands.Data.Point));
    }

    [Fact]
    public void whoever_closes_his_guild_takes_home_what_its_errands_have_brought_him()
    {
        _ = tables;
        game.give(static player => player.user = player.user.ToBuilder().SetLevel(DBC.guildConstants.createUserLevel).SetGold(DBC.guildConstants.createCostGold).Build());
        Assert.Equal(default, game.ask<S_MAKE_GUILD>(C_MAKE_GUILD.CreateBuilder().SetName("Shortlived").SetIntroduction("Not for long").Build(), last: false).Result);
        game.tick();
        var errand = DBC.guildQuests.Values.First(static errand => errand.condition.type == GUILDQUEST_CONDITION_TYPE.GQCT_ENTER_ARENA_N_TIMES);
        game.give(player => Errands.count(player, errand.condition.type, times: errand.condition.count));
        int letters() => game.player.all<pb_mail.MailData>().Count(letter => letter.Value.ItemList.Any(item => item.Count == Errands.reward(errand, Now.week, 1)!.count));
        int before = letters();
        Assert.Equal(default, game.ask<S_DISBAND>(C_DISBAND.DefaultInstance, last: false).Result);
        Assert.Equal(before + 1, letters());
        Now.shift += 7L * day * 1000;
        game.tick();
        Assert.Equal(before + 1, letters());
    }

    [Fact]
    public void a_hunt_of_a_resident_can_be_seen_again()
    {
        goTo(Now.week + 1, 4 * day);
        join(lateRisers);
        var hunts = DBC.guildbosses.Keys.SelectMany(boss => game.ask<S_QUERY_SUMMARY>(C_QUERY_SUMMARY.CreateBuilder().SetBossId(boss).Build()).SummaryList).ToList();
        Assert.NotEmpty(hunts);
        foreach (var hunt in hunts)
        {
            var shown = game.send(pb_replay.C_PLAY.CreateBuilder().SetReplayId(hunt.ReplayId).Build()).OfType<S_ENTER_REPLAY>().Single();
            Assert.Equal((hunt.UserId, hunt.BossId, hunt.TotalDamage),
                (shown.UserId, shown.BossId, game.send(C_CONTINUE.DefaultInstance).OfType<S_REPLAY_RESULT>().Single().Damage));
        }
    }

    [Fact]
    public void only_a_leader_finds_the_sign_of_the_guild_in_its_shop()
    {
        var sign = DBC.guildGoods.Values.Single(static goods => goods.type == GUILDSHOP_GOODS.GSG_GUILD_RENAMER);
        game.give(player => player.gainGuildPoints(2 * sign.price));
        pb_shop.S_GUILDSHOP_BUY.Types.ERROR_CODE buy() => game.ask<pb_shop.S_GUILDSHOP_BUY>(pb_shop.C_GUILDSHOP_BUY.CreateBuilder().SetId(sign.id).Build()).Result;
        join(mossAndSons);
        Assert.Equal(pb_shop.S_GUILDSHOP_BUY.Types.ERROR_CODE.INVALID_ID, buy());
        game.send(C_LEADER_REPLACE.DefaultInstance);
        Assert.Equal(default, buy());
    }

    [Fact]
    public void whoever_lends_a_monster_asks_once_to_be_a_friend()
    {
        join(lateRisers);
        game.logInAgain();
        var lent = game.initial.OfType<S_INIT_GUILD_AID>().Single().AidList[0];
        var own = game.stored.all<RawMonster>().First().Key;
        game.send(pb_scenario.C_SINGLE_START.CreateBuilder().SetBattleId(101).AddMonster(FormationMonster.CreateBuilder().SetPosition(1).SetMonsterId(own))
            .AddMonster(FormationMonster.CreateBuilder().SetPosition(2).SetAidId(lent.AidId)).Build());
        Assert.Empty(game.tick().OfType<pb_social.S_FRIEND_REQUEST_ADD>());
        game.send(C_GIVE_UP.DefaultInstance);
        game.send(C_CONTINUE.DefaultInstance);
        var asks = game.tick().OfType<pb_social.S_FRIEND_REQUEST_ADD>().Single().Request;
        Assert.Equal(lent.UserId, asks.Id);
        Assert.True(asks.LoginTime >= asks.RequestTime, "He was not even here when he asked.");
        game.send(pb_social.C_FRIEND_REQUEST_ANSWER.CreateBuilder().SetUserId(lent.UserId).SetAccept(false).Build());
        game.restart();
        game.tick();
        Assert.Empty(game.initial.OfType<pb_social.S_INIT>().Single().FriendRequestList);
    }

    /// <summary>With a team for the bosses, late in a week.</summary>
    void moveIn(int week)
    {
        goTo(week, 5 * day);
        game.give(static player =>
        {
            foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon).Take(5)) player.obtain(MonsterRecords.body(row.id), 6, 60);
        });
        join(lateRisers);
    }

    C_START start(int boss) => C_START.CreateBuilder().SetBossId(boss)
        .AddRangeMonster(game.player.all<RawMonster>().TakeLast(5)
            .Select(static (monster, i) => FormationMonster.CreateBuilder().SetPosition(i + 1).SetMonsterId(monster.Key).Build())).Build();

    /// <summary>Fights to the end. The result is what the client's own meter has counted.</summary>
    int attack(int boss, bool restart)
    {
        var told = game.send(start(boss));
        for (int turn = 0; !told.OfType<S_INTERRUPT>().Any(); turn++)
        {
            if (turn == 4 && restart)
            {
                game.restart();
                told = game.send(C_RECOVER.DefaultInstance);
            }
            told.AddRange(game.send(C_AUTO.DefaultInstance));
        }
        int damage = game.send(C_CONTINUE.DefaultInstance).OfType<S_BATTLE_RESULT>().Single().Damage;
        using var client = new ClientBattle();
        client.play(told.Where(static message => message is S_STAGE_BEGIN or S_STAGE_END or S_ACTION), game.player.id);
        Assert.Equal(damage, Runtime.recount!.current.total.damage + told.OfType<S_ENTER_BATTLE>().Single().UnitDamageList.Sum(static unit => unit.Value));
        return damage;
    }
}
