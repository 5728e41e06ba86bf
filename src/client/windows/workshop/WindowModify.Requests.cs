/*
 * Takes a press on the upgrade button through refusals and questions to the request that uses the
 * materials up. onUpgradeClick turns away what cannot work; then confirmValuable,
 * checkUpgradeSkillLevel and upgradeConfirm each ask if they have reason to, and hand control on
 * through the question's onYes, so the chain goes no further without a yes. doUpgrade names the
 * materials, makes sure that the main list is not emptied, and dispatches. Resetting a physique
 * takes a shorter path: gold, one question, request.
 */
using commdef;
using runtime.common;
using runtime.monster;

/// <summary>What is asked before materials are gone for good.</summary>
public sealed partial class WindowModify
{
    void onUpgradeClick()
    {
        // The first reason that applies is the one told, so the order of the branches decides what
        // the player reads. Outside evolving, a 4-star at its top level with exactly four 4-star
        // monsters as materials is turned away by wouldEvolve.
        if (!hasTarget()) View.prompt(texts.strengthen_no_target);
        else if (user.gold < curCostGold) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else if (!isEvolving && wouldEvolve()) View.prompt(texts.cannot_evolve_in_powerup);
        else if (materialSlots.Any(static slot => slot.monster?.hasRune == true)) View.prompt(texts.material_has_rune);
        else if (materialSlots.All(static slot => slot.isEmpty())) View.prompt(texts.strengthen_no_material);
        else if (isEvolving ? isEvolveReady : checkHasUpgrade()) confirmValuable();
    }

    /// <summary>These materials would raise a star elsewhere.</summary>
    bool wouldEvolve() => curMonster is { star: < 6 } monster && monster.level == monster.maxLevel
        && materialSlots.Select(static slot => slot.monster).OfType<Monster>().ToList() is var eaten && eaten.Count == monster.star && eaten.All(other => other.star == monster.star);

    /// <summary>
    /// Adds up what each skill still lacks: skills at 2 of 5 and 4 of 4 leave 3. The rainbowmon
    /// family counts as 0, so skill materials do not help it.
    /// </summary>
    static int skillsToLearn(Monster monster) =>
        monster.template.familyId == DBC.monsterConstants.rainbowmonFamily ? 0 : monster.skills.Sum(static skill => skill.template.maxLevel - skill.level);

    /// <summary>Whatever would change nothing stays.</summary>
    bool checkHasUpgrade()
    {
        // Without a monster there are no levels or skills to compare, so nothing is refused.
        if (curMonster is not { } monster) return true;
        bool grows = monster.level < monster.maxLevel, learns = skillsToLearn(monster) > 0;
        bool rises = monster.template.familyId != DBC.monsterConstants.rainbowmonFamily && monster.soulLevel < DBC.monsterConstants.soulLevelMax;
        // A single slot that does not help refuses the whole upgrade. At top level with skills
        // still to learn, a monster of the same family helps but a bottle does not. An empty slot
        // holds no bottles and therefore passes.
        bool helps(MonslotMaterial slot) => (slot.monster?.template ?? slot.storedMonster?.template) is { } template
            ? grows || learns && template.familyId == monster.template.familyId || rises && template.id == monster.templateId
            : slot.isSkillmon || slot.isSkillmon4 ? learns : slot.isSoulmon ? rises : slot.expbottleCount == 0 || grows;
        if (materialSlots.All(helps)) return true;
        View.open(WINDOW_ID.ALERT, texts.strengthen_material_no_up);
        return false;
    }

    void confirmValuable()
    {
        var eaten = materialSlots.Select(static slot => slot.monster?.template ?? slot.storedMonster?.template).OfType<dbc.MonsterTemplate>().Where(static template => template.defaultStar >= 4).ToList();
        // Many stars at birth or a light or dark school make a template rare. Distinct names it
        // once, however many copies are eaten.
        var rare = eaten.Where(static template => template.defaultStar >= bestBorn || template.school is SCHOOL.SCH_LIGHT or SCHOOL.SCH_DARK).Distinct().ToList();
        if (rare.Count > 0) ask(strutil.param(texts.material_rare_confirm, string.Join(" ", rare.Select(static template => strutil.warp(template.name, Config.color.getSchoolTextColor(template.school))))), checkUpgradeSkillLevel);
        else if (eaten.Count > 0) ask(texts.nat4_material_confirm, checkUpgradeSkillLevel);
        else checkUpgradeSkillLevel();
    }

    static void ask(string question, Callback onYes) => View.open(WINDOW_ID.CONFIRM, new ConfirmData { content = question, onYes = Handler.make(onYes) });

    void checkUpgradeSkillLevel()
    {
        if (getSkillLevelAlert() is { } question) ask(question, upgradeConfirm);
        else upgradeConfirm();
    }

    string? getSkillLevelAlert()
    {
        if (curMonster is not { } monster || skillsToLearn(monster) is not (> 0 and var need)) return null;
        // A skillmon of either kind gives 1, a stored relative 1, and a relative in the bag 1 plus
        // what its skills learned above level 1. Two skillmons and a relative with skills at 2 and
        // 3 offer 2 + 1 + 1 + 2 = 6; if 4 are needed, the player is asked.
        int offered = addedSkillmonCount + addedSkillmon4Count + materialSlots.Sum(slot =>
            slot.monster?.template.familyId == monster.template.familyId ? 1 + slot.monster.skills.Sum(static skill => skill.level - 1)
            : slot.storedMonster?.template.familyId == monster.template.familyId ? 1 : 0);
        return offered <= need ? null : strutil.param(texts.skill_level_outof_need, offered, need);
    }

    void upgradeConfirm()
    {
        // The setting skips only this last question; those about valuable materials and surplus
        // skill levels are still asked.
        if (Setting.user.silentPopup) doUpgrade();
        else ask(texts.material_disappear_confirm, doUpgrade);
    }

    void doUpgrade()
    {
        var materials = getPowerupMaterials();
        if (!bagEmptyPrecheck(materials)) return;
        // Filling bottles names no target and opens no result window.
        if (curMonster == null)
        {
            sys.dispatch(MonsterEvent.POWERUP_BOTTLE, materials);
            return;
        }
        // Set before the window opens, because isPowerupSelected and isPowerupMaxReady answer from
        // it until clearProgress resets it.
        powerupInProgress = true;
        View.open(WINDOW_ID.FISSION);
        sys.dispatch(isEvolving ? MonsterEvent.EVOLVE : MonsterEvent.POWERUP, curMonster.id, materials);
    }

    /// <summary>Somebody has to stay with the player.</summary>
    bool bagEmptyPrecheck(PowerupMaterial[] materials)
    {
        // A target outside the reserve stays in the main list itself, so the materials need no
        // counting.
        if (curMonster is { isReserve: false }) return true;
        // Stored and special materials take nobody from the main list. With three monsters there
        // and a target in reserve, two may be eaten but not three.
        int eaten = materials.Count(static material => material.type == POWERUP_MATERIAL.MONSTER && Runtime.monster.get(material.param) is { isReserve: false });
        if (eaten < Runtime.monster.getMainList().Count) return true;
        View.open(WINDOW_ID.ALERT, texts.main_monsters_cant_empty_by_material);
        return false;
    }

    void onPhysiqueClick()
    {
        if (user.gold < curCostGold) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else ask(texts.physique_start_alert, doResetPhysique);
    }

    void doResetPhysique()
    {
        // Opened without a build, unlike in decide, which passes the pending one to the same
        // window.
        View.open(WINDOW_ID.FISSION);
        sys.dispatch(MonsterEvent.PHYSIQUE_RESET, curMonster!.id);
    }

    public void showResetPhysique(PendingPhysique pending) => clearMaterials();
}
