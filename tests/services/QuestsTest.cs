using commdef;
using dbc;
using op;
using pb_quest;
using runtime.quest;
using server.modules.monsters;
using server.modules.quests;

namespace tests.services;

/// <summary>What players are to do, and what they are told when they have done it.</summary>
public sealed class QuestsTest : IDisposable
{
    /// <summary>Read anew each time, since the tests put rows of their own into them.</summary>
    readonly GameTables tables = new();
    readonly GameLine line = new GameLine().logIn();
    readonly List<(POPITEM_TYPE type, int value, int param)> notes = [];
    /// <summary>What the player has at the moment of each note, which then says so.</summary>
    readonly List<int> purse = [];

    public QuestsTest()
    {
        _ = tables;
        sys.listen(GameEvent.POP_CURR, note);
    }

    void note(POPITEM_TYPE type, int value, int param)
    {
        notes.Add((type, value, param));
        purse.Add(Runtime.user.gold + Runtime.user.diamond);
    }

    public void Dispose() => line.Dispose();

    List<(POPITEM_TYPE, int, int)> noted()
    {
        List<(POPITEM_TYPE, int, int)> taken = [.. notes];
        notes.Clear();
        return taken;
    }

    [Fact]
    public void a_mission_is_collected_and_the_next_one_begins()
    {
        var mission = Runtime.quest.mission.curQuest!;
        line.game.give(static player => player.set(pb_scenario.S_INIT.CreateBuilder().AddProgress(pb_scenario.Progress.CreateBuilder().SetScenarioId(1).SetFloor(1)).Build()));
        sys.dispatch(QuestEvent.GET_MISSION_REWARD, mission.id);
        line.answer<C_MISSION_GET_QUEST_REWARD>();
        Assert.True(mission.claimed);
        Assert.Equal((mission.template.number + 1, 0), (Runtime.quest.mission.curQuest!.template.number, Runtime.quest.mission.curQuest.curValue));
        checkPurse(mission.template.rewards[0].count);
    }

    [Fact]
    public void what_is_done_early_is_shown_where_it_will_count()
    {
        MissionQuestVO later() => Runtime.quest.mission.quests.Values.First(static quest => quest.template.conditionType == MISSION_CONDITION.MC_MONSTER_SUMMON_N_TIMES);
        line.game.give(static player => player.obtainScrolls(1, 1));
        line.push([.. line.game.send(pb_summon.C_SUMMON.CreateBuilder().SetScrollId(1).Build())]);
        Assert.Equal((QUEST_STATUS.LOCKED, 1), (later().status, later().curValue));
        line.logIn();
        Assert.Equal(1, later().curValue);
    }

    [Fact]
    public void what_is_noted_is_in_the_purse_already()
    {
        // Open since Monday.
        var quest = DBC.weeklyQuests[DBC.weeklySchedules[1].quests[0]];
        line.game.give(player => WeeklyModule.count(player, quest.conditionType, times: quest.conditionCount));
        Network.send(OPCODE.QUEST_C_WEEKLY_GET_REWARD, C_WEEKLY_GET_REWARD.CreateBuilder().SetQuestId(quest.id).Build());
        line.answer<C_WEEKLY_GET_REWARD>();
        checkPurse(quest.reward.count);

        var challenge = DBC.challenges.Values.First(static row => row is { condition.type: CHALLENGE_TARGET.CT_MONSTER_LEVELUP, rewardFree.type: CHALLENGE_REWARD.CHLGR_GOLD });
        line.game.give(player => player.obtain(MonsterRecords.body(DBC.monsters.Keys.First()), 6, challenge.condition.param1));
        line.push([.. line.game.tick()]);
        sys.dispatch(QuestEvent.GET_CHALLENGE_REWARD, challenge.id, false);
        line.answer<C_CHALLENGE_CLAIM>();
        checkPurse(challenge.rewardFree.count);
    }

    /// <summary>One note about so much, and the player had it when it came.</summary>
    void checkPurse(int count)
    {
        Assert.Equal(count, Assert.Single(noted()).Item2);
        Assert.Equal(line.game.user.Gold + line.game.user.Diamond, purse[^1]);
    }

    [Fact]
    public void each_thing_is_shown_as_what_it_is()
    {
        DBC.eventGoods = new() { [1] = new() { type = EVENTSHOP_GOODS.ESG_BATTERY, count = 2 }, [2] = new() { type = EVENTSHOP_GOODS.ESG_SCROLL_PIECE, param = 1, count = 1 }, [3] = new() { type = EVENTSHOP_GOODS.ESG_RAINBOWMON2_LV1, count = 1 } };
        sys.dispatch(GetItemNotification.EVENT_SHOP, 1, 3);
        sys.dispatch(GetItemNotification.EVENT_SHOP, 1, 0);
        sys.dispatch(GetItemNotification.EVENT_SHOP, 2, 1);
        sys.dispatch(GetItemNotification.EVENT_SHOP, 3, 1);
        Assert.Equal([(POPITEM_TYPE.BATTERY, 6, 0), (POPITEM_TYPE.BATTERY, 2, 0), (POPITEM_TYPE.RAINBOWMON, 1, 2)], noted());

        DBC.weeklyPoints = new() { [1] = new() { reward = new() { type = WEEKLY_POINT_REWARD.WPR_EVOLVEMON5, count = 1 } } };
        DBC.aiarenaRewards = new() { [1] = new() { type = AIARENA_REWARD.AAR_NONE, count = 7 } };
        sys.dispatch(GetItemNotification.WEEKLY_POINT, 1);
        sys.dispatch(GetItemNotification.AI_ARENA, 1);
        Assert.Equal([(POPITEM_TYPE.EVOLVEMON, 1, 5), (POPITEM_TYPE.DIAMOND, 7, 0)], noted());

        static pb_mail.MailItem.Builder gift(MAIL_ITEM_TYPE type, int count) => pb_mail.MailItem.CreateBuilder().SetType(type).SetCount(count);
        sys.dispatch(GetItemNotification.MAIL, new runtime.mail.MailLetter(pb_mail.MailData.CreateBuilder().AddItem(gift(MAIL_ITEM_TYPE.MI_GOLD, 50))
            .AddItem(gift(MAIL_ITEM_TYPE.MI_RUNE, 1))
            .AddItem(gift(MAIL_ITEM_TYPE.MI_SCROLL, 3).SetScrollId(2)).AddItem(gift(MAIL_ITEM_TYPE.MI_AIARENA_POINT, 9)).Build()));
        Assert.Equal([(POPITEM_TYPE.GOLD, 50, 0), (POPITEM_TYPE.SCROLL, 3, 2), (POPITEM_TYPE.AIA_GLORY, 9, 0)], noted());
    }

    [Fact]
    public void a_quest_of_the_week_is_told_once()
    {
        DBC.weeklySchedules = new() { [1] = new() { day = 1, quests = [1] }, [2] = new() { day = 2, quests = [2] } };
        DBC.weeklyQuests = Enumerable.Range(1, 2).ToDictionary(static id => id, static id => new WeeklyQuest
        {
            id = id, conditionType = WEEKLY_QUEST_CONDITION.WQC_MONSTER_LEVELUP, condition = new() { name = $"Quest {id}", description = "" }, conditionCount = 5
        });
        line.hear(ChatNotification.QUEST_NOTIFY, 1);
        line.hear(WeeklyQuestNotification.NEW_DAY);
        line.hear(WeeklyQuestNotification.QUEST_UPDATE, 1);
        static S_WEEKLY_UPDATE raised(int times) => S_WEEKLY_UPDATE.CreateBuilder().SetAccumulateUpdate(WeeklyAccumulateUpdate.CreateBuilder().SetMonsterLevelup(times)).Build();
        line.push(S_WEEKLY_OPEN.CreateBuilder().SetWeekday(1).SetPointRewardId(1).Build(), raised(3));
        // Whoever looks at both of them sees it.
        Assert.Equal(2, line.heard().Length);
        line.push(raised(7), raised(7));
        var (today, tomorrow) = (Runtime.quest.weekly!.quests[1], Runtime.quest.weekly.quests[2]);
        Assert.Contains("Quest 1", Assert.Single(line.heard(), static told => told.StartsWith(ChatNotification.QUEST_NOTIFY, StringComparison.Ordinal)));
        Assert.Equal((5, true, 5, false), (today.curValue, today.canGet, tomorrow.curValue, tomorrow.canGet));
        line.push(S_WEEKLY_UPDATE.CreateBuilder().SetDay(2).Build());
        Assert.True(tomorrow.canGet);
    }

    [Fact]
    public void passes_count_what_waits_and_open_with_a_challenge_of_another()
    {
        DBC.challenges = Enumerable.Range(4, 3).ToDictionary(static id => id, static id => new ChallengeTemplate { id = id, name = $"Challenge {id}", battlepass = 1 });
        DBC.challenges[6].condition.type = CHALLENGE_TARGET.CT_CLIENT_VIEW_DUNGEON_INFO;
        DBC.challenges[6].condition.param1 = (int)DUNGEON_TYPE.DUNG_GIANT;
        DBC.battlepasses = new()
        {
            [1] = new() { id = 1, name = "First", challenges = new() { [1] = [4, 0, 6], [2] = [5] } },
            [2] = new() { id = 2, name = "Second", requireId = 5, challenges = [] },
        };
        line.push(S_INIT.CreateBuilder().AddChallengeClaim(ChallengeClaim.CreateBuilder().SetId(4).SetFreeClaimed(true).SetBattlepassClaimed(false)).Build());
        sys.dispatch(QuestNotification.RECHECK_BATTLEPASS_ALL);
        var (first, second) = (Runtime.quest.battlepasses[1], Runtime.quest.battlepasses[2]);
        // What comes after a 0 belongs to no pass, but counts.
        Assert.Equal((0, 1, 1, 3), (first.freeRewardCount, first.paymentRewardCount, first.completeCount, first.totalCount));
        Assert.Equal((true, false, 0), (first.isUnlock, second.isUnlock, Runtime.quest.challenges[6].battlepassId));
        line.push(S_CHALLENGE_TO_CLAIM.CreateBuilder().SetId(5).Build());
        Assert.Equal((2, true), (first.completeCount, second.isUnlock));
        Runtime.dungeon.infoChecked.Add(DUNGEON_TYPE.DUNG_GIANT);
        sys.dispatch(QuestNotification.RECHECK_CLIENT_CHALLENGE);
        sys.dispatch(QuestNotification.RECHECK_BATTLEPASS, 1);
        Assert.Equal(3, first.completeCount);
    }

    [Theory]
    [InlineData(MISSION_CONDITION.MC_MONSTER_OWN_LEVEL_X_OR_ABOVE_N_COUNT, 1, 0, 2, 2, 2)]
    [InlineData(MISSION_CONDITION.MC_MONSTER_OWN_LEVEL_X_OR_ABOVE_N_COUNT, 60, 0, 2, 0, 2)]
    [InlineData(MISSION_CONDITION.MC_DUNGEON_X_FLOOR_Y_PROGRESS, 1, 3, 1, 2, 3)]
    [InlineData(MISSION_CONDITION.MC_COMMON_CHALLENGE_X_COMPLETE, 999, 0, 1, 1, 1)]
    [InlineData(MISSION_CONDITION.MC_GUILD_JOIN_OR_CREATE, 0, 0, 1, 0, 1)]
    [InlineData(MISSION_CONDITION.MC_ARENA_BATTLE_N_TIMES, 0, 0, 3, 0, 3)]
    public void missions_about_what_a_player_has_follow_from_it(MISSION_CONDITION condition, int first, int second, int count, int value, int goal)
    {
        var quest = new MissionQuestVO(new() { id = 1, category = (int)MISSION_CATEGORY.COMMON, conditionType = condition, conditionParam1 = first, conditionParam2 = second, conditionCount = count }) { status = QUEST_STATUS.ACTIVE };
        Runtime.quest.mission.quests.Clear();
        Runtime.quest.mission.quests[1] = quest;
        Runtime.dungeon.progresses[(DUNGEON_TYPE)1] = 2;
        line.hear(ChatNotification.QUEST_NOTIFY, 1);
        line.hear(QuestNotification.MISSION_QUEST_UPDATE, 1);
        line.hear(MissionNotification.UPDATE);
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.COMMON);
        sys.dispatch(QuestNotification.RECHECK_MISSION_BY_CATEGORY, MISSION_CATEGORY.COMMON);
        Assert.Equal((value, goal), (quest.curValue, quest.maxValue));
        Assert.Equal((value > 0 ? 2 : 0) + (quest.completed ? 1 : 0), line.heard().Length);
    }
}
