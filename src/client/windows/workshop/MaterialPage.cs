/*
 * Gives the pages that use up monsters their common checks, questions and exchange with the bank.
 * The confirm methods take the next step as a callback and call it at once if there is nothing to
 * ask, so that pages can chain them. The prechecks return a bool instead and tell the player
 * themselves why it fails. All of them read the shared slots in materials.
 */
using runtime.common;
using runtime.monster;

/// <summary>A page on which monsters are used up. It asks before good ones go.</summary>
public abstract class MaterialPage : WorkshopPage
{
    protected bool wearsNothing()
    {
        // Looks at monsters from the bag; slots holding anything else pass.
        if (!materials.used.Any(static slot => slot.monster?.hasGear == true)) return true;
        View.prompt(texts.material_has_rune);
        return false;
    }

    /// <summary>Asks once more for those who were born with many stars, or have won many.</summary>
    protected void confirmValuable(Callback then)
    {
        var question = Farewell.question([.. materials.used.Select(static slot => slot.monster).OfType<Monster>()],
            materials.used.Select(static slot => slot.storedMonster?.template).OfType<dbc.MonsterTemplate>());
        if (question != null) ask(question, then);
        else then();
    }

    /// <summary>Relatives teach; more than there is to learn would be wasted.</summary>
    protected void confirmLessons(Callback then)
    {
        if (getSkillLevelAlert() is { } question) ask(question, then);
        else then();
    }

    string? getSkillLevelAlert()
    {
        // No question without a target, or when it has nothing left to learn.
        if (target is not { } monster || skillsToLearn(monster) is not (> 0 and var need)) return null;
        // A relative from the bag gives one level plus those it has learnt itself: skills at 3, 2
        // and 1 give 1 + 2 + 1 + 0 = 4. A relative from the bank gives 1, as does each special
        // material.
        int offered = materials.addedSkillmonCount + materials.addedSkillmon4Count + materials.used.Sum(slot =>
            slot.monster?.template.familyId == monster.template.familyId ? 1 + slot.monster.skills.Sum(static skill => skill.level - 1)
            : slot.storedMonster?.template.familyId == monster.template.familyId ? 1 : 0);
        return offered <= need ? null : strutil.param(texts.skill_level_outof_need, offered, need);
    }

    /// <summary>
    /// Skills at 2 of 5 and 4 of 4 leave 3 levels to learn.
    /// </summary>
    protected static int skillsToLearn(Monster monster) => isMote(monster) ? 0 : monster.skills.Sum(static skill => skill.template.maxLevel - skill.level);

    protected static void confirmGone(Callback then)
    {
        if (Setting.user.silentPopup) then();
        else ask(texts.material_disappear_confirm, then);
    }

    /// <summary>What helpers must have; 0 for anything.</summary>
    protected virtual int wantedStar => 0;

    public override MontainerData wantsFromBank()
    {
        var placed = materials.used.Select(static slot => slot.storedMonster).OfType<StoredMonster>()
            .Select(static stored => new SelectedMonster { storedId = stored.storedId }).ToList();
        // Those already placed are counted in, since the new choice replaces them: 2 placed and 3
        // free slots allow 5.
        return new() { count = placed.Count + materials.getEmptyMaterialCount(false), star = wantedStar, selections = placed };
    }

    public override void takeFromBank(List<StoredMonster> chosen)
    {
        // The choice that comes back is complete, so the earlier ones go first; otherwise they
        // would lie there twice.
        materials.clear(static slot => slot.storedMonster != null);
        foreach (var stored in chosen) materials.addStoredMaterial(stored);
        workshop.refreshMaterials();
    }

    /// <summary>Somebody has to stay with the player.</summary>
    protected bool bagEmptyPrecheck()
    {
        // A target outside the reserve survives, so the main list cannot become empty.
        if (target is { isReserve: false }) return true;
        // At least one must be left: of 4 in the main list, 3 may go but not 4.
        int eaten = materials.used.Count(static slot => slot.monster is { isReserve: false });
        if (eaten < Runtime.monster.getMainList().Count) return true;
        View.open(WINDOW_ID.ALERT, texts.main_monsters_cant_empty_by_material);
        return false;
    }
}
