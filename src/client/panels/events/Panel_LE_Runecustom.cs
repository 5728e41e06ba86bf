/*
 * Draws a custom rune from two fields: _tmpSet, a design not yet made, and _info, the event data
 * with the rune that was made. update rereads _info and changeType replaces _tmpSet; both lead to
 * redraw, which works out the state and fills the rest through setRuneData and setRuneAttr. A
 * design on show takes precedence over the made rune. The buttons send LoopeventEvent messages and
 * leave _info as it is, so their outcome shows at the next update.
 */
using commdef;
using runtime.loopevent;
using runtime.rune;

/// <summary>The bench for a rune to order: its design, the rune itself, and the choice between old and new values.</summary>
public sealed class Panel_LE_Runecustom : WorkshopPanel
{
    const int stars = 5;
    const float designAlpha = 0.7f;

    [Part] Animator bgAnimator, runeAnimator;
    [Part] RuneSymbol runeSymbol;
    [Part] Image runeLightMask, runeSetIcon;
    [Part] CountBar runeStarBar;
    [Part] Text runeNameLabel, runeSetNameLabel, runeSetDescLabel, costLabel;
    [Part] AttrDisplayRenderer mainAttr;
    [Part] Node runeDataGroup, notCreateTip, selectAttrGroup, runeAlpha;
    [Part] DataListVirtual subAttrList, subattrOldList, subattrNewList;
    [Part] RadioButton subattrBoard, subattrNewBoard;
    [Part] Button createBtn, subattrRandomBtn, subattrConfirmBtn, settingBtn, changeBtn, cancelBtn, getBtn;

    /// <summary>The design on show; null for none.</summary>
    RunecustomSet? _tmpSet;
    RunecustomInfo? _info;

    static dbc.UIText texts => DBC.text;

    protected override void onAwake()
    {
        subattrRandomBtn.onClick = onRandomSubAttr;
        subattrConfirmBtn.onClick = onConfirmSubAttr;
        createBtn.onClick = onCreate;
        getBtn.onClick = onGet;
        settingBtn.onClick = changeBtn.onClick = openSetting;
        cancelBtn.onClick = onCancelTemp;
    }

    /// <summary>
    /// _tmpSet is left alone here, so a design stays on show until changeType or onCancelTemp
    /// replaces it.
    /// </summary>
    public override void update()
    {
        _info = isExpired ? Runtime.loopevent_expired?.runecustom : Runtime.loopevent.runecustom;
        redraw();
    }

    /// <summary>
    /// Before the first update there is no _info to draw with; the design is kept and appears when
    /// update runs.
    /// </summary>
    public void changeType(RunecustomSet? design)
    {
        _tmpSet = design;
        if (_info != null) redraw();
    }

    public void showCreate()
    {
        bgAnimator.trigger(Trigger.Grow);
        bgAnimator.trigger(Trigger.Success);
        runeAnimator.trigger(Trigger.Appear);
    }

    void redraw()
    {
        // A rune counts as made once it has sub attributes.
        bool isDesign = _tmpSet != null, isMade = _info?.subAttr != null, isTaken = !isDesign && isMade && _info!.getted;
        // Design, taken, choosing and ready exclude one another. A made rune with newSubAttr set,
        // not taken and with no design over it, can only be confirmed; without newSubAttr it is
        // ready to be rolled, changed or taken.
        bool canChoose = !isDesign && isMade && !isTaken && _info!.newSubAttr != null, isReady = !isDesign && isMade && !isTaken && !canChoose;
        notCreateTip.active = !isDesign && !isMade;
        settingBtn.node.active = !isMade;
        cancelBtn.node.active = isDesign && isMade;
        createBtn.node.active = isDesign;
        subattrRandomBtn.node.active = getBtn.node.active = changeBtn.node.active = isReady;
        subattrConfirmBtn.node.active = canChoose;
        gettedObj.active = isTaken;
        runeDataGroup.active = isDesign || isMade;
        if (_tmpSet != null) setRuneData(_tmpSet);
        else if (isMade) setRuneData(_info!.set);
        (runeAlpha.get<Fader>() ?? runeAlpha.add<Fader>()).alpha = isDesign ? designAlpha : 1;
        setRuneAttr();
        var prices = DBC.loopeventRuneCustomConstants;
        // A design shows the price of making it, a ready rune that of a new roll. In other states
        // the price is 0, which hides the cost.
        showCost(costLabel, isDesign ? prices.createCost : isReady ? prices.randomSubattrCost : 0);
    }

    void setRuneData(RunecustomSet design)
    {
        var row = DBC.runes[design.type];
        int slot = (int)design.position;
        runeNameLabel.text = strutil.param(texts.slot_n, slot);
        runeSetIcon.sprite = Atlas.rune?.get(row.icon);
        (runeSetNameLabel.text, runeSetDescLabel.text) = (row.fullName, strutil.param(row.description, row.setAttr.value1, row.setAttr.value2));
        runeStarBar.count = stars;
        runeSymbol.setStyle(design.type, design.position, RUNE_QUALITY.RQ_LEGEND);
        runeLightMask.sprite = Atlas.symbol?.get($"bg_rune_stone_{slot}");
        // The design names only the type of its main attribute; the value comes from the first row
        // of the powerup table.
        mainAttr.data = new RuneAttr(design.mainAttr) { value = DBC.runePowerups[0].getValue(design.mainAttr) };
        mainAttr.refresh();
    }

    void setRuneAttr()
    {
        // A design has no rolled values yet, so those of the made rune must not appear beside it.
        var (old, rolled) = _tmpSet != null ? (null, null) : (_info?.subAttr, _info?.newSubAttr);
        subAttrList.fill(old ?? []);
        // The old values fill two lists: one stands alone, the other beside the new values while
        // the player must choose.
        subattrOldList.fill(old ?? []);
        subattrNewList.fill(rolled ?? []);
        bool canChoose = _info?.newSubAttr != null && _tmpSet == null;
        (selectAttrGroup.active, subAttrList.node.active) = (canChoose, !canChoose);
        // Each redraw drops the choice between the boards, so onConfirmSubAttr finds one only if
        // the player has touched it since.
        subattrBoard.group?.select(-1);
    }

    void openSetting()
    {
        // The design on show goes along, or null if there is none.
        if (!isOver()) sys.dispatch(LoopeventEvent.RC_SHOW_SETTING, _tmpSet!);
    }

    void onCancelTemp()
    {
        _tmpSet = null;
        update();
    }

    /// <summary>
    /// If a rune exists already the player answers two questions, first about replacing it and then
    /// about the new design.
    /// </summary>
    void onCreate()
    {
        if (isOver() || _tmpSet == null) return;
        if (_info?.subAttr != null) confirm(strutil.param(texts.runecustom_recreate_confirm, DBC.runes[_info.set.type].name), createConfirm);
        else createConfirm();
    }

    void createConfirm()
    {
        // The design is held in a local, so what is sent is what the question named, even if
        // _tmpSet changes meanwhile.
        if (_tmpSet is { } design)
            confirm(strutil.param(texts.runecustom_create_confirm, DBC.runes[design.type].name), () => sys.dispatch(LoopeventEvent.RC_CREATE, design));
    }

    void onRandomSubAttr()
    {
        // No further roll while an earlier one still waits for a choice.
        if (_info?.newSubAttr == null && !isOver()) sys.dispatch(LoopeventEvent.RC_RANDOM_SUBATTR);
    }

    void onConfirmSubAttr()
    {
        if (subattrNewBoard.selected || subattrBoard.selected)
            confirm(subattrNewBoard.selected ? texts.runecustom_confirm_new_attr : texts.runecustom_confirm_old_attr,
                () => sys.dispatch(LoopeventEvent.RC_CHOOSE_SUBATTR, subattrNewBoard.selected));
        else View.prompt(texts.runecustom_select_subattr);
    }

    /// <summary>
    /// isOver is not asked, because taking stays open after the event.
    /// </summary>
    void onGet() => confirm(texts.runecustom_confirm_get, static () => sys.dispatch(LoopeventEvent.RC_GET));
}
