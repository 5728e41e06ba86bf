/// <summary>In a mask it shows what lies around the opening: the dark around a spotlight.</summary>
[Templated]
public sealed class CutoutMaskImage : Image
{
    public CutoutMaskImage() => outside = true;
}
