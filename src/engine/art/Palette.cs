namespace engine;

/// <summary>How a material meets the light.</summary>
enum Finish
{
    /// <summary>Body, dark outline and shadow.</summary>
    solid,
    /// <summary>One plain colour without outline, for shine and shade on top of a solid part.</summary>
    flat,
    /// <summary>Gives light itself: a glow in its dark colour takes the place of the shadow.</summary>
    lit,
}

/// <summary>The colours of one material, from the lit top to the shaded foot.</summary>
sealed class Palette(Color[] colors, Finish finish = Finish.solid, Color? detail = null)
{
    static readonly Color night = new(0.07f, 0.03f, 0.09f);

    public readonly Color[] colors = colors;
    public readonly Finish finish = finish;
    public readonly Color light = colors[0], middle = colors[colors.Length / 2], dark = colors[^1];
    /// <summary>Small bright parts such as the eyes of a monster.</summary>
    public readonly Color detail = detail ?? colors[0];

    /// <summary>Outline colour: nearly black, but tinted like the material, so that icons never look cut out of paper.</summary>
    public readonly Color ink = Color.mix(colors[^1], night, 0.78f);

    public bool flat => finish == Finish.flat;
}
