using commdef;
using runtime.rune;

/// <summary>A rune: its stone with a stud for its slot, and the sign of its set in the light of its quality.</summary>
[Templated]
public sealed class RuneSymbol : Component
{
    /// <summary>The last quality shines in many colours.</summary>
    public static Gradient rainbow => new(Art.colors.get("radiance_left"), Art.colors.get("radiance_right"), across: true);

    static readonly string[] QUALITY_NAME = ["white", "green", "blue", "purple", "orange", "radiant"];
    /// <summary>How far the stud of each slot is turned from the top, in degrees.</summary>
    static readonly float[] lineRotates = [60, 0, -60, 120, 180, -120];
    static readonly Color dim = new(0.5f, 0.5f, 0.5f);

    [Part] Image bg, icon, socket;
    [Part] Box socketRect;

    bool _selected;

    public Rune? data { get; private set; }

    /// <summary>Nothing hides it.</summary>
    public void setRune(Rune? rune)
    {
        data = rune;
        node.active = rune != null;
        if (rune != null) draw(rune.template.display, rune.slot, rune.quality);
    }

    /// <summary>A rune of which only this is known; a kind below 1 is any.</summary>
    public void setStyle(int type, RUNE_SLOT runeSlot, RUNE_QUALITY quality)
    {
        node.active = true;
        draw(type < 1 ? "unknow" : DBC.runes[type].display, runeSlot, quality);
    }

    void draw(string display, RUNE_SLOT slot, RUNE_QUALITY quality)
    {
        ((Box)node).fitAround();
        int place = (int)slot - 1;
        bg.sprite = Atlas.symbol?.get($"bg_rune_stone_{(int)slot}_{QualityFrame.palette(quality)}");
        bg.gradient = quality == RUNE_QUALITY.RQ_RADIANT ? rainbow : null;
        showSign(icon, display, quality);
        socket.sprite = place % 2 == 0 ? Config.sprite.runeSocketOdd : Config.sprite.runeSocketEven;
        socket.color = Config.color.runeLights[(int)quality];
        socketRect.localAngles = new(0, 0, lineRotates[place]);
    }

    public static void showSign(Image icon, string display, RUNE_QUALITY quality)
    {
        bool radiant = quality == RUNE_QUALITY.RQ_RADIANT;
        icon.sprite = Atlas.rune?.get($"icon_rune_{display}_{QUALITY_NAME[(int)quality]}");
        icon.gradient = radiant ? rainbow : null;
    }

    public bool selected
    {
        get => _selected;
        set
        {
            _selected = value;
            bg.color = icon.color = value ? dim : Color.white;
            if (value) AudioManager.playUISound(Config.audio.runeClick);
        }
    }
}
