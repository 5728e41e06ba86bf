using runtime.rune;

/// <summary>A page of the forge. The rune that lies there belongs to the window, and so do the lights that play around it.</summary>
[Templated]
public abstract class ForgePage : WindowPart<WindowReinforce>
{
    public WindowReinforce forge => window;
    protected Rune? curRune => forge.curRune;

    /// <summary>Shows the rune as it is now.</summary>
    public abstract void refresh();

    /// <summary>The player's gold has changed.</summary>
    public abstract void checkCost();

    protected static void describe(Rune rune, Text name, Text quality)
    {
        name.text = rune.template.fullName;
        quality.text = DBC.getDefname(DEFNAMES.RUNE_QUALITY, rune.quality);
        quality.color = Config.color.runeLights[(int)rune.quality];
    }

    /// <summary>How much it costs, in red if the player has less.</summary>
    protected static bool showCost(Text label, int cost)
    {
        bool isShort = Runtime.user.gold < cost;
        label.text = strutil.grouped(cost);
        label.color = isShort ? Config.color.red : Config.color.white;
        return isShort;
    }
}
