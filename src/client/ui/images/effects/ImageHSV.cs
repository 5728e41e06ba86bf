/// <summary>Turns the colours of a picture, by degrees, and makes them stronger or weaker.</summary>
[Templated]
public sealed class ImageHSV : Component
{
    public int hue;
    public float saturation = 1, value = 1, alpha = 1;

    Material? material;

    protected override void onStart()
    {
        if (node.get<Image>() is { } image) material = image.material ??= new("ui_hsv");
    }

    protected override void onFrame()
    {
        if (material == null) return;
        material.set("_Hue", hue);
        material.set("_Saturation", saturation);
        material.set("_Value", value);
        material.set("_Alpha", alpha);
    }
}
