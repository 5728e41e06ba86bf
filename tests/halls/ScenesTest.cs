using commdef;

namespace tests.halls;

public sealed class ScenesTest
{
    readonly TestClient t = new();
    readonly List<string> heard = [];
    Node level = null!;

    public ScenesTest()
    {
        GameTables.load(LANGUAGE_TYPE.LANG_EN);
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        sys.init();
        PrefabHelper.init();
        Config.audio ??= new();
        (Runtime.time, Runtime.monster) = (new(), new());
        Runtime.time.init(new DateTimeOffset(2026, 12, 23, 7, 5, 0, TimeSpan.Zero).ToUnixTimeMilliseconds(), 2);
        new Node("clocks").add<Tween>();
        new Node("clock").add<UIClock>();
        (SceneLoader.ready, Setting.device) = (true, new());
    }

    T enter<T>(string name) where T : SceneBase
    {
        level = Templates.copy(Templates.find("level/" + name)!)!;
        t.run(0.2);
        level.get<SceneLoader>()!.setVisible(true);
        t.run(0.2);
        return (T)level.get<SceneLoader>()!.scene!;
    }

    [Theory]
    [InlineData(800, -4.975f)]
    [InlineData(-100, 1.79f)]
    public void a_drag_turns_the_camera_of_the_hall_and_letting_go_brings_it_back(float pixels, float degrees)
    {
        enter<SceneHall>("hall");
        var camera = level.below<Camera>().First().node;
        sys.dispatch(HallEvent.ROTATE_CAMERA, pixels / 800);
        Assert.Equal(degrees, MathF.IEEERemainder(camera.localAngles.Y, 360), 0.01f);
        sys.dispatch(HallEvent.RESET_CAMERA);
        t.run(0.4);
        Assert.Equal(0, MathF.IEEERemainder(camera.localAngles.Y, 360), 0.01f);
        Assert.Equal("Wednesday 09:05", level.below<HallReference>().First().timeText.text);
    }

    /// <summary>It comes down from above, so it looks higher at first than it ever does again.</summary>
    [Fact]
    public void the_sky_over_the_hall_is_high_enough_for_the_camera_that_arrives()
    {
        enter<SceneHall>("hall");
        level.below<HallReference>().First().cameraAnim.trigger(Animator.id("enter"));
        t.run();
        var sky = level.below<SpaceImage>().Single(static picture => picture.endless);
        var top = sky.node.position + Vector3.UnitY * sky.size.Y / 2;
        Assert.True(level.below<Camera>().First().toScreen(top).Y >= Screen.size.Y);
    }

    [Fact]
    public void a_creature_shows_what_belongs_to_its_movement()
    {
        enter<SceneChara>("chara").showMonster(101, 0);
        t.run(0.2);
        var creature = shown();
        string parts() => string.Join(' ', creature.node.below<MotionPart>().SelectMany(static part => part.filters));
        Assert.Equal("", parts());
        creature.anim.trigger("victory");
        t.run(0.1);
        Assert.Equal("VICTORY", parts());
        creature.anim.setBool(Animator.id("stun"), true);
        t.run(0.1);
        Assert.Equal("STUN", parts());
        creature.anim.setBool(Animator.id("stun"), false);
        t.run(0.1);
        Assert.Equal("", parts());

        // The ground stays marked for a while when the creature goes on, but not for good.
        creature.anim.trigger("cast2");
        t.run(0.1);
        creature.anim.trigger("hitted");
        t.run(0.1);
        Assert.Equal("CAST_2", parts());
        t.run(1.2);
        Assert.Equal("", parts());
    }

    [Fact]
    public void members_of_a_family_take_each_others_place_without_a_break()
    {
        var stage = enter<SceneChara>("chara");
        stage.showMonster(101, 0);
        t.run(1);
        var first = shown();
        sys.dispatch(ModelEvent.DRAG_START, new Touch(), 0);
        sys.dispatch(ModelEvent.DRAG, new Touch(new(40, 0), default, default, TouchPhase.moved), 0);
        float turned = first.node.parent!.localAngles.Y, phase = first.anim.phase;
        Assert.Equal(first.displayAngle - 40, turned, 0.01f);
        stage.showMonster(102, 0);
        t.run();
        Assert.Equal("quillimp/quillimp_fire", shown().node.name);
        Assert.Equal((turned, phase), (shown().node.parent!.localAngles.Y, shown().anim.phase),
            (a, b) => Math.Abs(a.Item1 - b.Item1) < 0.01f && Math.Abs(a.Item2 - b.Item2) < 0.05f);
        stage.showMonster(201, 0);
        t.run();
        Assert.Equal(shown().displayAngle, shown().node.parent!.localAngles.Y, 0.01f);
    }

    CharacterConfig shown() => Assert.Single(level.below<CharacterConfig>());

    [Theory]
    [InlineData(false, 5.16, 6)]
    [InlineData(true, 2.16, 3)]
    public void a_summoned_monster_appears_in_its_light(bool skips, double appears, double ends)
    {
        var stage = enter<SceneChara>("chara");
        double begun = Time.now;
        sys.listen(SummonEvent.SHOW_MONSTER, appeared);
        sys.listen(SummonEvent.ANIM_END, ended);
        stage.summonPerfect(505);
        t.run(2);
        Assert.Empty(level.below<CharacterConfig>());
        if (skips) stage.skipAnim();
        t.run(appears - 2 + 0.05);
        Assert.Equal("lumbrel/lumbrel_dark", shown().node.name);
        t.run(ends - appears + 0.05);
        Assert.Equal([$"appeared {appears:0.0}", $"ended {ends:0.0}"], heard);

        void note(string what) => heard.Add($"{what} {Time.now - begun - 0.01:0.0}");
        void appeared() => note("appeared");
        void ended() => note("ended");
    }

    [Fact]
    public void monsters_of_a_blessing_come_one_after_the_other_and_one_is_chosen()
    {
        var stage = enter<SceneChara>("chara");
        stage.summonPerfectMulti([104, 204, 304]);
        t.run(5.2);
        Assert.Single(level.below<CharacterConfig>());
        t.run(0.3);
        Assert.Equal(3, level.below<CharacterConfig>().Count());
        sys.dispatch(HallEvent.TAP_MONSTER, new runtime.monster.Monster(204, 1, 3));
        t.run();
        Assert.Equal(["light_group_2"], [.. level.below<GroupQuality>().Single().node.children.Where(light => light.active).Select(light => light.name)]);
        stage.pickMulti(1);
        t.run();
        Assert.Equal("brambuck/brambuck_light", shown().node.name);
    }
}
