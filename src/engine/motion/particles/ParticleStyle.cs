using System.Xml.Linq;

namespace engine;

/// <summary>A smallest and a largest value, between which each particle gets its own.</summary>
public readonly record struct Between(float low, float high)
{
    internal static Between read(XElement e, string name, float otherwise) =>
        e.numbers(name) is { } found ? new(found[0], found[^1]) : new(otherwise, otherwise);

    public float pick(Random random) => float.Lerp(low, high, random.NextSingle());
}

/// <summary>How the particles of one kind are born, fly and fade. Lengths are units of the box, times are seconds.</summary>
public sealed class ParticleStyle
{
    public string art { get; }
    /// <summary>So many can fly at the same time.</summary>
    public int most { get; }
    /// <summary>New ones at once when it is played, and in each second after that.</summary>
    public int burst { get; }
    public float rate { get; }
    /// <summary>How long new ones come; 0 means for ever, from the moment it is shown.</summary>
    public float duration { get; }

    public Between life { get; }
    public Between size { get; }
    public Between speed { get; }
    /// <summary>In degrees: 0 flies to the right, 90 up.</summary>
    public Between angle { get; }
    public Between spin { get; }
    /// <summary>How far it swings to both sides on its way.</summary>
    public float sway { get; }
    public float fall { get; }
    /// <summary>Part of the speed that it loses in a second.</summary>
    public float drag { get; }
    /// <summary>Where they are born, in parts of the box from its lower left corner.</summary>
    public Area from { get; }
    /// <summary>Colours from birth to end, multiplied with one of the tints.</summary>
    public Color[] colors { get; }
    public Color[] tints { get; }
    public bool light { get; }

    static readonly string[] attributes =
        ["name", "art", "burst", "rate", "duration", "life", "size", "speed", "angle", "spin", "sway", "fall", "drag", "from", "colors", "tints", "light"];

    internal ParticleStyle(XElement e, Colors theme)
    {
        e.only(attributes);
        string word(string key, string otherwise) => e.Attribute(key)?.Value ?? otherwise;
        art = word("art", "mote");
        burst = (int)e.number("burst", 0);
        rate = e.number("rate", 0);
        duration = e.number("duration", 0);
        life = Between.read(e, "life", 1);
        size = Between.read(e, "size", 16);
        speed = Between.read(e, "speed", 0);
        (angle, spin) = (e.Attribute("angle") == null ? new(0, 360) : Between.read(e, "angle", 0), Between.read(e, "spin", 0));
        sway = e.number("sway", 0);
        fall = e.number("fall", 0);
        drag = e.number("drag", 0);
        from = e.numbers("from") is { Length: 4 } area ? new(area[0], area[1], area[2], area[3]) : new(0.5f, 0.5f, 0, 0);
        (colors, tints) = (theme.gradient(word("colors", "white white/0")), theme.gradient(word("tints", "white")));
        light = word("light", "no") == "yes";
        if (size.high <= 0 || life.low <= 0) throw new FormatException("particles need a size and a life above 0");
        most = Math.Clamp(burst + (int)MathF.Ceiling(rate * life.high), 1, 2000);
    }
}
