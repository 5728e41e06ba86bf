using commdef;
using dbc;

/// <summary>The game of an event, in the window that shows it. Each is made when it is first needed.</summary>
/// <param name="isExpired">The event is over: only what was made there is shown.</param>
sealed class FairGames(Node anchor, bool isExpired = false)
{
    readonly Dictionary<Type, PanelBase> panels = [];

    /// <summary>Null if the window has not needed it yet.</summary>
    public T? find<T>() where T : PanelBase => (T?)panels.GetValueOrDefault(typeof(T));

    T make<T>(string template, string name) where T : PanelBase
    {
        if (find<T>() is { } known) return known;
        var panel = PanelBase.create<T>(template, anchor);
        panel.node.name = name;
        if (panel is WorkshopPanel workshop) workshop.isExpired = isExpired;
        panels[typeof(T)] = panel;
        return panel;
    }

    public void show(LoopeventTemplate row)
    {
        hide();
        switch (row.game)
        {
            case LOOPEVENT_TYPE.LET_CUSTOM_RUNE:
                var bench = make<Panel_LE_Runecustom>("panel_le_runecustom", "runecustomPanel");
                bench.changeType(null);
                bench.show();
                break;
            case LOOPEVENT_TYPE.LET_POWERUP_RUNE:
                var forge = make<Panel_LE_Runepowerup>("panel_le_runepowerup", "runepowerupPanel");
                forge.changeRune(null);
                forge.show();
                break;
            case LOOPEVENT_TYPE.LET_CUSTOM_MONSTER: make<Panel_LE_Monstercustom>("panel_le_monstercustom", "monstercustomPanel").show(); break;
            case LOOPEVENT_TYPE.LET_PRIZE_WHEEL when !isExpired: make<Panel_LE_Prizewheel>("panel_le_prizewheel", "prizewheelPanel").show(); break;
            case LOOPEVENT_TYPE.LET_FRUIT_MACHINE when !isExpired: make<Panel_LE_Fruitmachine>("panel_le_fruitmachine", "fruitmachinePanel").show(); break;
            case LOOPEVENT_TYPE.LET_CARD_MATCHING when !isExpired: make<Panel_LE_Cardmatching>("panel_le_cardmatching", "cardmatchingPanel").show(); break;
        }
    }

    public void hide()
    {
        foreach (var panel in panels.Values)
            if (panel.visible) panel.hide();
    }

    /// <summary>Games of chance show their results themselves.</summary>
    public void update()
    {
        foreach (var panel in panels.Values.OfType<WorkshopPanel>())
            if (panel.visible) panel.update();
    }
}
