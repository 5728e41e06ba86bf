/*
 * Lets a fully grown monster take the build of a lesser one of the same template. The first choice
 * becomes the target of the workshop, the second the giver, held in dstMonster or
 * dstStoredMonster. Each change of the giver passes through forget and then refreshes the
 * workshop, which keeps the mark on the bag monster in step with the field. Finally launch checks,
 * asks, and leaves the request to doInherit.
 */
using runtime.common;
using runtime.monster;

/// <summary>Whoever has got everything else can take over the build of another one of its kind, who leaves for it.</summary>
public sealed class InheritPage : WorkshopPage
{
    const int topLevel = 60;

    [Part] MonslotTarget inheritSrc, inheritDst;
    [Part] PhysiqueRect physiqueSrc, physiqueDst;

    /// <summary>Who gives its build, from the bag or from the bank.</summary>
    Monster? dstMonster;
    /// <summary>
    /// At most one of the two is set, because both ways of choosing a giver call forget first.
    /// </summary>
    StoredMonster? dstStoredMonster;

    public bool hasInheritDst => dstMonster != null || dstStoredMonster != null;

    protected override void bind() => (inheritSrc.button.onClick, inheritDst.button.onClick) = (workshop.cancelTarget, cancelInheritDst);

    // Who may come.

    static string? checkCanBeInherit(Monster monster) =>
        monster.star < MonsterHelper.topStar ? texts.target_not_max_star : monster.level < topLevel ? texts.target_not_max_level : null;

    /// <summary>
    /// The giver must share the template and have fewer stars than the target. After that come the
    /// general duties, and then gear, which has to be taken off beforehand.
    /// </summary>
    string? checkCanInherit(Monster monster) =>
        target == null ? texts.select_inherit_src_tip
        : monster.templateId != target.templateId || monster.star >= target.star ? texts.select_inherit_dst_tip
        : MonsterDuties.checkCanConsume(monster) ?? (monster.hasGear ? texts.material_has_rune : null);

    public override bool keeps(Monster monster) => checkCanBeInherit(monster) == null;
    public override bool? offers(Monster monster) => target == null ? null : monster == target || monster.templateId == target.templateId && monster.star < target.star;

    /// <summary>
    /// Once a giver is chosen, all but the pair are locked. These two stay open so that a click can
    /// undo the choice.
    /// </summary>
    public override bool isLocked(Monster monster) =>
        target == null ? checkCanBeInherit(monster) != null
        : monster != target && monster != dstMonster && (hasInheritDst || checkCanInherit(monster) != null);

    public override void onSelect(Monster monster)
    {
        // With both places taken, a click on a third monster does nothing; one of the pair must be
        // taken off first.
        if (monster == target) workshop.cancelTarget();
        else if (monster == dstMonster) cancelInheritDst();
        else if (target == null) accept(monster, checkCanBeInherit(monster), workshop.setTarget);
        else if (!hasInheritDst) accept(monster, checkCanInherit(monster), setInheritDst);
    }

    /// <summary>
    /// Asks for exactly one of the target's template, and for nobody while there is no target or a
    /// giver is already chosen.
    /// </summary>
    public override MontainerData? wantsFromBank() => hasInheritDst || target == null ? null : new() { count = 1, isCountStrict = true, template = target.templateId };

    public override void takeFromBank(List<StoredMonster> chosen)
    {
        // Drops the earlier giver with its mark. If the choice is empty, the page is left without
        // a giver.
        forget();
        dstStoredMonster = chosen.FirstOrDefault();
        workshop.refreshAll();
    }

    void setInheritDst(Monster monster)
    {
        // Must come before the assignment, or the previous monster would keep its mark with
        // nothing left pointing to it.
        forget();
        (dstMonster = monster).getPowerupData().isInheritDst = true;
        workshop.refreshAll();
    }

    void cancelInheritDst()
    {
        forget();
        workshop.refreshAll();
    }

    public override void forget()
    {
        // The mark lives on the monster's own data and outlasts this page's reference, so it is
        // taken back before the field is emptied.
        dstMonster?.getPowerupData().isInheritDst = false;
        (dstMonster, dstStoredMonster) = (null, null);
    }

    // What would happen.

    public override bool isDone => true;

    public override void refreshInfo()
    {
        if (target == null) inheritSrc.setInherit(MonsterHelper.topStar, topLevel);
        else inheritSrc.setMonster(target);
        if (dstStoredMonster != null) inheritDst.setStored(dstStoredMonster);
        else inheritDst.setMonster(dstMonster);
        show(physiqueSrc, target?.physique);
        // The build comes from whichever giver is set; null means nobody has been chosen yet.
        var given = dstMonster?.physique ?? dstStoredMonster?.physique;
        show(physiqueDst, given);
        // A fixed price, shown even before the pair is complete.
        workshop.setCost(DBC.monsterConstants.transferCostGold);
        if (target == null) workshop.showNothing(texts.select_inherit_src_tip);
        else if (given == null) workshop.showNothing(texts.select_inherit_dst_tip);
        else
        {
            workshop.showWords(texts.monster_inherit_tip);
            workshop.showAttributes(MonsterHelper.getInheritAttrs(target, given));
        }
    }

    static void show(PhysiqueRect rect, Physique? physique)
    {
        if (physique == null) rect.setEmpty();
        else rect.setPhysique(physique);
    }

    public override void launch()
    {
        if (target == null) View.prompt(texts.inherit_no_father);
        else if (!hasInheritDst) View.prompt(texts.inherit_no_child);
        else if (canPay()) ask(strutil.param(texts.transfer_confirm, giverName), doInherit);
    }

    /// <summary>He is of the taker's kind: only his stars tell them apart.</summary>
    string giverName => dstMonster?.farewellName ?? dstStoredMonster!.farewellName;

    void doInherit()
    {
        // Tested again because the answer to the question comes later than the checks in launch.
        if (target == null || !hasInheritDst) return;
        workshop.expectResult();
        // A giver from the bag is named by its id, one from the bank by its storedId, and each has
        // its own event.
        if (dstMonster != null) sys.dispatch(MonsterEvent.TRANSFER, target.id, dstMonster.id);
        else sys.dispatch(MonsterEvent.TRANSFER_STORAGE, target.id, dstStoredMonster!.storedId);
    }
}
