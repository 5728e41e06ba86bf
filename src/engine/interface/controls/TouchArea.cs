namespace engine;

/// <summary>Shows nothing but takes touches all over its box.</summary>
public sealed class TouchArea : Graphic
{
    public TouchArea() => hit = true;
    protected override void build(Quads into) { }
}
