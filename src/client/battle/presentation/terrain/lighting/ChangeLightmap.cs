using lighting;

/// <summary>Stands in a place and shows it in one of the lights that are stored for it.</summary>
[Templated]
public sealed class ChangeLightmap : Component
{
    /// <summary>Of the place that came last.</summary>
    public static ChangeLightmap? instance { get; private set; }

    public string sceneName = "", lightmapName = "";
    public bool loadOnAwake;

    readonly Dictionary<SpaceImage, Color> ownColors = [];
    Air? air;
    Light ownLight;
    LightmapConfig? stored;

    public LightingScenarioData? lightingScenariosData { get; private set; }

    Node place => node.parent ?? node;

    protected override void onAwake()
    {
        instance = this;
        foreach (var image in place.below<SpaceImage>(hidden: true)) ownColors[image] = image.color;
        air = place.below<Air>(hidden: true).FirstOrDefault();
        if (air != null) ownLight = air.light;
        if (loadOnAwake) Load();
    }

    protected override void onRemoved()
    {
        if (instance == this) instance = null;
    }

    public void Load(string folderName)
    {
        lightmapName = folderName;
        Load();
    }

    /// <summary>A light that is not stored is the place's own.</summary>
    public void Load()
    {
        if (air == null) return;
        stored ??= ResourceManager.loadLightmap(sceneName, new("lights", node) { active = false });
        lightingScenariosData = Array.Find(stored?.lightmaps ?? [], light => light.name == lightmapName);
        foreach (var (image, color) in ownColors) image.color = color;
        air.light = lightingScenariosData?.light ?? ownLight;
        foreach (var lamp in place.below<Lamp>(hidden: true)) lamp.factor = lightingScenariosData?.lamps ?? 1;
        foreach (var info in lightingScenariosData?.rendererInfos ?? [])
        {
            if (place.find(info.path)?.get<SpaceImage>() is { } image) image.color = info.color;
        }
    }
}
