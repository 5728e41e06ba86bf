using commdef;
using pb_monster;
using runtime.monster;

namespace tests.halls;

public sealed class MonstersTest : MainClient
{
    readonly List<string> heard = [];

    public MonstersTest()
    {
        (Runtime.user, Runtime.newbie) = (new() { name = "Aldemar", level = 47 }, new());
        (Runtime.monster, Runtime.rune, Runtime.relic) = (new() { bag = new(5) }, new() { bag = new() }, new() { bag = new() });
        foreach (int template in (int[])[504, 201, 305]) Runtime.monster.bag.add(new(template, 12, 5) { id = template });
        Setting.gameplay.monsterLayoutSelect = false;
    }

    [Fact]
    public void whoever_is_chosen_stands_on_the_stage_until_the_window_closes()
    {
        sys.listen(HallEvent.SHOW_MONSTER_STANCE, (int template, int _) => heard.Add($"{template}"));
        sys.listen(HallEvent.HIDE_MONSTER, () => heard.Add("nobody"));
        View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
        t.run(1);
        var window = (WindowMonster)View.getOpenedWindow(WINDOW_ID.MONSTER)!;
        var order = Runtime.monster.getMainList();
        Assert.Equal([$"{order[0].templateId}"], heard.Distinct());
        t.find("monsterLine").get<DataListVirtual>()!.onClick!(2);
        Assert.Equal(order[2].id, window.getCurMonster());
        Assert.Equal($"{order[2].templateId}", heard[^1]);
        View.close(WINDOW_ID.MONSTER);
        t.run(0.5);
        Assert.Equal("nobody", heard[^1]);
    }

    [Fact]
    public void the_lists_mark_whoever_is_shown_until_he_is_gone()
    {
        View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
        t.run(0.5);
        var window = (WindowMonster)View.getOpenedWindow(WINDOW_ID.MONSTER)!;
        var line = t.find("monsterLine").get<DataListVirtual>()!;
        line.onClick!(2);
        var shown = (runtime.monster.Monster)line.datas![2]!;
        // By school he stands elsewhere.
        window.node.below<DataListVirtual>(hidden: true).First(static list => list.node.name == "sortList").onClick!(2);
        t.find("layoutBack").get<AreaBack>()!.onLayoutChange!(true);
        t.run(0.2);
        var grid = t.find("monsterGrid").get<DataListVirtual>()!;
        Assert.Equal((shown.id, shown), (window.getCurMonster(), grid.selectedData));
        Runtime.monster.bag.remove(shown.id);
        Runtime.monster.setListDirty();
        window.refreshGrid();
        window.setStackIndex(0);
        Assert.Equal(Runtime.monster.getMainList()[0].id, window.getCurMonster());
    }

    [Fact]
    public void talents_are_tried_out_until_the_player_confirms_or_leaves()
    {
        var monster = Runtime.monster.getMainList()[0];
        monster.talentStar = 3;
        sys.listen(MonsterEvent.TALENT_CONFIRM, (int id) => heard.Add($"{id}"));
        View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
        t.run(0.5);
        ((WindowMonster)View.getOpenedWindow(WINDOW_ID.MONSTER)!).forceSelectTab((int)WindowMonster.TAB_TYPE.TALENT);
        var tree = monster.getTalentGroupList()[0].tree;
        var (first, higher) = (tree[0]!, tree.First(static talent => talent?.template.line == 3)!);
        foreach (var talent in (TalentVO[])[first, higher, first, first, first, higher]) sys.dispatch(MonsterEvent.TALENT_LEARN, talent);
        Assert.Equal((4, 1), (first.level, higher.level));
        // The third row stands on what was spent below it.
        sys.dispatch(MonsterEvent.TALENT_UNLEARN, first);
        Assert.Equal(4, first.level);
        t.find("talentConfirm").get<Button>()!.onClick!();
        t.run(0.5);
        t.find("yesBtn").get<Button>()!.onClick!();
        Assert.Equal([$"{monster.id}"], heard);
        // Nothing has come of it yet, so whoever goes now is asked.
        View.getOpenedWindow(WINDOW_ID.MONSTER)!.Escape();
        t.run(0.5);
        Assert.Equal(4, first.level);
        t.find("yesBtn").get<Button>()!.onClick!();
        t.run(0.5);
        Assert.Equal(0, first.level + higher.level);
    }

    [Fact]
    public void the_card_of_a_talent_knows_what_is_taken_back_and_goes_with_its_monster()
    {
        foreach (var monster in Runtime.monster.bag) monster.talentStar = 3;
        View.open(WINDOW_ID.MONSTER, WINDOW_MONSTER_TYPE.DEFAULT);
        t.run(0.5);
        ((WindowMonster)View.getOpenedWindow(WINDOW_ID.MONSTER)!).forceSelectTab((int)WindowMonster.TAB_TYPE.TALENT);
        t.run(0.2);
        t.find("talentGrid").get<DataListVirtual>()!.onClick!(0);
        t.tap("learnBtn");
        Assert.False(t.find("revertBtn").get<Button>()!.disabled);
        t.tap("talentRevert");
        Assert.True(t.find("revertBtn").get<Button>()!.disabled);
        t.find("monsterLine").get<DataListVirtual>()!.onClick!(1);
        Assert.DoesNotContain(View.getOpenedWindow(WINDOW_ID.MONSTER)!.node.below<PanelTalent>(), static card => card.visible);
    }

    [Fact]
    public void a_star_takes_as_many_helpers_as_the_monster_has_stars()
    {
        Setting.initRoaming();
        Runtime.user.gold = 100000;
        int[] templates = [101, 102, 103];
        Runtime.monster.bag = new(20);
        foreach (int template in templates) Runtime.monster.bag.add(new(template, template == 101 ? 20 : 1, 2) { id = template });
        sys.listen(MonsterEvent.EVOLVE, (int id, PowerupMaterial[] materials) => heard.Add($"{id} by {string.Join(",", materials.Select(static one => one.param))}"));
        View.open(WINDOW_ID.MODIFY, (int)WindowModify.TAB_TYPE.EVOLVE);
        t.run(0.5);
        var list = View.getOpenedWindow(WINDOW_ID.MODIFY)!.node.below<DataListVirtual>().First(static list => list.datas is [runtime.monster.Monster, ..]);
        var start = t.find("startBtn").get<Button>()!;
        foreach (int template in templates)
        {
            Assert.True(start.disabled);
            list.onClick!(Runtime.monster.getMainList().FindIndex(monster => monster.id == template));
        }
        t.tap("startBtn");
        Assert.Equal(["101 by 102,103"], heard);
    }

    [Fact]
    public void the_workshop_uses_nobody_up_before_the_player_agrees()
    {
        Setting.initRoaming();
        Runtime.user.gold = 1000;
        Runtime.monster.bag.add(new(201, 3, 3) { id = 7 });
        var monsters = Runtime.monster.getMainList();
        var (target, keeper, eaten) = (Runtime.monster.get(201)!, Runtime.monster.get(305)!, Runtime.monster.get(7)!);
        keeper.inArena = true;
        sys.listen(MonsterEvent.POWERUP, (int id, PowerupMaterial[] materials) => heard.Add($"{id} by {string.Join(",", materials.Select(static one => one.param))}"));
        View.open(WINDOW_ID.MODIFY);
        t.run(0.5);
        var list = View.getOpenedWindow(WINDOW_ID.MODIFY)!.node.below<DataListVirtual>().First(static list => list.datas is [runtime.monster.Monster, ..]);
        foreach (var monster in (runtime.monster.Monster[])[target, keeper, eaten]) list.onClick!(monsters.IndexOf(monster));
        t.run(0.2);
        Assert.Equal($"{DBC.monsterConstants.monsterPowerupCost}", t.find("costLabel").get<Text>()!.text);
        t.tap("startBtn");
        t.run(0.5);
        Assert.Empty(heard);
        t.tap("yesBtn");
        t.run(0.5);
        Assert.Equal(["201 by 7"], heard);
    }

    [Fact]
    public void the_bar_of_the_workshop_belongs_to_the_level_that_a_monster_would_reach()
    {
        Setting.initRoaming();
        Runtime.user.expBottle = new() { count = 1 };
        View.open(WINDOW_ID.MODIFY);
        t.run(0.5);
        var start = t.find("startBtn").get<Button>()!;
        Assert.True(start.inactive);
        View.getOpenedWindow(WINDOW_ID.MODIFY)!.node.below<DataListVirtual>().First(static list => list.datas is [runtime.monster.Monster, ..]).onClick!(0);
        t.tap("angelmonBtn");
        t.run(0.2);
        Assert.False(start.inactive);
        Assert.Matches(@"^\+[1-9]\d*$", t.find("powerupCountLabel").get<Text>()!.text);
        Assert.Matches(@"^\d\d?%$", t.find("expLabel").get<Text>()!.text);
    }

    [Theory]
    [InlineData(101, false, 6.2)]
    [InlineData(504, true, 2.8)]
    public void whoever_answers_a_scroll_is_introduced_when_the_show_is_over(int template, bool skips, double seconds)
    {
        (Runtime.flashevent, Runtime.addiction, SceneLoader.ready) = (new(), new(), true);
        Setting.initRoaming();
        var stage = Templates.copy(Templates.find("level/chara")!)!;
        t.run(0.2);
        stage.get<SceneLoader>()!.setVisible(true);
        View.open(WINDOW_ID.SUMMON, 2);
        t.run(0.5);
        Runtime.summon.scrollCounts[2] = 1;
        sys.listen(SummonEvent.SUMMON_SCROLL, (int scroll, SCHOOL _) => heard.Add($"{scroll}"));
        t.tap("summonBtn");
        Assert.Equal(["2"], heard);
        t.run(0.5);
        sys.dispatch(SummonNotification.SUMMON_SUCCESS, new runtime.monster.Monster(template, 1, DBC.monsters[template].defaultStar));
        t.run(1.5);
        if (skips) t.tap("skipBtn");
        t.run(seconds - 1.9);
        Assert.Throws<InvalidOperationException>(() => t.find("infoRect"));
        t.run(1.6);
        Assert.Equal(DBC.monsters[template].name, t.find("infoRect").get<MonsterInfoRect>()!.getMonster!.template.name);
        t.tap("doneBtn");
        t.run(0.5);
        Assert.Equal((false, true), (View.isOpen(WINDOW_ID.FISSION), View.isOpen(WINDOW_ID.SUMMON)));
    }

    [Theory]
    [InlineData(false, 1.7, 2.3)]
    [InlineData(true, 0.5, 0.9)]
    public void experience_fills_bar_after_bar_until_the_player_has_seen_enough(bool directly, double earliest, double latest)
    {
        var monster = Runtime.monster.get(504)!;
        var card = Templates.copy(Templates.find("parts/monster_info")!)!.get<MonsterInfoRect>()!;
        t.run();
        var before = PowerupSnapshot.CreateBuilder().SetLevel(9).SetExp(0).SetSoulLevel(0);
        var after = PowerupSnapshot.CreateBuilder().SetLevel(12).SetExp(DBC.monsterExps[12].expToNext / 2).SetSoulLevel(0);
        card.setPowerup(S_POWERUP.CreateBuilder().SetMonsterId(monster.id).SetBefore(before.Build()).SetAfter(after.Build()).Build());
        if (directly) card.directlyComplete();
        double seconds = 0;
        for (; !card.isPlayEnd && seconds < 9; seconds += 0.1) t.run(0.1);
        Assert.InRange(seconds, earliest, latest);
    }

    [Fact]
    public void a_card_that_is_given_to_another_monster_stops_telling_how_the_last_one_grew()
    {
        var card = Templates.copy(Templates.find("parts/monster_info")!)!.get<MonsterInfoRect>()!;
        t.run();
        var before = PowerupSnapshot.CreateBuilder().SetLevel(9).SetExp(0).SetSoulLevel(0).Build();
        card.setPowerup(S_POWERUP.CreateBuilder().SetMonsterId(504).SetBefore(before).SetAfter(before.ToBuilder().SetLevel(12).Build()).Build());
        t.run(0.2);
        var other = new runtime.monster.Monster(101, 1, 2);
        card.setMonster(other);
        t.run(3);
        Assert.Equal((other.template.name, true), (card.node.below<Text>().First(static text => text.node.name == "nameLabel").text, card.isPlayEnd));
    }
}
