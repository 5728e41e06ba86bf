using commdef;

/// <summary>A stone that changes runes: its kind and quality, and the sign of the runes that it is for.</summary>
[Templated]
public sealed class GemSymbol : Component
{
    [Part] Image bg, icon;

    /// <param name="runeType">Below 1 for any.</param>
    /// <param name="oldVersion">It is for one slot only; such stones are no longer made.</param>
    public void update(int gemType, int quality, int runeType, bool oldVersion)
    {
        if (backgrounds(gemType, oldVersion) is not { } pictures) return;
        ((Box)node).fitAround();
        var graphic = Config.graphic;
        bg.sprite = pictures[quality];
        icon.node.active = true;
        icon.sprite = runeType < 1 ? Config.sprite.iconQuestion : Atlas.rune?.get($"icon_rune_{DBC.runes[runeType].display}_white");
        icon.node.localAngles = (oldVersion ? graphic.stoneRotationsOld : graphic.stoneRotations)[gemType];
        icon.node.localPosition = (oldVersion ? graphic.stonePositionsOld : graphic.stonePositions)[gemType];
    }

    /// <summary>The buyer chooses what it is for.</summary>
    public void setAlmighty(int gemType, int quality)
    {
        if (backgrounds(gemType, false) is not { } pictures) return;
        bg.sprite = pictures[quality];
        icon.node.active = false;
    }

    static List<Sprite>? backgrounds(int gemType, bool isOld)
    {
        var all = Config.sprite;
        return (STONE_TYPE)gemType switch
        {
            STONE_TYPE.STONE_AMPLIFIER => all.amplifiers,
            STONE_TYPE.STONE_CONVERTER => all.converters,
            STONE_TYPE.STONE_REFORGER => isOld ? all.reforgersOld : all.reforgers,
            STONE_TYPE.STONE_RESETER => isOld ? all.resetersOld : all.reseters,
            _ => null,
        };
    }
}
