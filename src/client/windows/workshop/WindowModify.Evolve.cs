/*
 * Raises a monster by one star, using up as many helpers of its star as it has stars.
 * refreshEvolveInfo draws the preview, and isEvolveReady decides whether the start button works.
 * onEvolveFill fills the places by itself, from what is at hand to what must first be raised:
 * cards, then motes, then plans from findPlan. Each plan is a group that takes a single place.
 */
using runtime.monster;

/// <summary>A monster at its highest level gains a star, if as many others of its star help as it has stars.</summary>
public sealed partial class WindowModify
{
    const int topStar = 6;

    [Part] Node starObj, specialGroup;
    [Part] Image starsBefore, starsAfter;

    bool isEvolving => curTab == (int)TAB_TYPE.EVOLVE;

    static string? checkCanEvolve(Monster monster) =>
        monster.star >= topStar ? texts.evolve_max_star : monster.level == monster.maxLevel ? null : texts.target_not_max_level;

    string? checkCanHelp(Monster monster) =>
        isEvolving && curMonster != null && monster.star != curMonster.star ? strutil.param(texts.evolve_invalid_monster, curMonster.star) : checkCanConsume(monster);

    void refreshEvolveInfo()
    {
        // Has to run first: it switches the places on or off, and isEvolveReady counts only active
        // ones. It also writes a general tip, which is replaced below.
        showGroups(curMonster != null, false, "");
        (starObj.active, fillBtn.disabled, startBtn.disabled) = (curMonster != null, curMonster == null, !isEvolveReady);
        if (curMonster is not { } monster)
        {
            tipLabel.text = texts.select_evolve_target_tip;
            return;
        }
        (starsBefore.sprite, starsAfter.sprite) = (Config.sprite.stars[monster.star], Config.sprite.stars[Math.Min(topStar, monster.star + 1)]);
        showAttributes(MonsterHelper.getUpgradeAttrs(monster, Math.Min(topStar, monster.star + 1), monster.level, monster.soulLevel + getAddedSoulLevel()));
    }

    int evolveCost => curMonster == null ? 0 : DBC.monsterStars[curMonster.star].evolvePrice
        + materialSlots.Sum(static slot => slot.evolveGroup is { } plan ? plan.evolveCostTotal() + plan.needBottleTotal() * DBC.monsterConstants.monsterPowerupCost : 0);

    public bool isEvolveSelected => isEvolving && (powerupInProgress || curMonster != null);

    /// <summary>
    /// A monster with 4 stars needs exactly 4 filled places. While a powerup runs this stays true,
    /// whatever lies in the places.
    /// </summary>
    public bool isEvolveReady => isEvolving && (powerupInProgress
        || curMonster is { } monster && checkCanEvolve(monster) == null && materialSlots.Count(static slot => slot.node.active && !slot.isEmpty()) == monster.star);

    /// <summary>Cards and Glowmotes of this star; then others are raised to it, if there is enough of them.</summary>
    void onEvolveFill()
    {
        int star = curMonster!.star;
        // Cards already lying in a place are taken off first: with 3 owned and 1 placed, at most 2
        // more go in.
        for (int cards = user.getEvolvemon(star) - materialSlots.Count(static slot => slot.evolvemonStar > 0); cards > 0 && emptySlot != null; cards--) place(slot => slot.setEvolvemon(star));
        // Copied to a list first, because addMaterial sets the isMaterial flag that motes filters
        // by.
        foreach (var monster in motes().Where(monster => monster.star == star).ToList())
            if (emptySlot != null) addMaterial(monster);
        // Each plan fills a place and marks its monsters as used, so the next search starts from
        // what remains.
        while (emptySlot != null && findPlan(star) is { } plan)
        {
            foreach (var part in plan.getRealFoods()) part.monster?.getPowerupData().isMaterial = true;
            place(slot => slot.setEvolveGroup(plan));
        }
        sys.dispatch(PrepareEvent.REFRESH_LIST);
        if (materialSlots.All(static slot => slot.isEmpty())) View.prompt(strutil.param(texts.evolve_invalid_monster, star));
    }

    EvolveMonster? findPlan(int star)
    {
        // EvolveHelper works on what it was given before, so the order of these calls matters: who
        // is taken, which cards remain, the arranging, and only then the search.
        EvolveHelper.setInuse([curMonster!.id, .. materialSlots.SelectMany(static slot => slot.getUsingList())]);
        // Only cards below the wanted star can feed a plan; for star 3 those of 0 to 2 count, and
        // the rest are set to 0.
        EvolveHelper.setRemainCard(Enumerable.Range(0, topStar + 1).ToDictionary(static at => at, at => at < star ? user.getEvolvemon(at) - materialSlots.Sum(slot => slot.getUsingCards(at)) : 0));
        EvolveHelper.arrangeAllFood();
        var plan = EvolveHelper.getEvolveMonster(star, false);
        // Bottles are shared with the plans already placed. With 5 owned and 4 in use, a plan that
        // needs 2 is turned down.
        return plan == null || plan.needBottleTotal() + materialSlots.Sum(static slot => slot.getUsingExpbottle()) > user.expBottleCount ? null : plan;
    }

    void cancelEvolveGroup(EvolveMonster plan)
    {
        Array.Find(materialSlots, slot => slot.evolveGroup == plan)?.clear();
        refreshMaterials();
        sys.dispatch(PrepareEvent.REFRESH_LIST);
    }
}
