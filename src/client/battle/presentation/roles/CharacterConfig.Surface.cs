public sealed partial class CharacterConfig
{
    public const string emission = "_EmissionColor";
    const string light = "_Lightness", outline = "outline";
    const float flashTime = 0.15f;

    /// <summary>Below it the creature loses its own light too.</summary>
    const float dark = 0.5f;

    static readonly Vector4 hitFlash = new(0.5f, 0.1f, 0, 0);

    Material[]? originMats;
    float _lightness = 1;

    Values overrides => body.overrides ??= new();

    public bool matReplaced => originMats != null;

    /// <summary>Turns it to stone, ice or air. Its outline stays.</summary>
    /// <param name="keepTexture">The colours of the creature show through.</param>
    public void replaceMat(Material material, bool keepTexture)
    {
        originMats ??= body.materials;
        body.materials = [.. originMats.Select(own => own.shader == outline ? own : dress(own, material, keepTexture))];
    }

    static Material dress(Material own, Material material, bool keepTexture)
    {
        var dressed = own.copy();
        dressed.queue = material.queue;
        foreach (string name in surfaceNames) dressed.set(name, material.values.find(name) ?? (name == "_Grey" ? Vector4.Zero : Vector4.One));
        if (!keepTexture) dressed.set("_Grey", 1);
        return dressed;
    }

    static readonly string[] surfaceNames = ["_Color", "_Grey", "_Alpha"];

    public void revertMat()
    {
        if (originMats == null) return;
        body.materials = originMats;
        originMats = null;
        hittedEmissionRecover();
    }

    /// <summary>A blow makes it glow for a moment.</summary>
    public void playHittedEmission()
    {
        if (matReplaced) return;
        cancel(hittedEmissionRecover);
        overrides.set(emission, hitFlash);
        later(flashTime, hittedEmissionRecover);
    }

    public void hittedEmissionRecover()
    {
        if (matReplaced) return;
        body.overrides?.remove(emission);
        foreach (var gradient in emissions) gradient.apply();
    }

    public void startColorEmission() => setEmissionColor(Color.white);
    public void setEmissionColor(Color color) => overrides.set(emission, new(color.r, color.g, color.b, 0));
    public void endColorEmission() => body.overrides?.remove(emission);

    public void setLightness(float value)
    {
        if (value == _lightness) return;
        _lightness = value;
        overrides.set(light, new(value));
        if (value >= dark) hittedEmissionRecover();
        else overrides.set(emission, Vector4.Zero);
    }

    /// <summary>Before the pool takes it back.</summary>
    public void dispose()
    {
        revertMat();
        cancel(hittedEmissionRecover);
        enableParts(true);
        foreach (var gradient in emissions) gradient.clear();
        body.overrides?.clear();
        _lightness = 1;
    }
}
