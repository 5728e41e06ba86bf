/*
 * Drives the game of the running event through one FairGames holder. Messages are aimed at the
 * panel of a certain game with find, and when that panel is not there the null-conditional call
 * lets them pass without effect. A seed rune or a design chosen elsewhere comes back as a message
 * and is handed on the same way.
 */
using commdef;
using runtime.common;
using runtime.loopevent;
using runtime.rune;

/// <summary>The game of the event. What has no panel here concerns another event.</summary>
public sealed partial class WindowLoopevent
{
    const double powerupSeconds = 0.2;

    FairGames games = null!;
    PanelRunecustom runecustomSetting = null!;

    void listenToGames()
    {
        sys.listen(LoopeventEvent.REMOVE_BLOCK, unblock);
        sys.listen(LoopeventEvent.RC_SHOW_SETTING, showSetting);
        sys.listen(LoopeventEvent.RC_SELECT_SETTING, selectSetting);
        sys.listen(LoopeventEvent.RP_SHOW_SELECT, showSeeds);
        sys.listen(RuneEvent.SELECT, selectSeed);
    }

    void unblock() => block(false);

    public void updateDetail() => games.update();

    void showSetting(RunecustomSet? design)
    {
        runecustomSetting.update(design);
        runecustomSetting.popup();
    }

    void selectSetting(RunecustomSet design) => games.find<Panel_LE_Runecustom>()?.changeType(design);

    /// <summary>
    /// changeType(null) goes first, so the creation view opens with no design chosen.
    /// </summary>
    public void RC_Create()
    {
        var bench = games.find<Panel_LE_Runecustom>();
        bench?.changeType(null);
        bench?.showCreate();
    }

    public void RC_Update() => games.find<Panel_LE_Runecustom>()?.update();

    /// <summary>Runes as they were found, good enough, and of the school of the event.</summary>
    void showSeeds()
    {
        // Without power-up data there is no school to filter by, so no chooser is opened.
        if (state.runepowerup is not { } info) return;
        var rules = DBC.loopeventRunePowerupConstants;
        var wanted = new RuneChooseData();
        wanted.setLevel(rules.seedRuneLevel);
        wanted.setStar(rules.seedRuneMinStar, 5);
        wanted.setQuality(rules.seedRuneMinQuality, RUNE_QUALITY.RQ_RADIANT);
        // A theme below SCH_WATER sets no limit, and all keys of the rune table are offered;
        // otherwise the types listed for that school count, less the zeros.
        wanted.types.AddRange(info.themeSchool < SCHOOL.SCH_WATER ? DBC.runes.Keys : DBC.runeSchools[info.themeSchool].types.Where(static type => type != 0));
        View.open(WINDOW_ID.RUNE_CHOOSE, wanted);
    }

    void selectSeed(Rune rune) => games.find<Panel_LE_Runepowerup>()?.changeRune(rune);

    public void RP_Select() => games.find<Panel_LE_Runepowerup>()?.changeRune(null);

    /// <summary>
    /// The block is lifted by the timer 0.2 seconds later, without waiting for a message.
    /// </summary>
    public void RP_Powerup()
    {
        block(true);
        games.find<Panel_LE_Runepowerup>()?.powerup();
        invoke(powerupSeconds, unblock);
    }

    public void RP_PowerupFailed() => games.find<Panel_LE_Runepowerup>()?.onPowerUpEnd();

    public void PW_ShowResult(int slot) => games.find<Panel_LE_Prizewheel>()?.goToSlot(slot);
    public void FM_ShowResult(FRUIT_MACHINE_SYMBOL symbol1, FRUIT_MACHINE_SYMBOL symbol2, FRUIT_MACHINE_SYMBOL symbol3) =>
        games.find<Panel_LE_Fruitmachine>()?.showResult(symbol1, symbol2, symbol3);
    public void CM_OpenSlot(int slot) => games.find<Panel_LE_Cardmatching>()?.openSlot(slot);
    public void CM_Update() => games.find<Panel_LE_Cardmatching>()?.refresh();

    /// <summary>The wheel has to come to rest first.</summary>
    public override void Close()
    {
        // With no wheel find gives null, and null != true holds, so the other games close at once.
        if (games.find<Panel_LE_Prizewheel>()?.running != true) base.Close();
    }
}
