/*
 * Checks and confirms a power-up, the filling of bottles or a new build, and sends the request. A
 * placed mushroom leads launch to the new build, anything else to the upgrade. An upgrade passes
 * the checks first and then the questions about valuable monsters, lessons and loss, each handing
 * on to the next, until doUpgrade dispatches.
 */
using runtime.monster;

/// <summary>What is asked before somebody grows.</summary>
public sealed partial class PowerupPage
{
    public override void launch()
    {
        if (materials.addedMushroom) onPhysiqueClick();
        else onUpgradeClick();
    }

    void onUpgradeClick()
    {
        if (!workshop.hasTarget())
        {
            View.prompt(texts.strengthen_no_target);
            return;
        }
        if (!canPay()) return;
        // Stops a monster of 3 stars at its highest level that is given exactly 3 others of 3
        // stars, since that is what the evolve page takes.
        if (wouldEvolve()) View.prompt(texts.cannot_evolve_in_powerup);
        else if (!wearsNothing()) return;
        else if (!materials.any) View.prompt(texts.strengthen_no_material);
        else if (checkHasUpgrade()) confirmValuable(checkUpgradeSkillLevel);
    }

    void checkUpgradeSkillLevel() => confirmLessons(upgradeConfirm);
    void upgradeConfirm() => confirmGone(doUpgrade);

    /// <summary>These materials would raise a star elsewhere.</summary>
    bool wouldEvolve() => target is { star: < MonsterHelper.topStar } monster && monster.level == monster.maxLevel
        && materials.used.Select(static slot => slot.monster).OfType<Monster>().ToList() is var eaten && eaten.Count == monster.star
        && eaten.TrueForAll(other => other.star == monster.star);

    /// <summary>Whatever would change nothing stays.</summary>
    bool checkHasUpgrade()
    {
        // With a bottle as target there is no monster to measure against, and everything passes.
        if (target is not { } monster) return true;
        bool grows = monster.level < monster.maxLevel, learns = skillsToLearn(monster) > 0;
        bool rises = !isMote(monster) && monster.soulLevel < DBC.monsterConstants.soulLevelMax;
        // A monster helps by experience, by lessons if it is of the same family, or by soul if it
        // is of the same template. Special materials serve their one purpose, and bottles help as
        // long as the level can still grow.
        bool helps(MonslotMaterial slot) => (slot.monster?.template ?? slot.storedMonster?.template) is { } template
            ? grows || learns && template.familyId == monster.template.familyId || rises && template.id == monster.templateId
            : slot.isSkillmon || slot.isSkillmon4 ? learns : slot.isSoulmon ? rises : slot.expbottleCount == 0 || grows;
        // A single slot that would change nothing holds back the whole request.
        if (materials.used.All(helps)) return true;
        View.open(WINDOW_ID.ALERT, texts.strengthen_material_no_up);
        return false;
    }

    void doUpgrade()
    {
        if (!bagEmptyPrecheck()) return;
        var eaten = materials.getPowerupMaterials();
        // No target at this point means that a bottle is being filled, so the materials go without
        // an id.
        if (target == null)
        {
            sys.dispatch(MonsterEvent.POWERUP_BOTTLE, eaten);
            return;
        }
        workshop.expectResult();
        sys.dispatch(MonsterEvent.POWERUP, target.id, eaten);
    }

    void onPhysiqueClick()
    {
        // If offerPhysique returns true, neither the price nor the question follows.
        if (!WindowModify.offerPhysique() && canPay()) ask(texts.physique_start_alert, doResetPhysique);
    }

    void doResetPhysique()
    {
        workshop.expectResult();
        sys.dispatch(MonsterEvent.PHYSIQUE_RESET, target!.id);
    }
}
