using runtime.rune;

/// <summary>A rune in the row of a plan; an empty place shows nothing.</summary>
public sealed class PlanRuneRenderer : ListItem
{
    [Part] Image icon;

    public override void refresh()
    {
        var rune = data as Rune;
        icon.node.active = rune != null;
        if (rune != null) RuneSymbol.showSign(icon, rune.template.display, rune.quality);
    }
}
