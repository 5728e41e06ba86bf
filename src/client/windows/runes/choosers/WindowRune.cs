/*
 * Shows the rune given as initParam in a panel that onAwake creates once; with another parameter,
 * onOpen leaves the panel untouched.
 */
using runtime.rune;

/// <summary>A rune that somebody shows around.</summary>
public sealed class WindowRune : WindowBase
{
    [Part] Node panelAnchor;

    PanelRune panel;

    protected override void onAwake()
    {
        base.onAwake();
        panel = PanelBase.create<PanelRune>("panel_rune", panelAnchor);
    }

    protected override void onOpen()
    {
        if (initParam is not Rune rune) return;
        panel.visible = true;
        panel.showRune(rune);
    }
}
