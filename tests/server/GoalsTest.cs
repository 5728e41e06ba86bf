using client.data;
using commdef;
using pb_common;
using pb_mail;
using pb_quest;
using pb_reward;
using pb_user;
using server.game;
using server.modules.events;
using server.modules.gear;
using server.modules.guild;
using server.modules.monsters;
using server.modules.quests;

namespace tests.server;

/// <summary>What players get for coming, doing and reaching things.</summary>
public sealed class GoalsTest(GameTables tables) : IClassFixture<GameTables>, IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void each_day_brings_one_gift_and_one_page_of_the_guest_book()
    {
        _ = tables;
        int gold = game.user.Gold;
        var initial = game.initial.ToList();
        var first = initial.OfType<pb_reward.S_INIT>().Single();
        Assert.Equal((1, true, 1), (first.Punchin.Day, first.Punchin.PunchinNow, first.CheckinList[0].Day));
        Assert.Equal(gold + DBC.punchins[1].rewardCount, initial.OfType<pb_user.S_INIT>().Single().Gold);
        game.see(WINDOW_ID.PUNCHIN);
        Assert.False(game.initial.OfType<pb_reward.S_INIT>().Single().Punchin.PunchinNow);

        game.give(static player => player.set(player.get<Punchin>().ToBuilder().SetResetUtc(Now.seconds - 1).Build()));
        var next = game.tick();
        Assert.Equal((2, 2), (next.OfType<S_PUNCHIN>().Single().Punchin.Day, next.OfType<S_CHECKIN>().Single().CheckinList[0].Day));

        static C_CHECKIN_COLLECT page(int day) => C_CHECKIN_COLLECT.CreateBuilder().SetId(1).SetDay(day).Build();
        Assert.Equal(default, game.ask<S_CHECKIN_COLLECT>(page(2)).Result);
        Assert.Equal(S_CHECKIN_COLLECT.Types.ERROR_CODE.ALREADY_COLLECTED, game.ask<S_CHECKIN_COLLECT>(page(2)).Result);
        Assert.Equal(S_CHECKIN_COLLECT.Types.ERROR_CODE.INVALID_DAY, game.ask<S_CHECKIN_COLLECT>(page(3)).Result);

        game.give(static player => player.all<Checkin>().put(1, player.all<Checkin>().find(1)!.ToBuilder().SetEndUtc(Now.seconds).Build()));
        Assert.Empty(game.initial.OfType<pb_reward.S_INIT>().Single().CheckinList);

        // The page that he has not taken comes by mail on the next day, and so does the gift for what he has paid.
        var thanks = DBC.paymentPointRewards[Now.weekday];
        game.give(player => player.set(player.get<pb_payment.S_INIT>().ToBuilder().SetPointReward(pb_payment.PointReward.CreateBuilder().SetDay(thanks.day).SetTodayPoint(thanks.needPoint)).Build()));
        Now.shift += timeutil.DAY_SECOND * 1000L;
        var letters = game.tick().OfType<S_ADD>().SelectMany(static letters => letters.MailDataList).Select(static letter => letter.ItemList.Single().Count).Order();
        Assert.Equal([thanks.items[0].count, DBC.checkins[1].rewards![0].rewardCount], letters);
        Assert.Empty(game.tick().OfType<S_ADD>());
    }

    [Fact]
    public void a_letter_is_new_and_opened_once()
    {
        game.tick();
        game.restart();
        Assert.Single(game.initial.OfType<pb_mail.S_INIT>().Single().NewMailList);
        game.see(WINDOW_ID.MAIL);
        game.restart();
        var letters = game.initial.OfType<pb_mail.S_INIT>().Single();
        Assert.Empty(letters.NewMailList);
        var letter = letters.MailDataList.Single();
        int gold = game.user.Gold;
        var open = C_RECEIVE.CreateBuilder().SetMailId(letter.MailId).Build();
        Assert.True(game.send(open).OfType<S_REMOVE>().Single().IsReceive);
        Assert.Equal(gold + letter.ItemList[0].Count, game.stored.user.Gold);
        Assert.Equal(S_RECEIVE.Types.ERROR_CODE.MAIL_NOT_EXISTS, game.ask<S_RECEIVE>(open).ErrorCode);
    }

    [Fact]
    public void a_talk_opens_its_part_of_the_game_once()
    {
        var talk = DBC.dialogs.Values.First(static dialog => dialog.rewardType == DIALOG_REWARD_TYPE.DRT_DIAMOND);
        var heard = pb_newbie.C_COMPLETE_DIALOG.CreateBuilder().SetDialogId(talk.id).Build();
        int diamonds = game.user.Diamond;
        foreach (var result in new[] { default, pb_newbie.S_COMPLETE_DIALOG.Types.ErrorCode.ALREADY_COMPLETE })
        {
            var answer = game.ask<pb_newbie.S_COMPLETE_DIALOG>(heard);
            Assert.Equal((result, talk.id), (answer.Result, answer.DialogId));
            Assert.Equal(diamonds + talk.rewardCount, game.stored.user.Diamond);
        }
    }

    [Fact]
    public void quests_of_the_week_count_from_its_beginning()
    {
        var week = game.initial.OfType<pb_quest.S_INIT>().Single().Weekly;
        var open = new runtime.quest.WeeklyData(week).quests.Values.Where(quest => quest.day <= week.Weekday).ToList();
        game.give(static player =>
        {
            foreach (var done in new[] { MISSION_CONDITION.MC_MONSTER_LEVELUP_N_TIMES, MISSION_CONDITION.MC_MONSTER_SUMMON_N_TIMES, MISSION_CONDITION.MC_RUNE_POWERUP_X_TYPE_N_TIMES })
                MissionModule.count(player, done, times: 10);
        });
        foreach (var quest in DBC.weeklyQuests.Keys)
        {
            var request = C_WEEKLY_GET_REWARD.CreateBuilder().SetQuestId(quest).Build();
            bool isReady = quest is 2 or 3 or 5 && open.Exists(other => other.id == quest);
            Assert.Equal(isReady, game.ask<S_WEEKLY_GET_REWARD>(request).Result == default);
            if (isReady) Assert.Equal(S_WEEKLY_GET_REWARD.Types.ERROR_CODE.ALREADY_COLLECTED, game.ask<S_WEEKLY_GET_REWARD>(request).Result);
        }
    }

    [Fact]
    public void a_challenge_pays_once_and_again_for_who_has_the_pass()
    {
        var challenge = DBC.challenges.Values.First(static row => row.condition.type == CHALLENGE_TARGET.CT_MONSTER_LEVELUP);
        S_CHALLENGE_CLAIM.Types.ERROR_CODE claim(bool forPass) =>
            game.ask<S_CHALLENGE_CLAIM>(C_CHALLENGE_CLAIM.CreateBuilder().SetId(challenge.id).SetBattlepassClaim(forPass).Build()).Result;
        Assert.Equal(S_CHALLENGE_CLAIM.Types.ERROR_CODE.CANT_CLAIM_YET, claim(false));
        game.give(player => player.obtain(MonsterRecords.body(DBC.monsters.Keys.First()), 6, challenge.condition.param1));
        Assert.Contains(game.tick().OfType<S_CHALLENGE_TO_CLAIM>(), told => told.Id == challenge.id);
        int gold = game.user.Gold;
        Assert.Equal((default, S_CHALLENGE_CLAIM.Types.ERROR_CODE.ALREADY_CLAIMED, S_CHALLENGE_CLAIM.Types.ERROR_CODE.NEED_BATTLEPASS), (claim(false), claim(false), claim(true)));
        Assert.Equal(gold + challenge.rewardFree.count, game.stored.user.Gold);
        game.give(player => player.all<S_BATTLEPASS_ADD>().put(challenge.battlepass, S_BATTLEPASS_ADD.CreateBuilder().SetBattlepass(challenge.battlepass).Build()));
        int monsters = game.player.all<pb_monster.RawMonster>().count;
        Assert.Equal(default, claim(true));
        Assert.Equal(monsters + challenge.rewardBattlepass.count, game.stored.all<pb_monster.RawMonster>().count);
    }

    [Fact]
    public void rows_of_battles_grow_for_what_only_the_client_sees()
    {
        foreach (var challenge in DBC.challenges.Values.Where(static row => row.isClientCondition))
            Assert.Equal(default, game.ask<S_CHALLENGE_CLAIM>(C_CHALLENGE_CLAIM.CreateBuilder().SetId(challenge.id).Build()).Result);
        Assert.Equal((1, 1), (game.initial.OfType<pb_raid.S_INIT>().Single().MultibattleLevel, game.initial.OfType<pb_attrgeon.S_INIT>().Single().MultibattleLevel));
    }

    /// <summary>The client counts it at once, the server has heard of none as long as their rewards wait.</summary>
    [Fact]
    public void a_mission_counts_what_only_the_client_sees()
    {
        var mission = DBC.missions.Values.First(static row => row.conditionType == MISSION_CONDITION.MC_COMMON_CHALLENGE_BATTLEPASS_X_COMPLETE_N_COUNT);
        game.give(player => player.set(MissionData.CreateBuilder().SetQuestId(mission.id).SetQuestValue(0).Build()));
        Assert.Equal(default, game.ask<S_MISSION_GET_QUEST_REWARD>(C_MISSION_GET_QUEST_REWARD.CreateBuilder().SetId(mission.id).Build()).Result);
    }

    [Fact]
    public void a_trophy_adorns_the_profile()
    {
        var choice = C_SET_PROFILE_TROPHY.CreateBuilder().AddTrophy(1).Build();
        Assert.Equal(S_SET_PROFILE_TROPHY.Types.ERROR_CODE.NO_TROPHY, game.ask<S_SET_PROFILE_TROPHY>(choice).Result);
        game.give(static player => { player.user = player.user.ToBuilder().SetLevel(DBC.trophies[1].conditionParam1).Build(); });
        Assert.Equal(1, game.tick().OfType<S_NEW_TROPHY>().Single().Trophy.Id);
        Assert.Equal(default, game.ask<S_SET_PROFILE_TROPHY>(choice).Result);
        var profile = game.ask<S_QUERY_PROFILE>(C_QUERY_PROFILE.CreateBuilder().SetUserId(game.player.id).Build()).Profile;
        Assert.Equal(1, profile.TrophyList.Single().Id);
        Assert.Empty(game.tick().OfType<S_NEW_TROPHY>());
        // Others take the place of this one.
        game.give(static player => { player.user = player.user.ToBuilder().SetLevel(DBC.userMaxLevel).Build(); });
        game.tick();
        Assert.Equal(DBC.trophies.Values.Where(static row => row.groupId == 1).MaxBy(static row => row.priority)!.id, TrophyModule.shown(game.player).Single().Id);
    }

    /// <summary>A rune may lie in the bag or still in its box: to sell it is the same. Who has it back has done nothing.</summary>
    [Fact]
    public void a_deed_counts_wherever_it_is_done()
    {
        Now.shift += (Now.nextWeek + 36000 - Now.seconds) * 1000;
        var errand = DBC.guildQuests.Values.First(static errand => errand.condition.type == GUILDQUEST_CONDITION_TYPE.GQCT_DROP_X_QUALITY_RUNE_N_COUNT);
        var rune = LootRune.CreateBuilder().SetId(1).SetData(RuneRules.create(new(3), 1, 5, (RUNE_QUALITY)errand.condition.param1)).Build();
        game.give(static player => player.set(pb_kept.ErrandWeek.CreateBuilder().SetWeek(Now.week).SetGuildId(1).Build()));
        game.tick();
        int find() => game.give(player =>
        {
            var box = Picking.CreateBuilder().SetId(player.newId()).SetFrom(LOOT_FROM.LF_BATTLE).AddLootRune(rune).Build();
            player.all<Picking>().put(box.Id, box);
            return box.Id;
        });
        int[] sums() =>
        [
            game.user.Gold, game.player.all<Essence>().Sum(static one => one.Value.Count),
            game.player.all<pb_loopevent.QuestData>().Where(static quest => DBC.loopeventQuests[quest.Key].conditionType == LOOPEVENT_QUEST_CONDITION.LAC_GOLD_GAIN)
                .Sum(static quest => quest.Value.CurrentValue),
            game.player.all<pb_flashevent.Flashevent>().SelectMany(static flash => flash.Value.QuestList)
                .Where(static quest => DBC.flasheventQuests[quest.QuestId].condition.type == FLASHEVENT_CONDITION.FEC_SELL_RUNE_GAIN_N_GOLD)
                .Sum(static quest => quest.CurrentValue),
            WeeklyModule.renew(game.player).Data.RuneLoot, game.player.all<pb_guildquest.GuildQuestData>().find(errand.id)?.CurrentValue ?? 0
        ];

        var start = sums();
        game.send(pb_loot.C_SELL.CreateBuilder().SetPickId(find()).SetItemId(1).Build());
        var sold = sums();
        Assert.All(start.Zip(sold), static pair => Assert.True(pair.Second > pair.First));
        int taken = game.ask<pb_loot.S_PICK>(pb_loot.C_PICK.CreateBuilder().SetPickId(find()).SetItemId(1).Build(), last: false).RuneId;
        var kept = sums();
        game.send(pb_rune.C_SELL.CreateBuilder().SetRuneId(taken).Build());
        Assert.Equal(start.Zip(sold, static (before, now) => now - before), sold.Zip(sums(), static (before, now) => now - before));
        game.send(pb_rune.C_BUYBACK_RUNE.CreateBuilder().SetRuneId(taken).Build());
        Assert.Equal(kept, sums());

        // Who has done more than enough before is not thrown back below a goal.
        game.give(static player =>
        {
            player.gain(gold: 1_000_000);
            Feats.runeSold(player, 1_000_000);
        });
        var rich = sums();
        game.send(pb_rune.C_SELL.CreateBuilder().SetRuneId(taken).Build());
        game.send(pb_rune.C_BUYBACK_RUNE.CreateBuilder().SetRuneId(taken).Build());
        Assert.Equal(rich, sums());
    }

    /// <summary>The login after that tells of the letters already.</summary>
    [Fact]
    public void what_was_earned_comes_by_mail_when_nobody_can_ask_for_it_any_more()
    {
        Now.shift += (Now.nextWeek + 36000 - Now.seconds) * 1000;
        game.tick();
        game.send(pb_guild.C_JOIN.CreateBuilder().SetGuildId(1100000001).Build());
        var errand = DBC.guildQuests.Values.First(static errand => errand.condition.type == GUILDQUEST_CONDITION_TYPE.GQCT_ENTER_ARENA_N_TIMES);
        var shared = DBC.guildQuests.Values.First(static errand => errand.condition.type == GUILDQUEST_CONDITION_TYPE.GQCT_DATA_MEMBER_SUMMON_N_TIMES);
        var fair = Calendar.fair(Now.day).row.quests.Select(static id => DBC.loopeventQuests[id]).First(static quest => quest.conditionType == LOOPEVENT_QUEST_CONDITION.LAC_GOLD_GAIN);
        int week = Now.week;
        game.give(player =>
        {
            MissionModule.count(player, MISSION_CONDITION.MC_MONSTER_LEVELUP_N_TIMES, times: 10);
            Errands.count(player, errand.condition.type, times: errand.condition.count);
            Errands.count(player, shared.condition.type, times: shared.condition.count);
            FairQuests.count(player, fair.conditionType, times: fair.conditionCount);
        });
        // Whoever goes has done it all the same.
        game.tick();
        Assert.Equal(default, game.ask<pb_guild.S_QUIT>(pb_guild.C_QUIT.DefaultInstance, last: false).Result);
        Now.shift += 8 * 86_400_000L;
        game.restart();
        var letters = game.initial.OfType<pb_mail.S_INIT>().Single().MailDataList;
        // More would lie behind the next one.
        Assert.All(letters, static letter => Assert.InRange(letter.ItemCount, 1, 3));
        var items = letters.SelectMany(static letter => letter.ItemList).ToList();
        object[] earned = [DBC.weeklyQuests[2].reward, fair.reward, Errands.reward(errand, week, 1)!, Errands.reward(shared, week, 1)!];
        Assert.All(earned.Select(runtime.common.Reward.of), reward =>
            Assert.Contains(items, item => item.Count >= reward!.Value.count && GoodsWord.of(item.Type) == GoodsWord.of(reward.Value.kind)));
        Assert.Equal(items.Count, game.initial.OfType<pb_mail.S_INIT>().Single().MailDataList.Sum(static letter => letter.ItemCount));
    }
}
