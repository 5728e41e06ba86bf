/// <summary>Shows a picture of an atlas by its name: "symbol/rect".</summary>
[Templated]
public sealed class ImageLoader : Component
{
    public string url = "";

    protected override void onStart()
    {
        if (node.get<Image>() is { } image) image.sprite = Atlas.getSprite(url);
    }
}
