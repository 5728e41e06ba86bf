using commdef;
using pb_user;
using runtime.profile;

namespace tests.windows;

public sealed class SettingsTest : WindowClient
{
    readonly List<string> heard = [];

    public SettingsTest()
    {
        (Runtime.user, Runtime.quest, Runtime.time) = (new() { id = 7, name = "Aldemar" }, new(), new());
        sys.listen(GameEvent.QUALITY_CHANGE, onQuality);
        sys.listen(UserEvent.QUERY_BRIEF, onQuery);
        View.open(WINDOW_ID.SETTING);
        t.run(0.6);
    }

    void onQuality() => heard.Add($"quality {Render.quality}");
    void onQuery(long user) => heard.Add($"query {user}");

    WindowSetting window => (WindowSetting)View.getOpenedWindow(WINDOW_ID.SETTING)!;
    T part<T>(string name) where T : Component => window.node.below<T>(hidden: true).First(one => one.node.name == name);
    void turnTo(int page) => window.node.below<AreaTab>().First().selectIndex = page;

    [Fact]
    public void a_level_changes_only_when_the_player_agrees()
    {
        turnTo(1);
        t.run(0.1);
        var list = part<DataList>("qualityList");
        list.selectedIndex = (int)QUALITY_LEVEL.HIGH;
        Assert.False(View.isOpen(WINDOW_ID.CONFIRM));
        list.selectedIndex = (int)QUALITY_LEVEL.LOW;
        t.run(0.6);
        t.tap("noBtn");
        Assert.Equal((QUALITY_LEVEL.HIGH, (int)QUALITY_LEVEL.HIGH), (Setting.device.qualityLevel, list.selectedIndex));
        t.run(0.6);
        list.selectedIndex = (int)QUALITY_LEVEL.LOW;
        t.run(0.6);
        t.tap("yesBtn");
        Assert.Equal((QUALITY_LEVEL.LOW, (int)QUALITY_LEVEL.LOW), (Setting.device.qualityLevel, list.selectedIndex));
        Assert.Equal(["query 7", "quality 0"], heard);
    }

    [Fact]
    public void keys_choose_in_an_open_menu()
    {
        turnTo(1);
        t.run(0.1);
        // The button asks the main canvas to show it, which this test lacks.
        part<DataList>("qualityList").node.active = true;
        t.run(0.1);
        t.press(Key.up);
        t.press(Key.enter);
        t.run(0.6);
        t.tap("yesBtn");
        Assert.Equal(QUALITY_LEVEL.HIGH - 1, Setting.device.qualityLevel);
    }

    [Fact]
    public void volume_ends_where_its_bar_ends()
    {
        turnTo(1);
        t.run(0.1);
        t.drag("soundRow/slider", new(2000, 0));
        Assert.Equal((1f, "100%"), (Setting.device.soundVol, t.find("soundRow/valueLabel").get<Text>()!.text));
        t.drag("soundRow/slider", new(-2000, 0));
        Assert.Equal((0f, "0%"), (Setting.device.soundVol, t.find("soundRow/valueLabel").get<Text>()!.text));
    }

    [Theory]
    [InlineData(7, 2, 8, true)]
    [InlineData(7, 0, 8, false)]
    [InlineData(8, 2, 2, false)]
    [InlineData(8, 0, 0, false)]
    public void a_profile_shows_trophies_and_every_place(long user, int trophies, int places, bool canChoose)
    {
        foreach (int id in DBC.trophies.Keys.Take(user == Runtime.user.id ? trophies : 3)) Runtime.quest.addTrophy(id, 0, false);
        turnTo(2);
        window.onPrfileRetrieved(new UserBrief(Profile.CreateBuilder().SetUserId(user).AddDungeonProgress(floor(3)).AddDungeonProgress(floor(4)).Build())
        {
            trophies = [.. DBC.trophies.Keys.Take(trophies).Select(static id => new runtime.quest.TrophyVO(id, 0))],
        });
        t.run(0.1);
        Assert.Equal((places, places > 0, canChoose),
            (part<DataListVirtual>("trophyList").length, part<DataListVirtual>("trophyList").node.shown, part<Button>("trophyEditBtn").node.shown));
        var dungeons = part<DataListVirtual>("dungeonList").datas!.Cast<DungeonProgress>().ToList();
        Assert.Equal(DBC.dungeons.Keys.Order(), dungeons.Select(static one => one.Type));
        Assert.Equal((4, false), (dungeons[0].Progress, dungeons[1].HasProgress));
    }

    static DungeonProgress floor(int number) => DungeonProgress.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetProgress(number).Build();
}
