using commdef;

/// <summary>What floats over the kettle.</summary>
[Templated]
public sealed class KettlePicture : Component
{
    [Part] Image icon;
    [Part] RuneSymbol runeSymbol;
    [Part] Node plusObj;

    /// <summary>Nothing yet: it asks to be touched.</summary>
    public void showNothing() => show(null);

    public void showRune(int type, RUNE_QUALITY quality)
    {
        show(null);
        plusObj.active = false;
        runeSymbol.setStyle(type, RUNE_SLOT.RS_2, quality);
    }

    public void show(Sprite? sprite)
    {
        runeSymbol.node.active = false;
        (icon.sprite, icon.gradient) = (sprite, null);
        icon.node.active = sprite != null;
        plusObj.active = sprite == null;
    }

    /// <summary>The sign of a kind of runes, in the colour of a quality.</summary>
    public void showSign(int type, RUNE_QUALITY quality)
    {
        RuneSymbol.showSign(icon, DBC.runes[type].display, quality);
        runeSymbol.node.active = false;
        icon.node.active = true;
        plusObj.active = false;
    }
}
