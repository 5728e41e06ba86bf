/*
 * Runs the evolve page in two modes, which share the material slots. With a target monster,
 * helpers of its star are gathered until their number equals that star; with madeStar above 0,
 * materials are turned into cards of that star instead. The checks checkCanEvolve and checkCanHelp
 * give a reason for refusal or null, and both the locks and the clicks follow them. After a
 * change, refreshInfo picks the view of the current mode and sets slots, cost, buttons and
 * preview.
 */
using runtime.monster;

/// <summary>
/// A monster at its highest level gains a star, if as many others of its star help as it has stars. Without a monster, Glowmotes become
/// cards that help later.
/// </summary>
public sealed partial class EvolvePage : MaterialPage
{
    const int firstCard = 2, places = 5;

    /// <summary>Cards of two stars, then of three, and so on.</summary>
    [Part] Button[] evolvemonBtns;

    int madeStar => workshop.curEvolvemonStar;

    protected override void bind()
    {
        // The button at index i stands for star i + firstCard, so index 0 is star 2 and index 3 is
        // star 5. The labels and the highlighting count on the same order.
        evolvemonBtns[0].onClick = onCards2;
        evolvemonBtns[1].onClick = onCards3;
        evolvemonBtns[2].onClick = onCards4;
        evolvemonBtns[3].onClick = onCards5;
        evolvemonBtns[0].onKeep = onShowCards2;
        evolvemonBtns[1].onKeep = onShowCards3;
        evolvemonBtns[2].onKeep = onShowCards4;
        evolvemonBtns[3].onKeep = onShowCards5;
    }

    void onCards2() => onClickEvolvemon(2);
    void onCards3() => onClickEvolvemon(3);
    void onCards4() => onClickEvolvemon(4);
    void onCards5() => onClickEvolvemon(5);
    void onShowCards2() => onShowEvolvemon(2);
    void onShowCards3() => onShowEvolvemon(3);
    void onShowCards4() => onShowEvolvemon(4);
    void onShowCards5() => onShowEvolvemon(5);

    void onShowEvolvemon(int star) => workshop.explain(USER_ITEM_TYPE.EVOLVEMON, user.getEvolvemon(star), star);

    public override void refreshCurrency()
    {
        // Placed cards have the star of the target, so they are taken off that one label: with a
        // target of 3 stars, 7 cards held and 2 placed, the second button shows 5.
        for (int i = 0; i < evolvemonBtns.Length; i++)
            evolvemonBtns[i].label = $"{user.getEvolvemon(i + firstCard) - (i + firstCard == target?.star ? materials.addedEvolvemonCount : 0)}";
    }

    /// <summary>Only cards of one star can be made, or help.</summary>
    /// <param name="star">0 for all.</param>
    public void highlightEvolvemon(int star)
    {
        for (int i = 0; i < evolvemonBtns.Length; i++) evolvemonBtns[i].inactive = star != 0 && star != i + firstCard;
    }

    void onClickEvolvemon(int star)
    {
        // A second click on the star being made ends that mode. While another star is being made,
        // or the target has another star, the click is refused; without any target it starts
        // making cards.
        if (madeStar == star) workshop.cancelTarget();
        else if (madeStar != 0) View.prompt(texts.evolvemon_limit);
        else if (target == null) workshop.setEvolvemonTarget(star);
        else if (target.star != star) View.prompt(texts.evolvemon_limit);
        else if (isLeft(materials.addedEvolvemonCount, user.getEvolvemon(star), strutil.param(texts.n_star_evolvemon, star)))
            materials.place(slot => slot.setEvolvemon(star));
    }

    // Who may come.

    static string? checkCanEvolve(Monster monster) =>
        monster.star >= MonsterHelper.topStar ? texts.evolve_max_star : monster.level == monster.maxLevel ? null : texts.target_not_max_level;

    /// <summary>
    /// A target that cannot evolve gets no slots at all, so its own reason explains more than a
    /// word about full slots.
    /// </summary>
    public override string noRoom => target is { } one && checkCanEvolve(one) is { } reason ? reason : base.noRoom;

    /// <summary>Why somebody cannot help here.</summary>
    string? checkCanHelp(Monster monster)
    {
        // One star applies to both modes. The target itself passes, so that it stays unlocked and
        // a click can take it off again.
        int star = target?.star ?? madeStar;
        if (monster == target) return null;
        if (monster.star != star) return target != null ? strutil.param(texts.evolve_invalid_monster, star) : texts.select_evolve_material_tip;
        // For cards the star of birth counts as well, even if the present star is right. With a
        // target this limit does not hold.
        return target == null && monster.template.defaultStar >= MonsterHelper.bestBornStar ? texts.nat5_monster_not_fit : MonsterDuties.checkCanConsume(monster);
    }

    protected override int wantedStar => target?.star ?? madeStar;

    /// <summary>Those born with five stars are too good to become cards.</summary>
    public override void takeFromBank(List<StoredMonster> chosen)
    {
        // Monsters in the bank count with the star of their birth, so the limit can be read from
        // madeStar. An empty choice still goes on to the base, which clears what had been placed
        // from the bank.
        if (madeStar >= MonsterHelper.bestBornStar && chosen.Count > 0) View.prompt(texts.nat5_monster_not_fit);
        else base.takeFromBank(chosen);
    }

    public override bool keeps(Monster monster) => monster.star < MonsterHelper.topStar;
    /// <summary>
    /// The same choice of check as in onSelect, so a locked monster is one whose click would bring
    /// a prompt.
    /// </summary>
    public override bool isLocked(Monster monster) => (workshop.hasTarget() ? checkCanHelp(monster) : checkCanEvolve(monster)) != null;

    public override void onSelect(Monster monster)
    {
        // Monsters already in use are handled first: a click on them takes them back and needs no
        // check.
        if (monster == target) workshop.cancelTarget();
        else if (monster.getPowerupData().isMaterial) materials.cancelMonster(monster);
        else if (workshop.hasTarget()) accept(monster, checkCanHelp(monster), materials.addMaterial);
        else accept(monster, checkCanEvolve(monster), workshop.setTarget);
    }

    // What would happen.

    int calcEvolveGroupCost() =>
        materials.used.Sum(static slot => slot.evolveGroup is { } plan
            ? plan.evolveCostTotal() + plan.needBottleTotal() * DBC.monsterConstants.monsterPowerupCost : 0);

    public override void refreshInfo()
    {
        if (madeStar > 0) refreshUnitizeInfo();
        else refreshEvolveInfo();
    }

    void refreshEvolveInfo()
    {
        // Until the target is ready there are 0 slots, no cost and no fill, and the words say
        // whether a target or its level is lacking.
        bool isReady = target != null && checkCanEvolve(target) == null;
        materials.show(isReady ? target!.star : 0, target?.star ?? 0);
        workshop.setCost(isReady ? DBC.monsterStars[target!.star].evolvePrice + calcEvolveGroupCost() : 0);
        workshop.fillBtn.disabled = !isReady;
        workshop.startBtn.disabled = !isEvolveReady;
        if (!isReady)
        {
            workshop.showNothing(target == null ? texts.select_evolve_target_tip : texts.evolve_invalid_level);
            return;
        }
        var monster = target!;
        // Only the star rises by one; the talent stars and the level go into the preview
        // unchanged.
        workshop.showStars(monster.star, monster.talentStar, monster.star + 1, monster.talentStar);
        workshop.showAttributes(MonsterHelper.getUpgradeAttrs(monster, monster.star + 1, monster.level, monster.soulLevel + materials.getAddedSoulLevel()));
    }

    void refreshUnitizeInfo()
    {
        int count = materials.calcUnitizeCount(), held = user.getEvolvemon(madeStar);
        materials.show(places, madeStar);
        workshop.showWords(texts.monster_unitize_tip);
        workshop.showCount(count);
        workshop.setCost(calcEvolveGroupCost() + DBC.monsterConstants.makeEvolvemonCostGold * count);
        // An upgradeValue of 0 stands for no change: 4 held and 2 made gives 6, while nothing made
        // gives 0 and not 4.
        workshop.showAttributes([new DisplayAttr(DISPLAY_TYPE.COUNT) { value = held, upgradeValue = count == 0 ? 0 : held + count }]);
        workshop.fillBtn.disabled = false;
    }

    /// <summary>
    /// A target of 4 stars needs exactly 4 fitting slots. While an evolution is in progress the
    /// answer stays true, whatever lies in the slots.
    /// </summary>
    public bool isEvolveReady => workshop.evolveInProgress || target is { } monster && checkCanEvolve(monster) == null && materials.used.Count(fits) == monster.star;

    /// <summary>
    /// The star comes from whatever the slot holds: the present star of a monster from the bag, the
    /// star of a planned group, the star of birth for one from the bank, or else the card's. It
    /// needs a target, which isEvolveReady tests beforehand.
    /// </summary>
    bool fits(MonslotMaterial slot) => target!.star == (slot.monster?.star ?? slot.evolveGroup?.star ?? slot.storedMonster?.template.defaultStar ?? slot.evolvemonStar);
}
