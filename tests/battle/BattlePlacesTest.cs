namespace tests.battle;

public sealed class BattlePlacesTest
{
    readonly TestClient t = new();

    public BattlePlacesTest()
    {
        GameTables.load();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        sys.init();
    }

    [Theory]
    [InlineData("hollow")]
    [InlineData("shore")]
    [InlineData("ridge")]
    public void the_day_passes_from_stage_to_stage_and_begins_anew(string name)
    {
        var place = placeOf(name);
        place.node.active = true;
        t.run();
        var sky = place.node.find("place/distance")!.get<SpaceImage>()!;
        var lamp = place.node.below<Lamp>(hidden: true).First();
        (Light, Color, float) seen(int number)
        {
            Assert.Same(place.terrains[number - 1], place.setNumber(number));
            return (Render.light, sky.color, lamp.factor);
        }
        var (day, dusk, night) = (seen(1), seen(2), seen(3));
        Assert.Equal(3, new[] { day, dusk, night }.Distinct().Count());
        Assert.Equal(Color.white, day.Item2);
        Assert.Equal((dusk, day), (seen(2), seen(1)));

        place.terrains[0].switchEnv(commdef.RTA_ENV.RE_NIGHT, isInit: true);
        Assert.Equal(night.Item1, Render.light);
        Assert.Null(place.setNumber(6));

        place.terrains[0].setSchoolColor(commdef.SCHOOL.SCH_FIRE);
        Assert.NotEqual(night.Item1.fog, Render.light.fog);
        Assert.True(lamp.color.r > lamp.color.b, $"A lamp of fire shines in {lamp.color}");
    }

    static TerrainList placeOf(string level) => Templates.copy(Templates.find("level/" + level)!)!.below<TerrainList>(hidden: true).First();

    [Fact]
    public void every_battle_finds_the_places_that_its_scene_asks_for()
    {
        foreach (var scene in DBC.scenes.Values)
        {
            var place = placeOf(scene.engineScene);
            Assert.NotEmpty(scene.terrains);
            foreach (int number in scene.terrains) Assert.True(place.setNumber(number) != null, $"{scene.engineScene} has no place {number}");
            place.node.destroy();
        }
    }

    [Theory]
    [InlineData(1440, 1080)]
    [InlineData(1280, 1024)]
    [InlineData(900, 1200)]
    public void high_screens_show_the_fight_in_their_middle_and_never_the_end_of_the_sky(int width, int height)
    {
        t.host.size = new(width, height);
        var place = placeOf("hollow");
        place.node.active = true;
        var eye = place.setNumber(1)!.mainCamera;
        var sky = place.node.find("place/distance")!;
        var top = sky.position + Vector3.Transform(Vector3.UnitY, sky.turn) * sky.get<SpaceImage>()!.size.Y / 2;
        foreach (bool isFar in (bool[])[false, true])
        {
            eye.isFar = isFar;
            t.run();
            float share(Vector3 point) => eye.cam.toScreen(point).Y / height;
            Assert.InRange(share(Vector3.UnitY), 0.42f, 0.56f);
            Assert.True(share(top) >= 1, $"The sky ends at {share(top):0.00} of the picture");
        }
    }

    [Fact]
    public void the_theatre_lets_down_another_canvas_by_day_and_by_night()
    {
        var place = placeOf("theatre");
        place.node.active = true;
        t.run();
        var stage = place.setNumber(1)!;
        (Light, float, float) seen(commdef.RTA_ENV time)
        {
            stage.switchEnv(time, isInit: true);
            t.run();
            float shown(string name) => place.node.find("place/" + name)!.get<SpaceImage>()!.color.a;
            return (Render.light, shown("day"), shown("moon"));
        }
        var (day, night) = (seen(commdef.RTA_ENV.RE_DAY), seen(commdef.RTA_ENV.RE_NIGHT));
        Assert.NotEqual(day.Item1, night.Item1);
        Assert.Equal((1f, 0f, 0f, 1f), (day.Item2, day.Item3, night.Item2, night.Item3));
        Assert.Equal(day, seen(commdef.RTA_ENV.RE_DAY));
    }

    [Fact]
    public void children_stand_in_rows_around_the_middle()
    {
        var grid = new Node("grid").add<GridLayoutContainer>();
        for (int i = 0; i < 5; i++) _ = new Node("", grid.node);
        grid.column = 2;
        grid.layout();
        Assert.Equal([new(-0.5f, 1, 0), new(0.5f, 1, 0), new(-0.5f, 0, 0), new(0.5f, 0, 0), new(-0.5f, -1, 0)], grid.node.children.Select(static child => child.localPosition));
    }

    [Fact]
    public void shadows_reach_another_distance_only_for_a_while()
    {
        float usual = Render.shadowDistance;
        var scene = new Node("scene") { active = false };
        scene.add<LightingBehaviour>().shadowDistance = 12;
        scene.active = true;
        Assert.Equal(12, Render.shadowDistance);
        var animated = new Node("animated").add<ShadowDistanceUpdater>();
        animated.animate(new(7));
        t.run();
        Assert.Equal(7, Render.shadowDistance);
        animated.node.active = false;
        Assert.Equal(12, Render.shadowDistance);
        scene.active = false;
        Assert.Equal(usual, Render.shadowDistance);
    }

    [Fact]
    public void who_looks_at_something_follows_it()
    {
        var (target, eyes) = (new Node("target"), new Node("eyes").add<LookAt>());
        eyes.target = target;
        foreach (var place in new Vector3[] { new(3, 0, 4), new(-5, 0, 0) })
        {
            target.position = place;
            t.run();
            var seen = Vector3.Transform(Vector3.UnitZ, eyes.node.turn);
            Assert.True(Vector3.Distance(Vector3.Normalize(place), seen) < 0.001, $"It looks along {seen}");
        }
    }

    [Fact]
    public void what_a_skill_has_gathered_spreads_around_its_owner()
    {
        var markers = new Node("markers").add<CodeEffect_SphereRotate>();
        markers.container = new("container", markers.node);
        markers.children = [.. Enumerable.Range(0, 5).Select(i => new Node($"{i}", markers.container) { active = false })];
        markers.setStack(3);
        t.run(1);
        markers.setStack(2);
        t.run(0.39);
        Assert.Equal([true, true, false, false, false], markers.children.Select(static child => child.active));
        Assert.True(Vector3.Distance(new(0, 0, 1), markers.children[0].localPosition) < 0.1f);
        Assert.True(Vector3.Distance(new(0, 0, -1), markers.children[1].localPosition) < 0.2f);
    }
}
