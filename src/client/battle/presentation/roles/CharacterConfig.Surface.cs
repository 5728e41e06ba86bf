public sealed partial class CharacterConfig
{
    const float flashTime = 0.15f;

    /// <summary>Below it the creature loses its own light too.</summary>
    const float dark = 0.5f;

    static readonly Color hitFlash = new(0.5f, 0.1f, 0);

    MaterialPropertyMask? propertyMask;
    Material[]? originMats;
    float _lightness = 1;

    MaterialPropertyMask _propertyMask => propertyMask ??= new(body);

    public bool matReplaced => originMats != null;

    /// <summary>Turns it to stone, ice or air. Its outline stays.</summary>
    /// <param name="keepTexture">The colours of the creature show through.</param>
    public void replaceMat(Material material, bool keepTexture)
    {
        originMats ??= body.materials;
        body.materials = [.. originMats.Select(own => own.shader == ShaderTool.outline ? edge(own, material) : dress(own, material, keepTexture))];
    }

    /// <summary>Of somebody who can be looked through it comes after him, so that it does not darken him from behind.</summary>
    static Material edge(Material own, Material material)
    {
        if (material.queue < Material.transparent) return own;
        var thin = own.copy();
        thin.queue = material.queue;
        thin.set(ShaderTool.alpha, material.get(ShaderTool.alpha));
        return thin;
    }

    static Material dress(Material own, Material material, bool keepTexture)
    {
        var dressed = ShaderTool.copyFront(own);
        (dressed.queue, dressed.isWhole) = (material.queue, true);
        foreach (string name in surfaceNames) dressed.set(name, material.values.find(name) ?? (name == ShaderTool.grey ? Vector4.Zero : Vector4.One));
        if (!keepTexture) dressed.set(ShaderTool.grey, 1);
        return dressed;
    }

    static readonly string[] surfaceNames = [ShaderTool.color, ShaderTool.grey, ShaderTool.alpha, ShaderTool.reality];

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
        setEmissionColor(hitFlash);
        later(flashTime, hittedEmissionRecover);
    }

    public void hittedEmissionRecover()
    {
        if (matReplaced) return;
        endColorEmission();
        foreach (var gradient in emissions) gradient.apply();
    }

    public void startColorEmission() => setEmissionColor(Color.white);

    public void setEmissionColor(Color color)
    {
        _propertyMask.setColor(ShaderTool.emissionColor, color);
        _propertyMask.update();
    }

    public void endColorEmission()
    {
        _propertyMask.remove(ShaderTool.emissionColor);
        _propertyMask.update();
    }

    public void setLightness(float value)
    {
        if (value == _lightness) return;
        _lightness = value;
        _propertyMask.setFloat(ShaderTool.lightness, value);
        if (value >= dark) hittedEmissionRecover();
        else setEmissionColor(Color.black);
        _propertyMask.update();
    }

    /// <summary>Before the pool takes it back.</summary>
    public void dispose()
    {
        revertMat();
        cancel(hittedEmissionRecover);
        enableParts(true);
        foreach (var gradient in emissions) gradient.clear();
        propertyMask?.dispose();
        _lightness = 1;
    }
}
