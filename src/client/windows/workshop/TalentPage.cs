/*
 * Spends essences and gold to lift a monster's talent star, by one star or several at once, up to
 * the monster's own star. refreshInfo lists the stars within reach and picks the nearest; every
 * pick goes through choose to updateTalentStar, which prices the steps with getPrice and redraws
 * the preview. launch checks the monster, the gold and the essences in that order and then asks,
 * and doTalentEvolve sends the request. The chosen star, the price list and the core flag are
 * shared by all these steps, so updateTalentStar has to follow a change of the star or the flag.
 */
using dbc;
using runtime.monster;

/// <summary>Essences of its school raise the talent star of a monster, and with it what it can learn besides its skills.</summary>
public sealed class TalentPage : WorkshopPage
{
    [Part] Button levelBtn, commonCoreBtn;
    [Part] Box levelMenu;
    [Part] DataListVirtual levelList, essenceList;

    /// <summary>
    /// Rows of levelList are indexes into this list, so both are filled together in refreshInfo.
    /// </summary>
    List<TALENT_STAR> talentStars = [];
    /// <summary>
    /// Rows of essenceList are indexes into this list; getPrice builds it already sorted, and
    /// refreshCurrency only updates the counts in place.
    /// </summary>
    List<EssenceEntity> needed = [];
    int nextTalentStar;
    /// <summary>The core stands in for rare essences on the way to the last star.</summary>
    bool addedCommonCore;

    protected override void bind()
    {
        (levelBtn.onClick, levelList.onClick) = (showQuickList, onQuickLevelSelect);
        (commonCoreBtn.onClick, commonCoreBtn.onKeep) = (onClickCommonCore, onShowCommonCore);
        essenceList.onClick = onEssenceClick;
        essenceList.type = LIST_SELECT_TYPE.NO_SELECT;
    }

    static int coreId => DBC.clientConstants.commonCoreId;
    static int held(int essence) => Runtime.craft?.getEssenceCount(essence) ?? 0;

    public override void refreshCurrency()
    {
        // A core that is put in counts as spent already, though nothing has been sent yet.
        commonCoreBtn.label = $"{held(coreId) - (addedCommonCore ? 1 : 0)}";
        // The core's own entry is made without a max, so this test leaves its count of 1 as it is.
        foreach (var essence in needed)
            if (essence.max > 0) essence.count = held(essence.id);
        essenceList.refresh();
    }

    // Who may come.

    static string? checkCanStudy(Monster monster) => isMote(monster) ? texts.rainbowmon_no_spec : monster.talentStar >= monster.star ? texts.max_talent_star : null;

    /// <summary>
    /// Measured against the highest star there is, not the monster's own: one with 4 stars and
    /// talent star 4 stays in the list, but isLocked holds for it.
    /// </summary>
    public override bool keeps(Monster monster) => !isMote(monster) && monster.talentStar < MonsterHelper.topStar;
    public override bool isLocked(Monster monster) => checkCanStudy(monster) != null;
    /// <summary>
    /// Without a target both sides are null, and comparing nulls with &gt;= gives false.
    /// </summary>
    public override bool isDone => target?.talentStar >= target?.star;

    public override void onSelect(Monster monster)
    {
        // A click on the current target takes it out again. That skips the check, so a monster
        // that has just reached its limit can still be removed.
        bool leaves = monster == target;
        if (!leaves && checkCanStudy(monster) is { } reason)
        {
            View.prompt(reason);
            return;
        }
        workshop.cancelTarget();
        if (!leaves) workshop.setTarget(monster);
    }

    // What would happen.

    public override void refreshInfo()
    {
        int star = target?.star ?? 0, reached = target?.talentStar ?? 0;
        // With 5 stars and talent star 2 this gives 3, 4 and 5. Without a target, or at the limit,
        // the count is 0 and the list is empty.
        talentStars = [.. Enumerable.Range(reached + 1, Math.Max(0, star - reached)).Select(static next => (TALENT_STAR)next)];
        levelBtn.node.active = talentStars.Count > 0;
        workshop.startBtn.disabled = talentStars.Count == 0;
        levelList.fill([.. talentStars]);
        choose(reached + 1);
    }

    void showQuickList() => View.popui(levelMenu);

    void onQuickLevelSelect(int row)
    {
        View.hidePopui();
        choose((int)talentStars[row]);
    }

    void choose(int star)
    {
        nextTalentStar = star;
        // The core is only allowed for the highest star, so choosing a lower one takes it out
        // before the price is worked out.
        if (star < MonsterHelper.topStar) addedCommonCore = false;
        // With an empty list IndexOf gives -1, which is no row.
        levelList.setSelectIndexMute(talentStars.IndexOf((TALENT_STAR)star));
        updateTalentStar();
    }

    void updateTalentStar()
    {
        (int cost, needed) = getPrice();
        workshop.setCost(cost);
        essenceList.datas = needed;
        refreshCurrency();
        if (target is not { } monster)
        {
            workshop.showNothing(texts.select_talent_target_tip);
            return;
        }
        if (talentStars.Count == 0)
        {
            // Nothing is left to raise, so the preview points to the next star of the monster
            // itself: 4 stars with talent star 4 are shown against 5 and 4.
            workshop.showStars(monster.star, monster.talentStar, Math.Min(MonsterHelper.topStar, monster.star + 1), monster.talentStar);
            workshop.showWords(texts.talent_star_limit);
            workshop.showAttributes([]);
            return;
        }
        workshop.showStars(monster.star, monster.talentStar, monster.star, nextTalentStar);
        workshop.showAttributes(MonsterHelper.getTalentAttrs(monster, monster.talentStar, nextTalentStar));
        levelBtn.label = strutil.param(texts.modify_talent_star, nextTalentStar);
        workshop.startBtn.label = strutil.param(texts.specialize_to_n, nextTalentStar);
    }

    /// <summary>Of all stars up to the chosen one.</summary>
    (int gold, List<EssenceEntity> essences) getPrice()
    {
        if (target == null || talentStars.Count == 0) return (0, []);
        // From talent star 2 to 4 these are the steps for 3 and 4; the star already reached is not
        // paid again.
        var steps = Enumerable.Range(target.talentStar + 1, nextTalentStar - target.talentStar).Select(star => DBC.talentEvolves[target.template.school][star]).ToList();
        // An essence that several steps ask for becomes one entry with the summed amount: 10 and
        // 15 make a max of 25.
        var essences = steps.SelectMany(static step => step.materials).GroupBy(static part => part.id)
            .Select(static parts => new EssenceEntity { id = parts.Key, max = parts.Sum(static part => part.count) }).ToList();
        // A single core replaces all essences that have an alternative, however many were removed.
        // If none was among them, no core is added.
        if (addedCommonCore && essences.RemoveAll(static essence => DBC.essenceAlternatives.ContainsKey(essence.id)) > 0) essences.Add(new() { id = coreId, count = 1 });
        essences.Sort(EssenceEntity.compare);
        return (steps.Sum(static step => step.costGold), essences);
    }

    public override void forget() => addedCommonCore = false;

    void onClickCommonCore()
    {
        // Stock is only checked when the core is to be put in; taking it out has to work with none
        // left.
        if (!hasMonster() || !addedCommonCore && !isLeft(0, held(coreId), DBC.essences[coreId].name)) return;
        if (nextTalentStar < MonsterHelper.topStar)
        {
            View.prompt(texts.not_select_max_talent_star);
            return;
        }
        addedCommonCore = !addedCommonCore;
        updateTalentStar();
    }

    void onShowCommonCore() => workshop.explain(USER_ITEM_TYPE.ESSENCE, held(coreId), coreId);
    void onEssenceClick(int row) => workshop.explain(USER_ITEM_TYPE.ESSENCE, held(needed[row].id), needed[row].id, canUse: true);

    public override void launch()
    {
        if (!hasMonster()) return;
        if (talentStars.Count == 0)
        {
            View.prompt(texts.talent_star_limit);
            return;
        }
        if (!canPay()) return;
        // isLeft is called here for what it tells the player, and its result is not used. Only the
        // first missing essence is named.
        if (needed.Find(static essence => essence.count < essence.max) is { } missing) isLeft(missing.count, missing.count, DBC.essences[missing.id].name);
        else ask(strutil.param(texts.talent_evolve_confirm, nextTalentStar), doTalentEvolve);
    }

    void doTalentEvolve()
    {
        workshop.expectResult();
        // Sends the star to reach, not the number of steps: going from 2 to 4 sends 4.
        sys.dispatch(MonsterEvent.TALENT_EVOLVE, target!.id, nextTalentStar, addedCommonCore);
    }
}
