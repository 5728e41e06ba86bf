namespace tests.framework;

public sealed class PoolsTest
{
    readonly Loop loop = new(new TestHost());

    public PoolsTest()
    {
        TemplateClasses.add(typeof(PooledCell));
        Templates.load(new Dictionary<string, string> { ["component/cell"] = "<layer class=\"PooledCell\" size=\"10\"/>", ["skill/spark"] = "<layer size=\"10\"/>" });
        new Node("parts").add<PrefabUtil>();
        new Node("copies").add<PrefabHelper>();
        loop.frame(0);
        PrefabUtil.init();
        PrefabHelper.init();
    }

    [Templated]
    public sealed class PooledCell : Component;

    [Fact]
    public void parts_come_back_in_turn_and_keep_their_names()
    {
        PrefabUtil.register<PooledCell>("component", "cell");
        var first = PrefabUtil.get<PooledCell>(true)!;
        var second = PrefabUtil.get<PooledCell>(true)!;
        PrefabUtil.release(first);
        Assert.Equal((false, "parts/cell_0"), (first.node.shown, first.node.path));
        Assert.Same(first, PrefabUtil.get<PooledCell>(true));
        Assert.Equal((true, "cell_2"), (first.node.active, PrefabUtil.get<PooledCell>(true)!.node.name));

        second.node.destroy();
        loop.frame(0);
        PrefabUtil.release(second);
        Assert.Equal("cell_3", PrefabUtil.get<PooledCell>(true)!.node.name);

        PrefabUtil.release(first);
        PrefabUtil.init();
        loop.frame(0);
        Assert.False(first.alive);
        Assert.Null(PrefabUtil.get<PooledCell>(true));
    }

    [Fact]
    public void copies_are_made_ahead_and_find_their_way_back()
    {
        var scene = new Node("scene");
        PrefabHelper.prepare("skill", "spark", 2, isPackage: false);
        var first = PrefabHelper.get("skill", "spark", scene)!;
        Assert.Equal(("scene/spark", "skill", true), (first.path, first.tag, first.active));
        PrefabHelper.free(first);
        Assert.Equal(("copies/spark", false), (first.path, first.active));
        Assert.NotSame(first, PrefabHelper.get("skill", "spark", scene));
        Assert.Same(first, PrefabHelper.get("skill", "spark", scene));
        Assert.True(PrefabHelper.isInuse("skill", "spark"));

        var stranger = new Node("stranger", scene);
        PrefabHelper.free(stranger);
        Assert.Equal("scene/stranger", stranger.path);

        PrefabHelper.destroyByType("skill");
        loop.frame(0);
        Assert.Equal([stranger], scene.children);
    }
}
