/*
 * Draws one keep on the siege map and answers touches on it. The keep comes in through
 * setTemplate, setPreset or setKeep; each starts with clear, so at most one of _keep and _preset
 * is set, and clicks go by which one it is. For a keep still being built, setKeep also starts up
 * to two timers, which announce that it is complete or that it is about to be complete without a
 * defence. A repeating tick renews the countdown in between.
 */
using System.Globalization;
using commdef;
using dbc;
using runtime.siege;

/// <summary>A keep on the map: who holds it, how much of its defence still stands, and whether it can be attacked.</summary>
[Templated]
public sealed class SiegeKeepRenderer : Component
{
    const double countdownTick = 0.2;
    /// <summary>
    /// Counted in seconds before the building ends, that is ten minutes.
    /// </summary>
    const int emptyWarning = 600;

    [Part] Image icon;
    [Part] Button btn;
    [Part] Text textLabel, rebuildTimeLabel, idLabel;
    /// <summary>Somebody may attack it; the player's guild may.</summary>
    [Part] Box attackableObj, strikeObj;
    [Part] Box rebuildObj, markObj, disconnectObj, barObj;
    [Part] Animator markAnim;
    [Part] Node halfEfx, dyingEfx;
    [Part] VerticalGroup signGroup;
    [Part] Image[] barPlaces, barSlots;

    /// <summary>One of the war, or one that is planned.</summary>
    Keep? _keep;
    PresetKeep? _preset;
    int _completeTimerId, _emptyTimerId;

    static runtime.siege.Data? siege => Runtime.siege;

    protected override void onAwake()
    {
        (btn.onClick, btn.onKeep) = (onKeepClicked, onKeepKeeped);
        every(0, countdownTick, refreshRebuildTime);
    }

    /// <summary>
    /// Timers go together with the keep they were started for; otherwise an old one would speak for
    /// whatever keep is shown next.
    /// </summary>
    void clear()
    {
        (_keep, _preset) = (null, null);
        clearTimer();
        rebuildObj.active = markObj.active = disconnectObj.active = attackableObj.active = halfEfx.active = dyingEfx.active = false;
        idLabel.text = "";
    }

    /// <summary>
    /// Zero stands for no timer running. The picture isn't touched, so this can also be called
    /// alone to silence the notices.
    /// </summary>
    public void clearTimer()
    {
        UIClock.clear(_completeTimerId);
        UIClock.clear(_emptyTimerId);
        _completeTimerId = _emptyTimerId = 0;
    }

    void showIcon(string name, Color tint) => (icon.sprite, icon.color) = (Art.find(name), tint);

    /// <summary>
    /// The first number is how many places are seen, the second how many of those are filled. With
    /// 3 and 2, three places show and two are filled. The loop runs over barSlots, so barPlaces
    /// must be at least as long.
    /// </summary>
    void showBar(int shown, int full)
    {
        for (int i = 0; i < barSlots.Length; i++) (barPlaces[i].node.active, barSlots[i].node.active) = (i < shown, i < shown && i < full);
    }

    /// <summary>A keep of which nothing is known yet.</summary>
    public void setTemplate(KeepTemplate template)
    {
        clear();
        textLabel.text = template.camp == 1 ? template.number.ToString(CultureInfo.InvariantCulture) : "";
        showIcon($"{SiegeHelper.getColorByDefaultCamp(template.camp)}_{template.preset.display}_perfect", Config.color.grey);
        (barObj.active, btn.disabled) = (false, true);
        signGroup.layout();
    }

    public void setPreset(PresetKeep preset)
    {
        clear();
        _preset = preset;
        textLabel.text = preset.number.ToString(CultureInfo.InvariantCulture);
        showIcon($"blue_{preset.template?.display}_perfect", Config.color.white);
        (barObj.active, btn.disabled) = (true, false);
        showBar(barSlots.Length, preset.hp);
        signGroup.layout();
    }

    public void setKeep(Keep keep)
    {
        // This has to be read before clear, which hides the mark and forgets the keep. It lets the
        // animation play only when a mark is new, not at each update of a marked keep.
        bool wasMarked = markObj.active && _keep?.keepId == keep.keepId;
        clear();
        // Without a war the keep stays cleared and _keep null, so clicks and timers do nothing.
        if (siege?.warInfo is not { } war) return;
        _keep = keep;
        textLabel.text = SiegeHelper.getSignByCamp(keep.template?.camp ?? 0) + keep.template?.number;
        showIcon(SiegeHelper.getKeepIcon(keep), keep.isAlone ? Config.color.grey : Config.color.white);
        if (keep.isDamaged) (keep.curHp == 1 ? dyingEfx : halfEfx).active = true;
        idLabel.text = keep.keepId.ToString(CultureInfo.InvariantCulture);
        barObj.active = true;
        btn.disabled = false;
        markObj.active = keep.marked;
        disconnectObj.active = keep.isAlone;
        if (keep.marked && !wasMarked) markAnim.trigger(Trigger.Show);
        bool isBuilt = keep.prepareTime.expired;
        // A finished keep shows maxHp places with curHp filled. One being built shows all places
        // with maxHp filled. With a maxHp of 4 and a curHp of 2, that is two of four filled when
        // finished, and four filled during building.
        showBar(isBuilt ? keep.maxHp : barSlots.Length, isBuilt ? keep.curHp : keep.maxHp);
        // This comes before refreshRebuildTime, which returns at once while rebuildObj is hidden.
        rebuildObj.active = !isBuilt && siege.inNormalWar;
        refreshRebuildTime();
        float left = keep.prepareTime.remainSecondF;
        if (left > 0) _completeTimerId = UIClock.invoke(left, sendCompleteNotify);
        // With 900 seconds left the warning comes after 300 and the completion after 900. With 400
        // left only the completion is timed.
        if (left > emptyWarning) _emptyTimerId = UIClock.invoke(left - emptyWarning, checkEmptyNotify);
        (attackableObj.active, strikeObj.active) = (keep.getAttackableCamps() is { Length: > 0 }, keep.getBlueAttackable());
        signGroup.layout();
    }

    /// <summary>Nobody builds in the break between the halves.</summary>
    void refreshRebuildTime()
    {
        if (_keep == null || !rebuildObj.active || !Runtime.siegeInWar) return;
        float left = _keep.prepareTime.remainSecondF, phase = siege!.phaseTime.remainSecondF;
        // Time that falls in the break is taken off. In the first half this happens only if the
        // building outlasts the phase, and then the whole break is subtracted; at halftime it is
        // what remains of the break. With 90 minutes left and 30 of them break, the label says one
        // hour.
        if (siege.phase == SIEGE_PHASE.FIRST_HALF && left > phase) left -= DBC.siegeConstants.warRestDurationHours * timeutil.HOUR_SECOND;
        else if (siege.phase == SIEGE_PHASE.HALFTIME) left -= phase;
        rebuildTimeLabel.text = timeutil.H_M_S((int)Math.Round(Math.Max(0, left)));
    }

    void sendCompleteNotify()
    {
        _completeTimerId = 0;
        // The component may be gone or the war over when the timer fires, so both are checked
        // again. The warning that follows the update is only for keeps of other camps that the
        // player's side can attack.
        if (!alive || _keep is not { } keep || !Runtime.siegeInWar) return;
        sys.dispatch(SiegeNotification.KEEP_UPDATE, keep);
        if (keep.campId != siege!.warInfo!.blueCampId && keep.getBlueAttackable()) sys.dispatch(SiegeEvent.KEEP_COMPLETE_WARNING, keep);
    }

    void checkEmptyNotify()
    {
        _emptyTimerId = 0;
        // Only a keep of the player's own camp with a maxHp of 0, thus without any defence, gives
        // the warning.
        if (alive && _keep is { maxHp: 0 } keep && Runtime.siegeInWar && keep.campId == siege!.warInfo!.blueCampId) sys.dispatch(SiegeEvent.KEEP_EMPTY_WARNING, keep);
    }

    void onKeepClicked()
    {
        if (_preset != null) View.open(WINDOW_ID.SIEGEKEEP, _preset);
        else if (_keep != null && siege?.warInfo is { } war) openKeep(_keep, war);
    }

    /// <summary>
    /// The first condition that holds decides, so their order decides which message is seen. An own
    /// keep opens even outside a war. A keep that has to be fought for opens its window, while one
    /// that can be captured at once asks for a yes, and only in the normal war.
    /// </summary>
    static void openKeep(Keep keep, WarInfo war)
    {
        var text = DBC.text;
        bool isTaken = keep.canCaptrue(war.blueCampId);
        if (keep.campId == war.blueCampId) View.open(WINDOW_ID.SIEGEKEEP, keep);
        else if (!Runtime.siegeInWar) View.prompt(text.siege_end_alert);
        else if (!keep.prepareTime.expired) View.prompt(text.cant_attack_rebuilding_keep);
        else if (!keep.getBlueVisible()) View.prompt(text.cant_attack_far_keep);
        else if (!isTaken) View.open(WINDOW_ID.SIEGEKEEP, keep);
        else if (!keep.getBlueAttackable()) View.prompt(text.ally_link_keep_is_rebuilding);
        else if (siege!.inNormalWar)
            View.confirm(text.siege_nodefense_keep_captrue, Handler.make(static (int id) => sys.dispatch(SiegeEvent.OCCUPY_KEEP, id), keep.keepId));
    }

    void onKeepKeeped()
    {
        // A missing guild or member makes the comparison false, so only members with an office can
        // set marks.
        if (_keep != null && Runtime.siegeInWar && Runtime.guild?.getMember(Runtime.user.id)?.official > GUILD_OFFICIAL.GO_NONE)
            sys.dispatch(SiegeEvent.SHOW_MARK, _keep);
    }
}
