/*
 * Puts a PanelBanpick into a window and decides what it shows. Opened with an RTAReplay, it makes
 * a match of it and plays it; otherwise it spectates the match in Runtime.rta, now or when a
 * notification calls BP_Spectate. Later changes of phase and slots are passed straight to the
 * panel. While open, the panel also serves as View.loadingScreen, which onClose gives back.
 */
using runtime.rta;
using runtime.rtawatch;

/// <summary>Shows others choosing their monsters, live or in a replay, until the battle is there.</summary>
public sealed class WindowBanpick : WindowBase
{
    PanelBanpick banpickPanel = null!;
    /// <summary>
    /// The match shown here, kept so that Close can tell whether Runtime.rta still holds the same
    /// one.
    /// </summary>
    RTAMatch? match;
    /// <summary>
    /// Never both true: BP_Spectate does nothing during a replay.
    /// </summary>
    bool isReplay, isSpectate;

    protected override void onAwake()
    {
        base.onAwake();
        PrefabUtil.register<PanelBanpick>(PREFAB_TYPE.PANEL, "panel_banpick");
        banpickPanel = PrefabUtil.get<PanelBanpick>()!;
        banpickPanel.setParent(node);
        banpickPanel.fullfill(0);
        // The way back lies above it.
        banpickPanel.node.index = 0;
    }

    protected override void onOpen()
    {
        // The fields are reset at each opening, before initParam decides anew.
        isReplay = false;
        isSpectate = false;
        match = null;
        banpickPanel.visible = true;
        if (initParam is RTAReplay replay)
        {
            isReplay = true;
            Runtime.rta.match = match = new(replay);
            banpickPanel.setReplay(match);
            banpickPanel.play();
        }
        else if (Runtime.rta.match != null) BP_Spectate();
        View.loadingScreen = banpickPanel;
    }

    protected override void onClose() => View.loadingScreen = View.FULLSCREEN_LOADER;

    /// <summary>The player has seen enough before the battle began.</summary>
    public override void Close()
    {
        // While the panel loads, a wish to close is ignored.
        if (banpickPanel.isLoading) return;
        if (isSpectate) sys.dispatch(BanpickEvent.SPECTATE_QUIT);
        // A newer match that has taken its place must not be cleared.
        if (Runtime.rta.match == match) Runtime.rta.match = null;
        base.Close();
    }

    public void BP_Spectate()
    {
        // This runs on opening and on two notifications, so it must bear being called again,
        // without a match, or with one that is not spectated.
        if (isReplay || Runtime.rta.match is not { isSpectate: true } shown) return;
        (isSpectate, match) = (true, shown);
        banpickPanel.visible = true;
        banpickPanel.setSpectate(shown);
        banpickPanel.updatePhase();
    }

    public void BP_UpdatePhase() => banpickPanel.updatePhase();
    public void BP_SlotAdd(long userId, int slot) => banpickPanel.slotAdd(userId, slot);
    public void BP_SlotRemove(long userId, int slot) => banpickPanel.slotRemove(userId, slot);
    public void BP_SlotBan(long userId, int slot) => banpickPanel.slotBan(userId, slot);
    public void BP_SlotLeader(long userId, int slot) => banpickPanel.slotLeader(userId, slot);
    public void BP_SlotReserve(long userId, int slot) => banpickPanel.slotReserve(userId, slot);

    /// <summary>Somebody has gone, and no battle follows.</summary>
    public void onAbandon()
    {
        // A replay is not ended by such news.
        if (isSpectate) close();
    }

    public void onLoadComplete()
    {
        close();
        View.saveStack();
    }
}
