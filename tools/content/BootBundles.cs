namespace content;

/// <summary>The client opens these bundles when it starts, so they exist even while nobody has packed anything into them.</summary>
sealed class BootBundles : IContentKind
{
    static readonly string[] paths =
    [
        "boot", "config", "json", "dbc", "shader", "alone", "background", "ui_image", "efx_image", "efx", "ui_anim", "material", "animator",
        "atlas/map", "atlas/symbol", "atlas/chara", "atlas/skill", "atlas/shop", "atlas/challenge", "atlas/rune", "atlas/trophy", "atlas/portrait",
        "atlas/common", "atlas/relic", "atlas/banner", "emoji/miner",
        "prefab/common", "prefab/renderer", "prefab/component", "prefab/uieffect", "prefab/panel", "prefab/window",
        "prefab/effect/common", "prefab/skill/common", "prefab/effect/external", "prefab/skill/external",
    ];

    public void pack(Pack into)
    {
        foreach (var path in paths) into.bundle(path);
    }
}
