namespace engine;

/// <summary>Shows nothing but takes touches all over its box.</summary>
public sealed class TouchArea : Graphic
{
    public TouchArea() => hit = true;
    protected override void build(Quads into) { }

    /// <summary>Makes sure that touches reach a control anywhere on its box: through its own picture, or through a new area.</summary>
    public static void cover(Node control)
    {
        if (control.get<Graphic>() is { } picture) picture.hit = true;
        else control.add<TouchArea>();
    }
}
