/// <summary>Lets patterns flow as bones turn: sideways with a turn around x, onward with one around y.</summary>
[Templated]
public sealed class UVAnimator : Component
{
    /// <summary>Degrees that move a pattern by its own length.</summary>
    const float length = 100;

    [Part] Node[] dummyBones = [];
    [Part] MeshView[] uvRenders = [];

    MaterialPropertyMask[] uvMasks = [];

    protected override void onAwake()
    {
        if (dummyBones.Length == uvRenders.Length) uvMasks = [.. uvRenders.Select(static surface => new MaterialPropertyMask(surface))];
        else Log.printError($"{node.name}: {dummyBones.Length} bones cannot move {uvRenders.Length} surfaces");
    }

    protected override void onFrame()
    {
        for (int i = 0; i < uvMasks.Length; i++)
        {
            var angles = dummyBones[i].localAngles;
            uvMasks[i].setVector(ShaderTool.patternPlace, new(1, 1, signed(angles.X) / length, -signed(angles.Y) / length));
            uvMasks[i].update();
        }
    }

    static float signed(float degrees) => degrees > 180 ? degrees - 360 : degrees;

    protected override void onDisable()
    {
        foreach (var mask in uvMasks) mask.dispose();
    }
}
