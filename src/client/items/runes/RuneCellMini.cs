/*
 * Shows a found rune with its stars; a "checked" decoration of 1 fades it and disables its button,
 * and other values undo both.
 */
using runtime.loot;

/// <summary>A rune that was found.</summary>
public sealed class RuneCellMini : ChoiceItem
{
    const float gone = 0.2f;

    [Part] RuneSymbol symbol;
    [Part] CountBar starBar;
    Fader? cgroup;

    public override void refresh()
    {
        if (data is not LootableRune loot) return;
        symbol.setRune(loot.rune);
        starBar.count = loot.rune.star;
    }

    public override void decorate(string decorater, int value)
    {
        if (decorater != "checked") return;
        // Looked up or added once and then kept; the symbol must have a parent by then.
        cgroup ??= symbol.node.parent!.get<Fader>() ?? symbol.node.parent!.add<Fader>();
        cgroup.alpha = value == 1 ? gone : 1;
        if (button != null) button.disabled = value == 1;
    }
}
