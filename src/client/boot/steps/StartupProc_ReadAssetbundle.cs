/// <summary>Opens the bundles that are needed all the time, once in the run of the program.</summary>
public sealed class StartupProc_ReadAssetbundle : StartupProc
{
    static readonly string[] preloadABNames =
    [
        "shader", "alone", "background", "ui_image", "efx_image", "efx", "ui_anim", "atlas/map", "atlas/symbol", "atlas/chara", "atlas/skill",
        "atlas/shop", "atlas/challenge", "atlas/rune", "atlas/trophy", "atlas/portrait", "material", "animator", "prefab/common", "prefab/renderer",
        "prefab/component", "prefab/uieffect", "prefab/panel", "prefab/window", "prefab/effect/common", "prefab/skill/common",
        "prefab/effect/external", "prefab/skill/external",
    ];

    /// <summary>Moves on before the bundle is opened, because one that is open already calls back at once.</summary>
    static int preloadABIndex;

    public override void start()
    {
        screen.show(LOADING_SCREEN_TYPE.TEXT_AND_BAR, true);
        screen.setText(DBC.getBootText("reading_assets"));
        loadNextAssetBundle();
    }

    void loadNextAssetBundle()
    {
        int count = preloadABNames.Length;
        if (preloadABIndex == count)
        {
            setComplete(new StartupProc_InitPrefabs());
            return;
        }
        string name = preloadABNames[preloadABIndex++];
        screen.setText(strutil.param(DBC.getBootText("reading_assets_progress"), preloadABIndex, count));
        screen.setProgress(preloadABIndex * 0.5f / count);
        AssetBundleLoader.loadAssetBundleAsync(name, loadNextAssetBundle);
    }
}
