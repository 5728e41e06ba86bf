using pb_festival;
using runtime.festival;
using server.modules;
using tests.server;

namespace tests.windows;

/// <summary>What comes from the server while a page is open.</summary>
public sealed class NewsTest : WindowClient
{
    static FestivalVO festival(int points) => new(FestivalInfo.CreateBuilder().SetId(DBC.clientConstants.festivalXmasId).SetPointGainAccumulate(points).Build());

    string text(string name) => t.find(name).get<Text>()!.text;

    [Fact]
    public void pages_show_the_record_that_is_there_and_purses_what_is_in_them()
    {
        (Runtime.time, Runtime.user, Runtime.newbie, Runtime.monster) = (new(), new() { name = "Fennel" }, new(), new() { bag = new(9) });
        (Runtime.shop, Runtime.festival) = (new(), new());
        Runtime.festival.festivals[festival(0).id] = festival(30);
        View.open(WINDOW_ID.XMAS);
        t.run(0.6);
        Assert.Equal("30", text("remainLabel"));
        Runtime.festival.festivals[festival(0).id] = festival(70);
        ((FestivalWindow)View.getFirstWindow()!).updateInfo();
        Assert.Equal("70", text("remainLabel"));

        (Runtime.rta, Runtime.rtawatch, Runtime.chat) = (new(), new(), new());
        View.open(WINDOW_ID.RTAUI);
        t.run(0.6);
        Runtime.user.rtapoint = 140;
        sys.dispatch(UserNotification.UPDATE);
        Assert.Contains(View.getFirstWindow()!.node.below<CurrencyBox>().SelectMany(static box => box.node.below<Text>()), static label => label.text.Contains("140"));
    }

    [Fact]
    public void several_new_levels_are_told_with_all_gems_that_they_have_brought()
    {
        using var game = new TestGame();
        var (level, purse) = (game.user.Level, game.user.Diamond);
        game.give(static player => player.learn(Enumerable.Range(player.user.Level, 10).Sum(static passed => DBC.userLevels[passed].exp2Next)));
        Runtime.user = new() { name = "Fennel", level = level, seenLevel = level, levelUped = true };
        LevelManager.levelStack.Add(new() { name = Scenes.active.name, scene = SCENE.UI });
        LevelManager.setActiveLevel(Scenes.active.name);
        Network.receiverOf(op.OPCODE.USER_S_UPDATE)!(pb_user.S_UPDATE.CreateBuilder().SetLevel(game.user.Level).Build());
        t.run(0.6);
        Assert.Equal($"+{game.user.Diamond - purse}", text("diamondLabel"));
        Assert.False(Runtime.user.levelUped);
    }

    [Fact]
    public void nobody_is_led_back_to_a_battle_that_has_ended_without_him()
    {
        Runtime.battle.recoverType = commdef.BATTLE_TYPE.BTL_RTA_LADDER;
        Network.receiverOf(op.OPCODE.BATTLE_S_BATTLE_END)!(pb_battle.S_BATTLE_END.DefaultInstance);
        Assert.Equal(default, Runtime.battle.recoverType);
    }

    [Fact]
    public void the_next_mission_comes_into_view()
    {
        (Runtime.user, Runtime.newbie, Runtime.quest) = (new() { name = "Fennel" }, new(), new());
        int[] missions = [.. DBC.missionByGroup[1].Select(static mission => mission.id)];
        Runtime.quest.mission = new(pb_quest.MissionData.CreateBuilder().SetQuestId(missions[2]).Build());
        View.open(WINDOW_ID.MISSION);
        t.run(0.6);
        Runtime.quest.mission.setCurrent(missions[9]);
        sys.dispatch(QuestNotification.MISSION_REFRESH);
        t.run(1);
        var scroller = t.find("scrollView").get<ScrollView>()!;
        var row = scroller.node.below<MissionRenderer>().Single(row => row.data == Runtime.quest.mission.curQuest);
        float middle = scroller.view.fromWorld(row.node.position).X;
        Assert.InRange(middle, scroller.view.rect.x, scroller.view.rect.right);
    }
}
