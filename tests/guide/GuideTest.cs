using commdef;
using dbc;

namespace tests.guide;

public sealed class GuideTest : GuideClient
{
    static readonly Vector2 beside = new(1500, 300);

    static GuideStep explain(string content = "This window shows your monsters.") => new() { id = 1, element = GUIDE_ELEMENT.BTN_OK, content = content };
    static GuideStep point() => new() { id = 2, element = GUIDE_ELEMENT.BTN_OK, clickable = true, content = "Make your monster stronger." };

    [Fact]
    public void a_guide_explains_then_points_and_is_saved_when_its_goal_is_reached()
    {
        begin(explain(), point());
        Assert.Equal((1, true), (GuideManager.curStep!.id, GuideManager.isMasking));
        touch(beside);
        Assert.Equal(2, GuideManager.curStep.id);
        player.run(0.5);
        player.host.size = new(1280, 720);
        player.run(0.5);
        player.shot("guide");
        player.host.size = new(1920, 1080);

        touch(beside);
        Assert.False(tapped);
        player.tap("okBtn");
        Assert.True(tapped);

        Runtime.newbie.monsterPowerupUsed = true;
        GuideManager.refresh();
        player.run(0.1);
        Assert.Equal([7], saved);
        Assert.False(GuideManager.isMasking);
    }

    [Fact]
    public void a_double_click_skips_no_explanation()
    {
        begin(explain(), new GuideStep { id = 2, element = GUIDE_ELEMENT.BTN_OK, content = "New ones come through this gate." });
        touch(beside);
        touch(beside);
        Assert.Equal(2, GuideManager.curStep!.id);
        player.run(0.3);
        touch(beside);
        Assert.False(GuideManager.isMasking);
    }

    [Fact]
    public void the_tutorial_lets_go_of_what_cannot_be_tapped()
    {
        var window = begin(point());
        Assert.True(GuideManager.isMasking);
        window.okBtn.node.active = false;
        player.run();
        Assert.False(GuideManager.isMasking);

        window.okBtn.node.active = true;
        var popup = new Box("popup", window.node) { sizeDelta = new(2000) }.add<Image>();
        popup.hit = true;
        GuideManager.refresh();
        Assert.False(GuideManager.isMasking);
        popup.node.destroy();
        player.run();
        GuideManager.refresh();
        Assert.True(GuideManager.isMasking);
        View.closeAll();
        player.run();
        touch(beside);
        Assert.False(GuideManager.isMasking);
    }

    [Fact]
    public void who_keeps_tapping_elsewhere_is_left_alone()
    {
        begin(point());
        for (int i = 0; i < 5; i++) touch(beside);
        Assert.False(GuideManager.isMasking);
        GuideManager.refresh();
        Assert.Null(GuideManager.curGuide);
        Assert.Empty(saved);
    }

    [Fact]
    public void tasks_hold_their_window_until_they_are_done()
    {
        DBC.guideObjectives = new() { [7] = [new() { id = 1, guideId = 7, number = 1, content = "Power up a monster", completion = when(GUIDE_CONDITION.MONSTER_POWERUP_SUCCESS) }] };
        DBC.guidePreventions = new() { [7] = [new() { guideId = 7, type = GUIDE_PREVENT.PREVENT_ENTER_BATTLE }] };
        begin(new GuideStep { id = 3, linkObjective = true });
        player.run(0.5);
        Assert.Equal("1. Power up a monster", player.find("descLabel").get<Text>()!.text);
        Assert.True(Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_ENTER_BATTLE));
        player.tap("closeBtn");
        player.run(0.5);
        Assert.True(View.isOpen(WINDOW_ID.MONSTER));

        Runtime.newbie.monsterPowerupUsed = true;
        GuideManager.refresh();
        player.run(1);
        Assert.Equal([7], saved);
        Assert.False(Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_ENTER_BATTLE));
        player.tap("closeBtn");
        player.run(0.5);
        Assert.False(View.isOpen(WINDOW_ID.MONSTER));
    }

    [Fact]
    public void a_window_that_ends_with_its_tasks_leaves_nothing_forbidden()
    {
        DBC.guideObjectives = new() { [7] = [new() { id = 1, guideId = 7, completion = when(GUIDE_CONDITION.MONSTER_POWERUP_SUCCESS) }] };
        DBC.guidePreventions = new() { [7] = [new() { guideId = 7, type = GUIDE_PREVENT.PREVENT_ENTER_BATTLE }] };
        DBC.dialogs = new() { [1] = new() { id = 1, condition = DIALOG_TRIGGER_TYPE.DTT_GUIDE_OBJECTIVE_COMPLETE, param1 = 7 } };
        DBC.windows = new(DBC.windows) { [WINDOW_ID.DIALOG] = new() { id = WINDOW_ID.DIALOG, prefab = "sample" } };
        begin(new GuideStep { id = 3, linkObjective = true });
        View.closeAll();
        player.run();
        GuideManager.refresh();
        player.run(1);
        Assert.False(Runtime.newbie.isPrevent(GUIDE_PREVENT.PREVENT_ENTER_BATTLE));
        Assert.False(GuideManager.isQuesting);
        Assert.False(View.isOpen(WINDOW_ID.DIALOG));
        Assert.Throws<InvalidOperationException>(() => player.find("descLabel"));

        View.open(WINDOW_ID.MONSTER);
        GuideManager.refresh();
        player.run(1);
        Assert.NotNull(player.find("descLabel"));
    }

    [Theory]
    [InlineData(GUIDE_CONDITION.NONE, 0, false, true)]
    [InlineData(GUIDE_CONDITION.DIALOG_END, 0, true, false)]
    [InlineData(GUIDE_CONDITION.DIALOG_END, 0, false, true)]
    [InlineData(GUIDE_CONDITION.MONSTER_SELECTED, 3, false, true)]
    [InlineData(GUIDE_CONDITION.WINDOW_HAS_BEEN_OPENED, (int)WINDOW_ID.MONSTER, true, false)]
    [InlineData(GUIDE_CONDITION.MISSION_CLAIMED, 99, true, true)]
    [InlineData(GUIDE_CONDITION.SCENARIO_PROGRESS, 1, true, true)]
    [InlineData(GUIDE_CONDITION.SCENARIO_PROGRESS, 3, true, false)]
    [InlineData(GUIDE_CONDITION.FESTIVAL_ONGOING, 1, true, false)]
    public void conditions_are_answered_without_the_window_or_the_record_they_ask(GUIDE_CONDITION condition, int param, bool expected, bool holds)
    {
        (Runtime.quest, Runtime.scenario) = (new(), new());
        Assert.Equal(holds, GuideManager.checkTrigger(when(condition, param, expected)));
    }
}
