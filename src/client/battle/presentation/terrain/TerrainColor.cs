using commdef;

/// <summary>The colours of the air and of everything that shines in a place, by the school that rules it.</summary>
[Templated]
public sealed class TerrainColor : Component
{
    const string shining = "shine", horizon = "horizon";
    const float haze = 0.55f;

    public Color fogFire, fogWater, fogWood, fogLight, fogDark;
    public Color emissionFire, emissionWater, emissionWood, emissionLight, emissionDark;

    public void set(SCHOOL school)
    {
        (Color fog, Color emission)? colors = school switch
        {
            SCHOOL.SCH_WATER => (fogWater, emissionWater),
            SCHOOL.SCH_FIRE => (fogFire, emissionFire),
            SCHOOL.SCH_WOOD => (fogWood, emissionWood),
            SCHOOL.SCH_LIGHT => (fogLight, emissionLight),
            SCHOOL.SCH_DARK => (fogDark, emissionDark),
            _ => null,
        };
        var place = node.above<TerrainList>()?.node;
        if (colors is not { } now || place == null) return;
        if (place.below<Air>(hidden: true).FirstOrDefault() is { } air) air.light = air.light with { fog = now.fog };
        foreach (var image in place.below<SpaceImage>(hidden: true))
            if (image.node.name == shining) image.color = now.emission.withAlpha(image.color.a);
            else if (image.node.name == horizon) image.color = now.fog.withAlpha(haze);
        foreach (var lamp in place.below<Lamp>(hidden: true)) lamp.color = now.emission;
        foreach (var motes in place.below<Motes>(hidden: true)) motes.color = now.emission;
    }
}
