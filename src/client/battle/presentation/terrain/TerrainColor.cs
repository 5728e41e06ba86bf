using commdef;

/// <summary>The colours of the air and of everything that shines in a place, by the school that rules it.</summary>
[Templated]
public sealed class TerrainColor : Component
{
    /// <summary>How much of the air's colour lies on the land, in the shade and on the horizon.</summary>
    const float onLand = 0.35f, inShade = 0.3f, onHorizon = 0.45f;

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
        if (place.below<Air>(hidden: true).FirstOrDefault() is { } air)
            air.light = air.light with { fog = now.fog, rimColor = now.emission, shadeColor = Color.mix(air.light.shadeColor, now.fog, inShade) };
        foreach (var image in place.below<SpaceImage>(hidden: true)) image.color = image.node.name switch
        {
            "shine" or "middle" => now.emission.withAlpha(image.color.a),
            "horizon" => now.fog.withAlpha(onHorizon),
            "ground" or "distance" => image.color * Color.mix(Color.white, pure(now.fog), onLand),
            _ => image.color,
        };
        foreach (var lamp in place.below<Lamp>(hidden: true)) lamp.color = now.emission;
        foreach (var motes in place.below<Motes>(hidden: true)) motes.color = now.emission;
    }

    /// <summary>Its strongest part is full, so that it colours without darkening.</summary>
    static Color pure(Color color)
    {
        float strongest = Math.Max(color.r, Math.Max(color.g, color.b));
        return strongest <= 0 ? Color.white : new(color.r / strongest, color.g / strongest, color.b / strongest);
    }
}
