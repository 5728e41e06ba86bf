/// <summary>Puts its children one after the other, each a little further, more turned and larger than the one before, as chance will have it.</summary>
[Templated]
public sealed class LayoutContainer : Component
{
    public Vector3 positionDelta, rotationDelta, scaleDelta, positionRandom, rotationRandom, scaleRandom;

    protected override void onAwake() => layout();

    public void layout()
    {
        var (place, angles, scale) = (Vector3.Zero, Vector3.Zero, Vector3.One);
        foreach (var child in node.children)
        {
            child.localPosition = place;
            child.localAngles = angles;
            child.localScale = scale;
            place += positionDelta + positionRandom * chance();
            angles += rotationDelta + rotationRandom * chance();
            scale += scaleDelta + scaleRandom * chance();
        }
    }

    static Vector3 chance() => new(spread(), spread(), spread());
    static float spread() => Random.Shared.NextSingle() * 2 - 1;
}
