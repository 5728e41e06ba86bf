public enum GRADIENT_TYPE { TEXT, IMAGE_VERITCAL, IMAGE_HORIZONTAL }

/// <summary>Lets the colours of the text or picture beside it run from one to another.</summary>
[Templated]
public sealed class GradientColor : Component
{
    public GRADIENT_TYPE type;
    public Color colorTop = Color.white;
    public Color colorBottom = Color.black;

    protected override void onStart()
    {
        if (node.get<Text>() is { } text) text.style = text.style with { top = colorTop, foot = colorBottom };
        if (node.get<Image>() is { } image) image.gradient = new(colorTop, colorBottom, across: type != GRADIENT_TYPE.IMAGE_VERITCAL);
    }
}
