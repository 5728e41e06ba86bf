/// <summary>Any polygon whose sides do not cross.</summary>
public sealed class MaskedImage : BaseImage
{
    /// <summary>In parts of the size, from the lower left corner.</summary>
    public Vector2[] points = [];

    protected override void form(Shape shape)
    {
        var size = box.size;
        shape.polygon(Array.ConvertAll(points, point => (point - new Vector2(0.5f)) * size));
    }
}
