/// <summary>Whoever is summoned to this spot is but an image at first, as in a mirror. An animation makes it real.</summary>
[Templated]
public sealed class SummoningChara : Component, IAnimated
{
    static readonly Material mirrorMaterial = new("skin");

    float reality = 1;
    CharacterConfig? summoned;

    public void animate(Vector4 value) => reality = value.X;

    protected override void onFrame()
    {
        if (summoned != null && (reality >= 1 || summoned.node.parent != node)) wake();
        if (reality >= 1) return;
        if (summoned == null)
        {
            if (node.children.Count == 0 || node.children[^1].get<CharacterConfig>() is not { } placed) return;
            summoned = placed;
            summoned.replaceMat(mirrorMaterial, keepTexture: true);
        }
        foreach (var material in summoned.figure.materials) material.set(ShaderTool.reality, reality);
    }

    void wake()
    {
        if (summoned is { alive: true }) summoned.revertMat();
        summoned = null;
    }
}
