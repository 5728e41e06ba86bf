/// <summary>Lets an animation fade the thing or the creature that it belongs to. Others of its kind stay as they are.</summary>
[Templated]
public sealed class MaterialAlpha : Component, IAnimated
{
    public float alpha = 1;

    MeshView? targetRenderer;
    Material[] newMat = [];
    float _alpha = 1;
    bool isTransparent;

    protected override void onStart()
    {
        targetRenderer = node.get<MeshView>() ?? node.above<CharacterConfig>()?.figure;
        if (targetRenderer != null) targetRenderer.materials = newMat = [.. targetRenderer.materials.Select(ShaderTool.copyFront)];
    }

    public void animate(Vector4 value) => alpha = value.X;

    protected override void onFrame() => setAlpha(alpha);

    public void setAlpha(float value)
    {
        if (newMat.Length == 0 || value == _alpha) return;
        _alpha = value;
        // An outline is a dark shell that would show through.
        foreach (var material in newMat) material.set(ShaderTool.alpha, material.shader == ShaderTool.outline && value < 1 ? 0 : value);
        if (value < 1 == isTransparent) return;
        isTransparent = value < 1;
        foreach (var material in newMat) ShaderTool.changePBRBlend(material, isTransparent);
    }
}
