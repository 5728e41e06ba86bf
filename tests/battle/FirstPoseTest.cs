namespace tests.battle;

/// <summary>Whoever comes into a battle is never seen as he will stand there later.</summary>
public sealed class FirstPoseTest
{
    [Fact]
    public void great_ones_fall_from_the_sky_from_their_first_frame_on()
    {
        GameTables.load();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        var loop = new Loop(new TestHost());
        var node = Templates.copy(Templates.find("character/hollowgrum/hollowgrum_wood")!, null)!;
        node.active = false;
        loop.frame(0.02);
        node.active = true;
        node.below<Animator>().Single().trigger("spawn");
        loop.frame(0);
        Assert.True(node.below<Figure>().Single().pose.bones[(int)Bone.root].offset.Y > 5);
    }
}
