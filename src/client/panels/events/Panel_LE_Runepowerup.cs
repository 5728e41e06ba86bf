/*
 * Shows the event's rune, or a candidate that may become its seed, and sends the player's wishes
 * as LoopeventEvent messages. update rereads _info and changeRune sets _tempSelectRune; both end
 * in redraw, where the candidate goes before the made rune. onPowerup sets isPoweruping, which
 * holds back update and changeRune until powerup or onPowerUpEnd clears it. lockConfirm gathers
 * the checked attributes of the candidate and sends them with its id.
 */
using commdef;
using runtime.loopevent;
using runtime.rune;

/// <summary>The forge in which a copy of one of the player's runes grows. Before that he may hold some of its values.</summary>
public sealed class Panel_LE_Runepowerup : WorkshopPanel
{
    [Part] RuneSymbol runeSymbol;
    [Part] Node notCreateTip, lockGroup, runeDataGroup;
    [Part] Image lightBg;
    [Part] Animator fire;
    [Part] Text tipLabel, runeNameLabel, runeLevelLabel, costLabel;
    [Part] DataListVirtual lockAttrList;
    [Part] CountBar runeStarBar;
    [Part] AttrDisplayRenderer mainAttr, prefixAttr;
    [Part] RuneDetailRect runeRect;
    [Part] Button lockBtn, powerupBtn, resetBtn, settingBtn, changeBtn, cancelBtn, getBtn;

    /// <summary>A rune that may go into the fire; null for none.</summary>
    Rune? _tempSelectRune;
    RunepowerupInfo? _info;
    /// <summary>The rune as it is seen; it may have grown since.</summary>
    Rune? _shown;
    /// <summary>The values run up, and nothing else is shown before they have.</summary>
    bool isPoweruping;

    static dbc.UIText texts => DBC.text;
    static dbc.LoopeventRunePowerupConstants rules => DBC.loopeventRunePowerupConstants;

    protected override void onAwake()
    {
        settingBtn.onClick = changeBtn.onClick = onChooseClick;
        cancelBtn.onClick = onCancelTemp;
        powerupBtn.onClick = onPowerup;
        resetBtn.onClick = onReset;
        getBtn.onClick = onGet;
        lockBtn.onClick = onLock;
        lockAttrList.onMultiLimit = onLockMaxed;
    }

    protected override void onOpen()
    {
        // This must come before base.onOpen, which calls update: a flag left from an earlier
        // opening would make update return without drawing.
        isPoweruping = false;
        base.onOpen();
        sys.listen(LoopeventEvent.RP_ATTR_INCREASE_END, onPowerUpEnd);
    }

    /// <summary>
    /// Undoes the listening of onOpen, with the same method, so a closed panel no longer hears the
    /// event.
    /// </summary>
    protected override void onClose() => sys.unlisten(LoopeventEvent.RP_ATTR_INCREASE_END, onPowerUpEnd);

    public override void update()
    {
        if (isPoweruping) return;
        _info = isExpired ? Runtime.loopevent_expired?.runepowerup : Runtime.loopevent.runepowerup;
        redraw();
    }

    public void changeRune(Rune? rune)
    {
        if (isPoweruping) return;
        _tempSelectRune = rune;
        if (_info != null) redraw();
    }

    /// <summary>The fire flares up, and the values run to what they are now.</summary>
    public void powerup()
    {
        // onPowerUpEnd redraws and thereby replaces _shown, so the earlier rune must be taken
        // first for the values to count from.
        var before = _shown;
        onPowerUpEnd();
        fire.trigger(Trigger.Play);
        if (before != null) runeRect.countFrom(before);
    }

    public void onPowerUpEnd()
    {
        // The flag is cleared first, or update would return at once.
        isPoweruping = false;
        update();
    }

    void redraw()
    {
        var (made, candidate) = (_info?.rune, _tempSelectRune);
        // Choosing, taken and open exclude one another. A made rune that is not taken, with no
        // candidate, is open: it can be powered up, changed or taken. With a candidate beside it,
        // only locking and cancelling remain.
        bool isMade = made != null, isChoosing = candidate != null, isTaken = !isChoosing && isMade && _info!.getted, isOpen = !isChoosing && isMade && !isTaken;
        notCreateTip.active = !isMade && !isChoosing;
        settingBtn.node.active = !isMade;
        cancelBtn.node.active = isChoosing && isMade;
        lockBtn.node.active = isChoosing;
        powerupBtn.node.active = getBtn.node.active = changeBtn.node.active = isOpen;
        // At level 0 there is nothing to reset.
        resetBtn.node.active = isOpen && made!.level > 0;
        gettedObj.active = isTaken;
        runeDataGroup.active = lightBg.enabled = isMade || isChoosing;
        tipLabel.text = isChoosing ? texts.lock_attr_wont_be_powerup : isOpen ? strutil.param(texts.loopevent_powerup_max_level, rules.powerupMaxLevel) : "";
        if ((candidate ?? made) is { } shown) setRuneData(shown);
        setRuneAttr();
        // Choosing shows the price of a seed, an open rune that of a powerup; 0 hides the cost.
        showCost(costLabel, isChoosing ? rules.chooseSeedRuneCost : isOpen ? rules.powerupCost : 0);
    }

    void setRuneData(Rune rune)
    {
        _shown = rune;
        runeRect.update(rune);
        (runeNameLabel.text, runeLevelLabel.text) = ($"#{(int)rune.slot} {rune.name}", $"{rune.level}/{rune.maxLevel}");
        int next = rune.nextMilestone;
        // If the limit were 12 and the next milestone 15, the label would say that the highest
        // level is reached; a milestone of 12 would still be offered.
        powerupBtn.label = next > rules.powerupMaxLevel ? texts.maxlevel : strutil.param(texts.powerup_to_n, next);
        runeStarBar.count = rune.star;
        runeSymbol.setRune(rune);
        show(mainAttr, rune.mainAttr);
        prefixAttr.node.active = rune.prefixAttr != null;
        if (rune.prefixAttr != null) show(prefixAttr, rune.prefixAttr);
        // Marks the attributes that were locked when the made rune was chosen. During a choice
        // setRuneAttr hides this rect, so the marks do not show for a candidate.
        if (_info != null) runeRect.markHeld(_info.lockedAttrs);
    }

    static void show(AttrDisplayRenderer row, RuneAttr attr)
    {
        row.data = attr;
        row.refresh();
    }

    void setRuneAttr()
    {
        bool isChoosing = _tempSelectRune != null;
        int most = _info?.template.isAnniversary == true ? rules.lockAttrCountAnniversary : rules.lockAttrCount;
        // A limit of 1 becomes a list with a single check and no multiLimit; a limit of 2 becomes
        // MULTI_CHECK with multiLimit 2.
        if (isChoosing) (lockAttrList.type, lockAttrList.multiLimit) = most == 1 ? (LIST_SELECT_TYPE.ONE_CHECK, 0) : (LIST_SELECT_TYPE.MULTI_CHECK, most);
        // Checks are kept by place, so they are cleared before another rune's attributes fill the
        // list. Each redraw therefore loses what was checked.
        lockAttrList.setSelectIndexMute(-1);
        lockAttrList.fill(_tempSelectRune?.subAttrs ?? []);
        (lockGroup.active, runeRect.node.active) = (isChoosing, !isChoosing && _info?.rune != null);
    }

    void onLockMaxed() => View.prompt(strutil.param(texts.loopevent_powerup_lock_max, lockAttrList.multiLimit));

    void onChooseClick()
    {
        if (!isOver()) sys.dispatch(LoopeventEvent.RP_SHOW_SELECT);
    }

    void onCancelTemp()
    {
        _tempSelectRune = null;
        update();
    }

    /// <summary>
    /// Replacing a made rune takes two answers: one to give it up, then the one in lockConfirm
    /// about the locks.
    /// </summary>
    void onLock()
    {
        if (isOver() || _tempSelectRune == null) return;
        if (_info?.rune is { } made) confirm(strutil.param(texts.runepowerup_reselect_confirm, made.template.name), lockConfirm);
        else lockConfirm();
    }

    /// <summary>What is checked is what the list shows: the values of now, which at level 0 are those of its birth.</summary>
    void lockConfirm()
    {
        if (_tempSelectRune is not { } rune) return;
        // Taken before the question is asked, so a redraw that clears the checks cannot alter what
        // is sent. Places beyond the rune's attributes are skipped.
        RuneAttr[] held = [.. lockAttrList.selectIndexes.Where(place => place < rune.subAttrs.Count).Select(place => rune.subAttrs[place])];
        string list = string.Join("\n", held.Select(static attr => $"{attr.name} +{strutil.percentize(attr.value, attr.isPercentType, false)}"));
        RUNE_ATTR[] types = [.. held.Select(static attr => attr.type)];
        // Locking nothing is allowed: the question then says not_select, and an empty array is
        // sent.
        confirm(strutil.param(texts.runepowerup_confirm_seed, list == "" ? texts.not_select : list), () => sys.dispatch(LoopeventEvent.RP_SET_SEEDRUNE, rune.id, types));
    }

    void onPowerup()
    {
        if (isOver() || isPoweruping) return;
        // Set before the dispatch, so an update that comes during it already finds the flag, and a
        // second touch is dropped.
        isPoweruping = true;
        sys.dispatch(LoopeventEvent.RP_POWERUP);
    }

    void onReset()
    {
        if (!isOver() && !isPoweruping) confirm(texts.runepowerup_confirm_reset, static () => sys.dispatch(LoopeventEvent.RP_RESET));
    }

    void onGet()
    {
        // Only a running powerup stops the taking; the end of the event does not.
        if (!isPoweruping) confirm(texts.runepowerup_confirm_get, static () => sys.dispatch(LoopeventEvent.RP_GET));
    }
}
