using commdef;
using op;
using pb_quest;
using server.game;
using server.modules.gear;
using server.modules.monsters;
using server.modules.quests;
using RawMonster = pb_monster.RawMonster;

namespace tests.together;

public sealed class RewardsTest(GameTables tables) : IClassFixture<GameTables>
{
    /// <summary>Somebody has reached everything, and takes all that his client offers.</summary>
    [Fact]
    public void every_reward_that_is_offered_is_given()
    {
        _ = tables;
        using var town = new Neighbours();
        // A Sunday: the whole week is open.
        town.setClock(new DateTime(2100, 1, 31, 12, 0, 0));
        var fennel = town.join("Fennel");
        town.give(fennel, reachAll);
        fennel.run(static () => sys.dispatch(GuildEvent.JOIN, DBC.residentGuilds.Values.First(static guild => guild.isAutoJoin).id + 0L));
        town.runUntil(() => fennel.ask(static () => Runtime.guild.inGuild));
        town.leave(fennel);
        fennel = town.join("Fennel");
        fennel.run(static () => View.open(WINDOW_ID.STRATEGY, DUNGEON_TYPE.DUNG_GIANT));
        town.runUntil(() => fennel.ask(static () => View.isAnimateOpen(WINDOW_ID.STRATEGY)));
        fennel.run(static () => View.closeAll());
        for (int left; (left = takeAll(town, fennel)) != 0;)
        {
            var mission = DBC.missions[left];
            town.give(fennel, player => MissionModule.count(player, mission.conditionType, mission.conditionParam1, mission.goal));
            town.runUntil(() => fennel.ask(static () => Runtime.quest.mission.curQuest!.completed), () => $"Nobody counts mission {left}.");
        }
        town.agree();
        Assert.Equal("", fennel.ask(static () => string.Join(", ",
        [
            .. Runtime.quest.mission.quests.Values.Where(static mission => !mission.claimed).Select(static mission => $"mission {mission.id}"),
            .. Runtime.quest.weekly!.quests.Values.Where(static quest => !quest.getted).Select(static quest => $"quest {quest.id}"),
            .. Runtime.quest.challenges.Values.Where(static challenge => !challenge.freeReward.claimed || !challenge.payReward.claimed)
                .Select(static challenge => $"challenge {challenge.id}"),
        ])));
    }

    /// <summary>The windows behind a battle hear of it, and show it when the player is back.</summary>
    [Fact]
    public void what_a_season_has_brought_does_not_lie_over_a_battle()
    {
        _ = tables;
        using var town = new Neighbours();
        var fennel = town.join("Fennel");
        fennel.run(static () => sys.dispatch(GuildEvent.JOIN, DBC.residentGuilds.Values.First(static guild => guild.isAutoJoin).id + 0L));
        town.runUntil(() => fennel.ask(static () => Runtime.guild.inGuild && Runtime.siege != null && Runtime.gwar != null && Runtime.gboss != null));
        foreach (var (window, tally, news) in ((WINDOW_ID, WINDOW_ID, string)[])
        [
            (WINDOW_ID.ARENA, WINDOW_ID.TALLYARENA, ArenaNotification.TALLY_RESULT), (WINDOW_ID.RTAUI, WINDOW_ID.TALLYRTA, RTANotification.TALLY_RESULT),
            (WINDOW_ID.GUILDWAR, WINDOW_ID.TALLYGWAR, GwarNotification.TALLY_RESULT), (WINDOW_ID.SIEGE, WINDOW_ID.TALLYSIEGE, SiegeNotification.TALLY_RESULT),
            (WINDOW_ID.GUILDBOSS, WINDOW_ID.TALLYGUILDBOSS, GbossNotification.TALLY_RESULT),
        ])
        {
            fennel.run(static (int window) =>
            {
                View.closeAll();
                View.open((WINDOW_ID)window);
            }, (int)window);
            town.runUntil(() => fennel.ask(static (int window) => View.isAnimateOpen((WINDOW_ID)window), (int)window), () => $"{window} stays closed");
            fennel.run(static (string news) =>
            {
                View.saveStack();
                var reward = Runtime.reward;
                (reward.arena, reward.rta, reward.gwar) = (new(pb_reward.ArenaTally.DefaultInstance), new(pb_reward.RtaTally.DefaultInstance), new(pb_reward.GuildwarTally.DefaultInstance));
                (reward.siege, reward.guildboss) = (new(pb_reward.SiegeTally.DefaultInstance), new(pb_reward.GuildbossTally.DefaultInstance));
                sys.dispatch(news);
            }, news);
            fennel.goOn();
            Assert.False(fennel.ask(static (int tally) => View.isOpen((WINDOW_ID)tally), (int)tally), $"{tally} lies over the battle");
            fennel.run(static () => View.releaseStack());
            town.runUntil(() => fennel.ask(static (int tally) => View.isOpen((WINDOW_ID)tally), (int)tally), () => $"{tally} does not come");
        }
    }

    /// <returns>The mission that waits for something to be done.</returns>
    static int takeAll(Neighbours town, Neighbour player)
    {
        string? asked = null;
        town.runUntil(() => (asked = player.ask(static () => View.isWaitingOpcode ? "an answer" : take())) == null, () => $"It was not given: {asked}.");
        return player.ask(static () => Runtime.quest.mission.curQuest is { claimed: false } mission ? mission.id : 0);
    }

    /// <summary>Asks for the first reward that is offered.</summary>
    static string? take()
    {
        var (mission, weekly) = (Runtime.quest.mission, Runtime.quest.weekly!);
        if (mission.curQuest is { completed: true, claimed: false } current)
        {
            sys.dispatch(QuestEvent.GET_MISSION_REWARD, current.id);
            return $"mission {current.id}";
        }
        if (DBC.missionGroupRewardByGroup[1].Find(reward => !mission.isGroupClaimed(reward.id) && mission.getProgress(1) >= reward.requireCount) is { } step)
        {
            sys.dispatch(QuestEvent.GET_MISSION_GROUP, step.id);
            return $"step {step.id}";
        }
        if (weekly.quests.Values.FirstOrDefault(static quest => quest is { canGet: true, getted: false }) is { } quest)
        {
            Network.send(OPCODE.QUEST_C_WEEKLY_GET_REWARD, C_WEEKLY_GET_REWARD.CreateBuilder().SetQuestId(quest.id).Build());
            return $"quest {quest.id}";
        }
        if (!weekly.pointRewardGot && weekly.point >= DBC.weeklyPoints[weekly.pointRewardId].needPoint)
        {
            Network.send(OPCODE.QUEST_C_WEEKLY_GET_POINT_REWARD, C_WEEKLY_GET_POINT_REWARD.DefaultInstance);
            return "the week";
        }
        if (Runtime.quest.challenges.Values.FirstOrDefault(static challenge => challenge.isComplete
            && !(challenge.freeReward.claimed && challenge.payReward.claimed)) is not { } challenge) return null;
        sys.dispatch(QuestEvent.GET_CHALLENGE_REWARD, challenge.id, challenge.freeReward.claimed);
        return $"challenge {challenge.id}";
    }

    static void reachAll(Player player)
    {
        var random = new Random(1);
        player.set(pb_scenario.S_INIT.CreateBuilder().AddRangeProgress(DBC.scenarios.Values.Select(static chapter =>
            pb_scenario.Progress.CreateBuilder().SetScenarioId(chapter.id).SetDifficulty(DIFFICULTY.DIFF_HELL).SetFloor(chapter.battles.Length).Build())).Build());
        foreach (var venue in (BATTLE_TYPE[])[BATTLE_TYPE.BTL_DUNGEON, BATTLE_TYPE.BTL_ATTRGEON])
            player.all<pb_religeon.S_INIT>().put((int)venue,
                pb_religeon.S_INIT.CreateBuilder().AddRangeProgress(Enumerable.Range(1, 5)
                    .Select(static place => pb_religeon.Progress.CreateBuilder().SetId(place).SetFloor(10).Build()))
                    .AddEnemyFocus(pb_religeon.EnemyFocus.CreateBuilder().SetId((int)DUNGEON_TYPE.DUNG_GIANT).AddBossFocus(FOCUS_TARGET_TYPE.FTT_WARD_LEFT)).Build());
        player.set(player.get<pb_tower.S_INIT>().ToBuilder().SetNormalProgress(100).SetNormalProgressHistory(100).Build());
        player.set(player.get<pb_shop.S_INIT>().ToBuilder()
            .AddRangeArenatech(DBC.gloryTeches.Keys.Select(static id => pb_common.Tech.CreateBuilder().SetId(id).SetLevel(10).Build()))
            .AddRangeArenashopBuyRecord(DBC.gloryGoods.Keys.Select(static id => pb_shop.BuyRecord.CreateBuilder().SetId(id).SetBuyCount(1).Build())).Build());
        int orders = DBC.challenges.Values.Single(static row => row.condition.type == CHALLENGE_TARGET.CT_CLIENT_SET_MONSTER_AI_SITUATION).condition.param3;
        foreach (var body in DBC.monsters.Values.Where(static monster => monster.canObtain).Take(15))
        {
            var monster = player.obtain(MonsterRecords.body(body.id), 6, 60);
            int[] worn = [.. DBC.runeSchools.Values.SelectMany(static school => school.types).Distinct().Where(static type => type != 0).Order().Take(6)
                .Select((type, slot) => player.obtain(RuneRules.create(random, type, 6, RUNE_QUALITY.RQ_EPIC, (RUNE_SLOT)(slot + 1)).ToBuilder().SetLevel(15).Build()).Id)];
            player.all<RawMonster>().put(monster.Id, monster.ToBuilder().AddRangeRune(worn).Build());
            player.all<pb_common.MonsterAI>().put(monster.Id, pb_common.MonsterAI.CreateBuilder().SetId(monster.Id).SetIsActive(true)
                .AddRangeSpell(Enumerable.Range(1, 3).Select(number => pb_common.SpellAI.CreateBuilder().SetNumber(number).SetSituation(orders).Build())).Build());
        }
        foreach (int pass in DBC.battlepasses.Keys) player.all<S_BATTLEPASS_ADD>().put(pass, S_BATTLEPASS_ADD.CreateBuilder().SetBattlepass(pass).Build());
        foreach (var quest in DBC.weeklyQuests.Values) WeeklyModule.count(player, quest.conditionType, quest.conditionParam, quest.conditionCount);
    }
}
