/*
 * Base for windows in which monsters appear: it hides the controls, shows a monster's card or a
 * blessing's offer when the subclass asks for it, and turns touches on the model into events. The
 * subclass supplies offer and decides when showMonster and showOffer are called. A choice runs
 * from selectedMonster through confirmChoice and a question to choose, which sends its index. This
 * class only reads and clears selectedMonster, so it has to be set from elsewhere.
 */
using runtime.monster;
using runtime.summon;

/// <summary>
/// What the windows before the stage share while somebody appears there: the card of the monster, the way to hurry, and the choice
/// that a blessing offers. The stage is led by events and tells when the monster comes into view and when the show is over.
/// </summary>
public abstract class SummonStage : WindowBase
{
    /// <summary>Seconds until the player may hurry.</summary>
    public float beginDelay = 1;

    [Part] protected MonsterInfoRect infoRect;
    [Part] protected Button skipBtn, doneBtn, reviewBtn, modelToucher, selectBtn, laterBtn;
    [Part] protected Node blessingObj;
    [Part] protected BlessingTitle[] blessingTitles;

    /// <summary>Whom the player has touched among several.</summary>
    public Monster? selectedMonster;
    /// <summary>
    /// Lets the camera event go out once for each opening, as soon as the characters are ready;
    /// onFrame tests it on every call.
    /// </summary>
    bool centerSent;

    /// <summary>
    /// The blessing that can be chosen from. While it is null, confirmChoice and choose do nothing.
    /// </summary>
    protected abstract BlessingPick? offer { get; }

    protected override void onAwake()
    {
        base.onAwake();
        (infoRect.hasMax, infoRect.hasAwake) = (false, true);
        reviewBtn.onClick = openReviews;
        selectBtn.onClick = confirmChoice;
        laterBtn.onClick = decideLater;
        modelToucher.useMoveLimit = true;
        modelToucher.soundEvt = Guid.Empty;
        modelToucher.onClick = greet;
        modelToucher.onKeep = walk;
        modelToucher.onPress = onDragStart;
        modelToucher.addDrag(onDrag);
        // The method is virtual, so the parts of a subclass are hidden here too and must already
        // be bound.
        hideAll();
    }

    protected override void onOpen()
    {
        BaseTooltip.enableSubTooltip = true;
        (centerSent, selectedMonster) = (false, null);
        // Takes back the flag that hurry may have raised in an earlier show.
        setFMODSkip(false);
        sys.listen(MonsterEvent.STANCE_SWITCH, showStance);
    }

    protected override void onClose()
    {
        BaseTooltip.enableSubTooltip = false;
        selectedMonster = null;
        hideAll();
        sys.dispatch(HallEvent.RESET_SUMMON_AREA);
    }

    protected virtual void hideAll()
    {
        foreach (var button in (Button[])[skipBtn, doneBtn, reviewBtn, modelToucher]) button.node.active = false;
        infoRect.node.active = blessingObj.active = false;
    }

    protected override void onFrame()
    {
        if (centerSent || !SceneChara.ready) return;
        centerSent = true;
        sys.dispatch(SummonEvent.CAMERA_CENTER);
    }

    /// <summary>The sounds of the show know that it was cut short.</summary>
    protected static void setFMODSkip(bool value) => Sounds.set(Config.audio.summonSkip, value ? 1 : 0);

    protected void hurry()
    {
        // Hidden at once, so that the show cannot be skipped twice.
        skipBtn.node.active = false;
        setFMODSkip(true);
        sys.dispatch(SummonEvent.SKIP_ANIM);
    }

    protected void showMonster(Monster monster)
    {
        // showOffer turns these tooltips off, so they are turned on again when the card replaces
        // the offer.
        BaseTooltip.enableSubTooltip = true;
        blessingObj.active = false;
        infoRect.node.active = infoRect.hasPhysique = true;
        infoRect.setMonster(monster);
        reviewBtn.node.active = modelToucher.node.active = true;
    }

    protected void showOffer(BlessingPick pick)
    {
        BaseTooltip.enableSubTooltip = false;
        blessingObj.active = true;
        // Runs over the titles, not the monsters: with 3 titles and 2 monsters the third title is
        // hidden. Monsters beyond the number of titles are not shown.
        for (int i = 0; i < blessingTitles.Length; i++)
        {
            blessingTitles[i].node.active = i < pick.monsters.Length;
            if (i < pick.monsters.Length) blessingTitles[i].setMonster(pick.monsters[i]);
        }
    }

    /// <summary>
    /// Null while the card is hidden, so stance changes and the review button then have no effect.
    /// </summary>
    Monster? shown => infoRect.node.active ? infoRect.getMonster : null;

    void showStance()
    {
        if (shown is { } monster) sys.dispatch(HallEvent.SHOW_MONSTER_STANCE, monster.templateId, monster.stance);
    }

    void openReviews()
    {
        if (shown is { } monster) View.open(WINDOW_ID.REVIEW, monster.templateId);
    }

    void confirmChoice()
    {
        if (offer == null) return;
        // Without a touched monster the player gets an alert and the offer stays as it is.
        if (selectedMonster is not { } monster)
        {
            View.open(WINDOW_ID.ALERT, DBC.text.monster_not_set_yet);
            return;
        }
        var school = monster.template.school;
        string name = strutil.param(DBC.text.school_and_name, strutil.param(DBC.text.n_school, DBC.getDefname(DEFNAMES.SCHOOL_TYPE, school)), monster.name);
        string question = strutil.param(DBC.text.blessing_select_alert, strutil.warp(name, Config.color.getSchoolTextColor(school)));
        // The monster is bound to the handler, so the answer applies to the one named in the
        // question, even if another is touched meanwhile.
        View.confirm(question, Handler.make(choose, monster));
    }

    protected virtual void choose(Monster monster)
    {
        // The offer is tested again because it can be gone by the time the player answers. The
        // event carries the position in offer.monsters; a monster that is not among them gives -1
        // and nothing is sent.
        if (offer != null && Array.IndexOf(offer.monsters, monster) is >= 0 and var index) sys.dispatch(SummonEvent.PICK_BLESSING, index);
    }

    /// <summary>The choice stays open. The scrolls remind the player of it.</summary>
    void decideLater()
    {
        close();
        View.close(WINDOW_ID.SUMMON);
    }

    public void summonFailed()
    {
        sys.dispatch(SummonEvent.CAMERA_SIDE);
        close();
    }

    static void greet() => sys.dispatch(ModelEvent.PLAY_VICTORY);
    static void walk() => sys.dispatch(ModelEvent.PLAY_WALK);
    static void onDragStart(Touch touch) => sys.dispatch(ModelEvent.DRAG_START, touch, 0);
    static void onDrag(Touch touch) => sys.dispatch(ModelEvent.DRAG, touch, 0);

    /// <summary>
    /// The guide's back button is doneBtn here; for other elements there is no place to point at.
    /// </summary>
    public override Box? getGuideRect(dbc.GuideStep step) => step.element == GUIDE_ELEMENT.BTN_BACK ? doneBtn.node as Box : null;
}
