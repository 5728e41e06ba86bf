/// <summary>Raises or lowers the light of a picture: its darkest and its brightest parts, from 0 to 255, and what lies between.</summary>
[Templated]
public sealed class ImageColorLevel : Component
{
    public int black, white = 255;
    public float gamma = 1;
    public bool active;

    Image? image;
    Material? mat, initMat;

    protected override void onStart()
    {
        if (Config.graphic is not { } graphic) return;
        mat = graphic.uiColorLevel.copy();
        image = node.get<Image>();
        initMat = image?.material;
    }

    protected override void onFrame()
    {
        if (image == null || mat == null) return;
        image.material = active ? mat : initMat;
        mat.set("_inBlack", black);
        mat.set("_inGamma", gamma);
        mat.set("_inWhite", white);
    }
}
