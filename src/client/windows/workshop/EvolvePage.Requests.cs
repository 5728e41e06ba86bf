/*
 * Fills the slots of the evolve page and sends its two requests. The fill places cards, then
 * Glowmotes, then groups planned by EvolveHelper, for as long as there is room. On launch,
 * madeStar decides between making cards and evolving the target. Both ways check first, then hand
 * each other on as callbacks through the questions of MaterialPage, and end in doEvolve or
 * doUnitize, which dispatch.
 */
using runtime.monster;

/// <summary>How helpers are found, and what is asked before they go.</summary>
public sealed partial class EvolvePage
{
    /// <summary>Cards and Glowmotes of this star; then others are raised to it, if there is enough of them.</summary>
    public override void onFill()
    {
        if (!workshop.hasTarget()) View.prompt(texts.strengthen_no_target);
        else if (target != null && checkCanEvolve(target) is { } reason) View.prompt(reason);
        else fill(target?.star ?? madeStar);
    }

    void fill(int star)
    {
        // Cards are placed for a target, not when cards themselves are being made.
        if (target != null)
            while (materials.hasRoom && materials.addedEvolvemonCount < user.getEvolvemon(star)) materials.place(slot => slot.setEvolvemon(star));
        foreach (var monster in materials.getMotes(star))
            if (materials.hasRoom) materials.addMaterial(monster);
        while (materials.hasRoom && findPlan(star) is { } plan) materials.addMaterialGroup(plan);
        if (materials.any) return;
        View.prompt(texts.strengthen_no_motes);
        workshop.showHelpers();
    }

    /// <summary>Says so if only bottles are missing.</summary>
    EvolveMonster? findPlan(int star)
    {
        // The helper works from what is handed to it, so both lists are renewed for each plan: the
        // group that fill has just placed changes them.
        EvolveHelper.setInuse(materials.getInuseMonsters());
        EvolveHelper.setRemainCard(materials.getRemainCards(star));
        EvolveHelper.arrangeAllFood();
        if (EvolveHelper.getEvolveMonster(star, false) is not { } plan) return null;
        // Bottles of groups already placed count too: with 5 held and 3 in use, a plan for 2
        // passes and one for 3 does not. The null then ends the loop in fill.
        if (plan.needBottleTotal() + materials.getInuseExpbottle() <= user.expBottleCount) return plan;
        View.prompt(strutil.param(texts.not_enough_currency, texts.expbottle));
        return null;
    }

    public override void launch()
    {
        if (madeStar > 0) onUnitizeClick();
        else onEvolveClick();
    }

    void onEvolveClick()
    {
        if (!hasMonster() || !canPay()) return;
        if (checkCanEvolve(target!) is { } reason) View.prompt(reason);
        else if (!wearsNothing()) return;
        else if (!materials.any) View.prompt(texts.strengthen_no_material);
        else if (!isEvolveReady) View.prompt(strutil.param(texts.evolve_invalid_monster, target!.star));
        else confirmValuable(checkEvolveSkillLevel);
    }

    void checkEvolveSkillLevel() => confirmLessons(doEvolve);

    void doEvolve()
    {
        // Checked at the very end, after all questions, just before the request goes out.
        if (!bagEmptyPrecheck()) return;
        workshop.expectResult();
        sys.dispatch(MonsterEvent.EVOLVE, target!.id, materials.getPowerupMaterials());
    }

    void onUnitizeClick()
    {
        if (!canPay() || !wearsNothing()) return;
        if (materials.any) confirmValuable(unitizeConfirm);
        else View.prompt(texts.strengthen_no_material);
    }

    void unitizeConfirm() => confirmGone(doUnitize);

    void doUnitize()
    {
        if (bagEmptyPrecheck()) sys.dispatch(MonsterEvent.UNITIZE, madeStar, materials.getPowerupMaterials());
    }
}
