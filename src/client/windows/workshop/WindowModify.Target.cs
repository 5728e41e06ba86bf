/*
 * Keeps the chosen target and gives the pages the means to show what would become of it. A setter
 * stores the choice and calls begin, which brings slots, image and stage in line through
 * updateTarget and then redraws with refreshAll. That reaches refreshInfo, which resets the
 * display and lets the current page fill it again through setCost, showBar, showStars and the
 * like. cancelTarget undoes a choice and its materials together.
 */
using runtime.monster;

/// <summary>Who grows, and what the pages show of it. At most one target is chosen: a monster, the bottle of experience, or a card to be made.</summary>
public sealed partial class WindowModify
{
    [Part] Node infoGroup, powerupGroup, expBarObj, starObj, descObj, tipObj;
    [Part] Text costLabel, descLabel, tipLabel, expLabel, powerupCountLabel;
    [Part] Progresser expBar;
    [Part] StarBar starsBefore, starsAfter;
    [Part] DataListVirtual attrList;
    [Part] MonslotTarget powerupTarget;
    [Part] Image thingImage;

    /// <summary>The bar of another target begins where it is.</summary>
    bool targetChanged;

    /// <summary>
    /// Each setter writes only its own one of these three; cancelTarget is what resets them
    /// together, so it has to come between two different kinds of target.
    /// </summary>
    public Monster? curMonster { get; private set; }
    /// <summary>The bottle of experience is filled instead.</summary>
    public bool curBottle { get; private set; }
    /// <summary>Cards with so many stars are made; 0 for none.</summary>
    public int curEvolvemonStar { get; private set; }
    /// <summary>
    /// Written by setCost while a page refreshes, and compared with the player's gold before a
    /// request goes out.
    /// </summary>
    public int curCostGold { get; private set; }

    static dbc.UIText texts => DBC.text;

    public bool hasTarget() => curMonster != null || curBottle || curEvolvemonStar > 0;
    public bool hasInheritDst => inheritPage.hasInheritDst;

    public void setTarget(Monster monster)
    {
        // isPrevented shakes the guide board when it refuses, so it is asked last, only for a
        // monster that would break the rule. Both refusals come before anything is changed.
        if (monster.template.familyId == DBC.monsterConstants.rainbowmonFamily && isPrevented(GUIDE_PREVENT.PREVENT_SPIRIT_BE_TARGET)) return;
        if (monster.star != guideStar && isPrevented(GUIDE_PREVENT.PREVENT_EVOLVE_EXCEPT_3STAR)) return;
        curMonster = monster;
        // Marked before begin, since that ends with the list being refreshed.
        monster.getPowerupData().isTarget = true;
        begin();
    }

    const int guideStar = 3;

    public void setBottleTarget()
    {
        if (isPrevented(GUIDE_PREVENT.PREVENT_EXPBOTTLE_AND_UNITIZE)) return;
        curBottle = true;
        begin();
    }

    public void setEvolvemonTarget(int star)
    {
        if (isPrevented(GUIDE_PREVENT.PREVENT_EXPBOTTLE_AND_UNITIZE)) return;
        curEvolvemonStar = star;
        begin();
    }

    void begin()
    {
        // Has to precede refreshAll: the next showBar reads it to choose between set and update.
        targetChanged = true;
        updateTarget();
        refreshAll();
    }

    public void cancelTarget()
    {
        // With nothing chosen the materials are left alone too; callers that want them gone call
        // clearMaterials themselves.
        if (!hasTarget()) return;
        powerupPage.stopFilling();
        // The mark sits on the monster, so it must be removed while curMonster still points there.
        curMonster?.getPowerupData().isTarget = false;
        targetChanged = true;
        curMonster = null;
        curBottle = false;
        curEvolvemonStar = 0;
        updateTarget();
        // Also redraws everything, which is why no refreshAll follows.
        clearMaterials();
    }

    /// <summary>
    /// The family and monster ids are static on MonslotMaterial, shared by all slots, and are 0
    /// unless a monster is the target.
    /// </summary>
    void updateTarget()
    {
        (MonslotMaterial.targetFamilyId, MonslotMaterial.targetMonsterId) = (curMonster?.template.familyId ?? 0, curMonster?.templateId ?? 0);
        var thing = curBottle ? Config.sprite.iconExpBottle : curEvolvemonStar > 0 ? Config.sprite.getEvolvemon(curEvolvemonStar) : null;
        (thingImage.node.active, thingImage.sprite) = (thing != null, thing);
        if (curBottle) powerupTarget.setExpbottle();
        else if (curEvolvemonStar > 0) powerupTarget.setEvolvemon(curEvolvemonStar);
        else powerupTarget.setMonster(curMonster);
        // A monster's own star wins; otherwise the star of the card to be made, or 0 when there is
        // neither.
        evolvePage.highlightEvolvemon(curMonster?.star ?? curEvolvemonStar);
        showModel();
    }

    void showModel()
    {
        if (curMonster == null) sys.dispatch(HallEvent.HIDE_MONSTER);
        else sys.dispatch(HallEvent.SHOW_MONSTER_STANCE, curMonster.templateId, 0);
    }

    /// <summary>Takes back everything that was chosen besides the target.</summary>
    public void clearMaterials()
    {
        materials.clear();
        // Pages in the background forget as well, so no choice waits there when the player changes
        // tabs.
        foreach (var page in pages) page.forget();
        refreshAll();
    }

    public void refreshAll()
    {
        refreshLock();
        refreshMaterials();
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }

    /// <summary>
    /// Leaves locks and list as they are; whoever changes a mark on a monster dispatches
    /// REFRESH_LIST besides.
    /// </summary>
    public void refreshMaterials()
    {
        refreshCurrency();
        refreshInfo();
    }

    public void refreshCurrency()
    {
        currency.update();
        foreach (var page in pages) page.refreshCurrency();
    }

    public void updateMonster(Monster monster)
    {
        list.update(monster);
        // An updated target starts over with its new values, while the chosen materials stay.
        if (monster == curMonster) begin();
    }

    void refreshGroup()
    {
        foreach (var other in pages) other.node.active = other == page;
        materials.node.active = page is MaterialPage;
        fillBtn.node.active = page is MaterialPage;
        powerupGroup.active = page != inheritPage;
    }

    void refreshInfo()
    {
        // All of this is reset before the page speaks, so a page only turns on what it needs.
        // infoGroup is not reset here: showNothing hides it and showAttributes brings it back.
        startBtn.disabled = fillBtn.disabled = false;
        startBtn.label = texts.launch;
        tipObj.active = false;
        powerupCountLabel.text = "";
        expBarObj.active = starObj.active = descObj.active = false;
        page.refreshInfo();
        // It still says what is missing.
        startBtn.inactive = !hasTarget();
    }

    // What pages show beside the target.

    public void setCost(int gold)
    {
        curCostGold = gold;
        costLabel.text = strutil.grouped(gold);
    }

    public void showNothing(string tip)
    {
        infoGroup.active = false;
        tipObj.active = true;
        tipLabel.text = tip;
    }

    public void showWords(string words)
    {
        descObj.active = true;
        descLabel.text = words;
    }

    /// <param name="full">How many levels or bottles get full.</param>
    public void showBar(float share, string text, int full)
    {
        expBarObj.active = true;
        expLabel.text = text;
        showCount(full);
        // The first bar after a change of target is set outright; later ones go through update
        // until the target changes again.
        if (targetChanged) expBar.set(share);
        else expBar.update(share);
        targetChanged = false;
    }

    /// <summary>
    /// Zero or less leaves the label empty; 3 reads "+3".
    /// </summary>
    public void showCount(int more) => powerupCountLabel.text = more > 0 ? $"+{more}" : "";

    /// <summary>
    /// Leaves targetChanged and the count alone, unlike showBar.
    /// </summary>
    public void moveBar(float share, string text)
    {
        expBar.set(share);
        expLabel.text = text;
    }

    public void showStars(int star, int talentStar, int nextStar, int nextTalentStar)
    {
        starObj.active = true;
        starsBefore.setStar(star, talentStar);
        starsAfter.setStar(nextStar, nextTalentStar);
    }

    public void showAttributes(DisplayAttr[] rows)
    {
        infoGroup.active = true;
        attrList.fill(rows);
    }
}
