using commdef;
using pb_common;
using pb_reward;
using protocol;
using server.game;
using server.modules;
using server.modules.duels;
using server.modules.events;
using server.modules.gear;
using server.modules.guild;
using server.modules.monsters;
using server.modules.payment;
using server.modules.quests;
using tests.server;

namespace tests.together;

/// <summary>Players who come back.</summary>
public sealed class ReturnTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>Weeks and seasons end while he is away, and all that he has begun is paid by his login. A second one has nothing to add.</summary>
    [Fact]
    public void a_login_tells_what_it_brings()
    {
        _ = tables;
        using var town = new Neighbours();
        using var game = new TestGame();
        var day = new DateTime(2100, 1, 6, 18, 5, 0);
        town.setClock(day);
        game.give(furnish);
        game.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(DBC.residentGuilds.Values.First(static guild => guild.isAutoJoin).id).Build());
        game.send(pb_arena.C_SET_DEFENSE.CreateBuilder().AddRangeFormation(team(0, 4)).Build());
        game.send(pb_aiarena.C_SET_DEFENSE.CreateBuilder().AddRangeFormation(team(0, 4)).Build());
        game.send(pb_guildwar.C_SET_DEFENSE.CreateBuilder().AddRangeRound1(team(0, 3)).AddRangeRound2(team(3, 3)).Build());
        game.send(pb_siege.C_MAKE_FORMATION.CreateBuilder().AddRangeMonster(team(6, 3)).Build());
        bool hasFinds = false;
        foreach (int days in (int[])[1, 7, 50, 400])
        {
            game.give(begin);
            game.give(days == 7 ? orderMonster : orderRune);
            game.send(pb_guildboss.C_START.CreateBuilder().SetBossId(DBC.guildbosses.Keys.First()).AddRangeMonster(team(0, 5)).Build());
            game.player.fight?.playOut();
            game.send(pb_battle.C_CONTINUE.DefaultInstance);
            game.tick();
            int last = game.player.newId();
            town.setClock(day = day.AddDays(days));
            Dictionary<string, string> first = login(), second = login();
            // When he came, of course.
            Assert.Equal("", string.Join('\n', Knowledge.compare(first, second).Where(static line => !line.Contains(".loginTime", StringComparison.Ordinal))));
            Assert.Contains(game.player.all<pb_mail.MailData>(), letter => letter.Key > last);
        }
        // Chests and runes are there already, and still come with a window of their own.
        Assert.True(hasFinds);

        IEnumerable<FormationMonster> team(int first, int count) => game.player.all<pb_monster.RawMonster>().Where(static one => one.Value.Level == 60).Skip(first).Take(count)
            .Select(static (one, i) => FormationMonster.CreateBuilder().SetMonsterId(one.Key).SetPosition(i + 1).Build());

        Dictionary<string, string> login()
        {
            game.logInAgain();
            List<Message> told = [.. game.initial, pb_login.S_LOGON.DefaultInstance];
            game.world.follow(game.player);
            told.AddRange(game.heard());
            hasFinds |= told.Exists(static message => message is pb_loot.S_PACK);
            return town.hear(told);
        }
    }

    static void furnish(Player player)
    {
        player.user = player.user.ToBuilder().SetLevel(40).Build();
        foreach (var row in DBC.monsters.Values.Where(static row => row.canSummon && row.defaultStar > 2).Take(12)) player.obtain(MonsterRecords.body(row.id), 6, 60);
    }

    /// <summary>All kinds of things of which something will come.</summary>
    static void begin(Player player)
    {
        foreach (var errand in DBC.guildQuests.Values) Errands.count(player, errand.condition.type, errand.condition.param1, errand.condition.count * 2);
        foreach (var quest in DBC.weeklyQuests.Values) WeeklyModule.count(player, quest.conditionType, quest.conditionParam, quest.conditionCount);
        foreach (var quest in DBC.loopeventQuests.Values) FairQuests.count(player, quest.conditionType, quest.conditionParam, quest.conditionCount);
        foreach (var festival in Calendar.festivals(Now.day))
            Festivals.change(player, festival.row.id, static info => info.SetPointGainToday(50).SetPointGainAccumulate(info.PointGainAccumulate + 50));
        FlashEvents.gain(player, Calendar.flash(Now.week).id, 60);
        player.set(player.get<pb_rta.S_INIT>().ToBuilder().SetHistoryCurrent(pb_rta.History.CreateBuilder().SetScore(2000).SetBattleWin(1)).Build());
        MonthCards.begin(player, DBC.subscribes.Keys.First());
    }

    /// <summary>At the fair, where he leaves them.</summary>
    static void orderMonster(Player player) => player.set(pb_loopevent.MonsterCustom.CreateBuilder().AddMonster(pb_loopevent.SummonedMonster.CreateBuilder()
        .SetSummonId(1).SetMonster(MonsterRecords.body(DBC.monsters.Values.First(static row => row.canSummon).id))).Build());
    static void orderRune(Player player) =>
        player.set(pb_loopevent.RunePowerup.CreateBuilder().SetRune(RuneRules.create(new(1), 1, 5, RUNE_QUALITY.RQ_LEGEND)).Build());

    /// <summary>He closes the game before he comes back to the hall, and sees all of it the next time; and then no more.</summary>
    [Fact]
    public void what_is_shown_once_waits_until_it_was_shown()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        fennel.run(static () => View.open(WINDOW_ID.MONSTER));
        town.give(fennel, static player =>
        {
            // Of two in a group the better one is shown, and the other one never again.
            foreach (var trophy in DBC.trophies.Values.GroupBy(static row => row.groupId).Last(static rows => rows.Count() > 1).Take(2))
                TrophyModule.give(player, Trophy.CreateBuilder().SetId(trophy.id).Build());
            TallyModule.announce(player, S_ARENA_TALLY.CreateBuilder().SetResult(ArenaTally.CreateBuilder().SetTier(TIER.TIER_GOLD1)).Build());
            TallyModule.announce(player, S_GUILDWAR_TALLY.CreateBuilder().SetResult(GuildwarTally.CreateBuilder().SetTier(TIER.TIER_GOLD1)).Build());
            TallyModule.announce(player, S_SIEGE_TALLY.CreateBuilder().SetResult(SiegeTally.CreateBuilder().SetTier(TIER.TIER_GOLD1).SetRank(1)).Build());
            TallyModule.announce(player, S_GUILDBOSS_TALLY.CreateBuilder().SetResult(GuildbossTally.CreateBuilder().AddBoss(GuildbossData.DefaultInstance)).Build());
            TallyModule.announce(player, S_RTA_TALLY.CreateBuilder().SetResult(RtaTally.CreateBuilder().SetTier(TIER.TIER_GOLD1)).Build());
        });
        const string all = "present trophy letter arena war siege boss duels";
        town.runUntil(() => fennel.ask(waiting) == all, () => fennel.ask(waiting));
        town.leave(fennel);
        town.give(fennel, static player =>
        {
            for (int i = 0; i < 2; i++) player.learn(DBC.userLevels[player.user.Level].exp2Next);
            LootModule.pack(player, Loot.CreateBuilder().SetGold(500).Build());
            player.set(pb_rta.S_LADDER_RESULT.CreateBuilder().SetWinnerUser(player.id).Build());
        });
        fennel = town.join("Fennel");
        Assert.Equal($"{all} level pack duel", fennel.ask(waiting));
        Assert.Equal(2, fennel.ask(static () => Runtime.user.level - Runtime.user.seenLevel));

        // Each comes by itself when the hall is empty, behind the talks. Letters wait for who opens them.
        fennel.run(static () =>
        {
            GuideManager.disable = true;
            foreach (int talk in DBC.dialogs.Keys) Runtime.newbie.completeDialogs.Add(talk);
            View.open(WINDOW_ID.MAIL);
        });
        town.runUntil(() => fennel.ask(static () =>
        {
            if (DBC.windows.Keys.Any(View.isAnimateOpen)) View.closeAll();
            return waiting();
        }) == "", () => fennel.ask(waiting));
        town.agree("mail");
        town.leave(fennel);
        fennel = town.join("Fennel");
        Assert.Equal("", fennel.ask(waiting));
    }

    static string waiting()
    {
        var reward = Runtime.reward;
        (string name, bool waits)[] all =
        [
            ("present", reward.punchin!.firstLogin), ("trophy", Runtime.quest.tryGetNewTrophy() != null), ("letter", Runtime.mail.letters.Values.Any(static letter => letter.isNew)), ("arena", reward.arena != null),
            ("war", reward.gwar != null), ("siege", reward.siege != null), ("boss", reward.guildboss != null), ("duels", reward.rta != null),
            ("level", Runtime.user.levelUped), ("pack", Runtime.loot.packs.Count > 0), ("duel", Runtime.rta.news != null),
        ];
        return string.Join(' ', all.Where(static one => one.waits).Select(static one => one.name));
    }
}
