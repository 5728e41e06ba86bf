namespace engine;

/// <summary>Changes how a whole branch of the interface looks and whether it takes input.</summary>
public sealed class Fader : Component
{
    /// <summary>Multiplies the alpha of everything below.</summary>
    public float alpha { get; set; } = 1;

    /// <summary>Brightness: under 1 it darkens, up to 2 it lights up.</summary>
    public float light { get; set; } = 1;

    /// <summary>Shows everything larger or smaller around the middle of the box. Touches still go by the real size.</summary>
    public float zoom { get; set; } = 1;

    /// <summary>How much of the colour is taken away, from 0 to 1.</summary>
    public float grey { get; set; }

    /// <summary>Off: nothing below takes clicks.</summary>
    public bool input { get; set; } = true;
}
