/// <summary>Lets an animation change the colour of the picture beside it, or a value of its material.</summary>
[Templated]
public sealed class UIMaterialModifier : Component, IAnimated
{
    /// <summary>A value of the material, such as "_Hue"; empty for the colour of the picture.</summary>
    public string property = "";

    Image? m_Image;

    protected override void onAwake()
    {
        m_Image = node.get<Image>();
        // Others may show the same material without moving.
        if (m_Image?.material is { } shared) m_Image.material = shared.copy();
    }

    void IAnimated.animate(Vector4 value)
    {
        if (m_Image == null) return;
        if (property == "") m_Image.color = new(value.X, value.Y, value.Z, value.W);
        else m_Image.material?.set(property, value);
    }
}
