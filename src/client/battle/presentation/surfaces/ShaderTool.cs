/// <summary>The names by which shaders know their values.</summary>
public static class ShaderTool
{
    public const string color = "_Color", lightness = "_Lightness", alpha = "_Alpha", grey = "_Grey", emissionColor = "_EmissionColor", reality = "_Reality", patternPlace = "_MainTex_ST";

    const int opaque = 2000;

    /// <summary>Lets what lies behind a surface show through, or no longer.</summary>
    public static void changePBRBlend(Material material, bool transparent) => material.queue = transparent ? Material.transparent : opaque;
}
