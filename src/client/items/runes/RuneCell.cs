/*
 * Shows a rune that comes bare or inside loot, and hides the level, stars and light when there is
 * none. Cards and equipment slots also use levelOf.
 */
using System.Globalization;
using runtime.loot;
using runtime.rune;

/// <summary>A rune in the bag.</summary>
public sealed class RuneCell : GearCell
{
    [Part] RuneSymbol symbol;
    [Part] Text levelLabel;
    [Part] Image lightBg, starImage;

    public override void refresh()
    {
        var rune = data as Rune ?? (data as LootableRune)?.rune;
        levelLabel.node.active = starImage.node.active = lightBg.node.active = rune != null;
        symbol.setRune(rune);
        // Stands before the null check so that an empty place is passed on too.
        showState(rune);
        if (rune == null) return;
        levelLabel.text = levelOf(rune);
        lightBg.sprite = QualityFrame.of(rune.quality);
        starImage.sprite = Config.sprite.stars[rune.star];
    }

    /// <summary>
    /// Level 12 gives +12, and level 0 an empty text.
    /// </summary>
    public static string levelOf(Rune rune) => rune.level > 0 ? "+" + rune.level.ToString(CultureInfo.InvariantCulture) : "";
}
