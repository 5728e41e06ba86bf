/*
 * Shows the relic given as initParam in a panel that is created once in onAwake, with operating it
 * switched off, and filled again on each opening.
 */
using runtime.relic;

/// <summary>A relic that somebody shows around.</summary>
public sealed class WindowRelic : WindowBase
{
    [Part] Node panelAnchor;

    PanelRelic panel;

    protected override void onAwake()
    {
        base.onAwake();
        panel = PanelBase.create<PanelRelic>("panel_relic", panelAnchor);
        panel.cantOperate = true;
    }

    protected override void onOpen()
    {
        if (initParam is not Relic relic) return;
        panel.visible = true;
        panel.showRelic(relic);
    }
}
