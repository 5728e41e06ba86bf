/// <summary>The names by which shaders know their values.</summary>
public static class ShaderTool
{
    public const string color = "_Color", lightness = "_Lightness", alpha = "_Alpha", grey = "_Grey", emissionColor = "_EmissionColor", reality = "_Reality",
        patternPlace = "_MainTex_ST";

    /// <summary>The shader that draws a dark line around figures.</summary>
    public const string outline = "outline";

    const int opaque = 2000;

    /// <summary>A copy that does not show the inside of a creature when one can look through it.</summary>
    public static Material copyFront(Material material) => material.copy(material.faces == Faces.both ? Faces.front : material.faces);

    /// <summary>Lets what lies behind a surface show through, or no longer.</summary>
    public static void changePBRBlend(Material material, bool transparent) => material.queue = transparent ? Material.transparent : opaque;
}
