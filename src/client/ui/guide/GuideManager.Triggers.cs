/*
 * Decides whether the conditions of guides, steps and tasks hold right now. The other parts of the
 * manager call checkTrigger, which applies the negation and leaves the test itself to isMet; that
 * reads the player's data, the open windows and the step's held window. Asking is not free of
 * effects: a successful search for a monster also sets curMonster, which later conditions and the
 * windows read.
 */
using commdef;
using dbc;
using runtime.monster;
using runtime.rune;
using static GUIDE_CONDITION;

/// <summary>The one test language of the tutorial, which the tables are written in.</summary>
public sealed partial class GuideManager
{
    /// <summary>
    /// Evolving counts only if it carried a monster up to this star from below: a default of 3 that
    /// is now 4 passes, a default of 4 that is now 5 does not.
    /// </summary>
    const int evolvedStar = 4;

    /// <summary>
    /// NONE passes whatever isOrNot says. Otherwise isOrNot is the answer wanted: with 7 runes,
    /// RUNE_COUNT_GE 10 is not met, so the trigger fails if isOrNot is true and passes if it is
    /// false.
    /// </summary>
    public static bool checkTrigger(GuideTrigger trigger) => trigger.condition == NONE || isMet(trigger.condition, trigger.param1, trigger.param2) == trigger.isOrNot;

    /// <summary>All are asked, also behind one that fails: one of them finds the monster that the guide is about.</summary>
    public static bool checkTrigger(GuideTrigger[] triggers)
    {
        // An empty list passes, so a guide without triggers fits at once.
        bool all = true;
        // The &= still evaluates its right side after a failure, where && would stop. Order
        // matters too: a CUR_MONSTER condition sees the monster found by a
        // MONSTER_STAR_LEVEL_REACH before it in the list.
        foreach (var trigger in triggers) all &= checkTrigger(trigger);
        return all;
    }

    /// <summary>The window, if it is open and has something to say.</summary>
    static IGuideAnswers? ask(WINDOW_ID id) => View.getOpenedWindow(id) as IGuideAnswers;

    /// <summary>
    /// A closed window or absent data mostly leads to null, which fails the comparison and so means
    /// not met; MISSION_CLAIMED is the exception and takes an unknown mission as claimed.
    /// WINDOW_TAB and CHILD_PANEL_CLOSED ask curWindow, so isOnScreen must have held the step's
    /// window before. TRAIN_DECIENERGY_LE also wants a cost of at least 1: with param 30, a cost of
    /// 0 fails, 1 to 30 pass and 31 fails.
    /// </summary>
    static bool isMet(GUIDE_CONDITION condition, int param, int second) => condition switch
    {
        RUNE_COUNT_GE => Runtime.rune.all.count >= param,
        BAG_RUNE_COUNT_GE => Runtime.rune.bag.count >= param,
        OWN_SCROLL_GE => Runtime.summon?.getScrollCount(param) >= second,
        OWN_LOOT_RUNE => Runtime.loot?.boxes.Exists(static box => box.runes is { Count: > 0 }) == true,
        EQUIPED_RUNE_LEVEL_GE => anyFirstRune(rune => rune.level >= param),
        EQUIPED_RUNE_LEVEL_LE => anyFirstRune(rune => rune.level <= param),
        EQUIPED_RUNE_LEVEL_EQUAL => anyFirstRune(rune => rune.level == param),
        MONSTER_EQUIP_RUNE => Runtime.monster.bag.Any(static monster => monster.hasRune),
        RUNE_PANEL_DISPLAYED => Runtime.newbie.runeBoardDisplayed,
        RUNE_PANEL_IS_DISPLAYING => Runtime.newbie.runeBoardDisplaying,

        HAVE_MONSTER => Runtime.monster.getByTemplate(param).Count > 0,
        BAG_MONSTER_COUNT_GE => Runtime.monster.bag.Count >= param,
        MONSTER_STAR_LEVEL_REACH => findMonster(param, second),
        CUR_MONSTER_LEVEL_EQUAL => curMonster?.level == param,
        CUR_MONSTER_STAR_EQUAL => curMonster?.star == param,
        MONSTER_POWERUP_SUCCESS => Runtime.newbie.monsterPowerupUsed,
        MONSTER_EVOLVE_SUCCESS => Runtime.newbie.monsterEvolveUsed
            || Runtime.monster.bag.Any(static monster => !isFood(monster) && monster.star >= evolvedStar && monster.template.defaultStar < evolvedStar),

        AID_MONSTER_USABLE => Runtime.aid?.getNpc(param)?.aidData is { available: true, used: false },
        AID_MONSTER_ANY_USED => Runtime.aid?.list.Exists(static monster => monster.aidData!.used) == true,
        SCENARIO_PROGRESS => hasReached(param, second),
        TRAIN_COMPLETE => Runtime.train?.clearedIds.Contains(param) == true,
        MISSION_CLAIMED => Runtime.quest?.mission.getQuest(param)?.claimed ?? true,
        MOVIE_WATCHED => Setting.movie.isWatched(param),
        FESTIVAL_ONGOING => Runtime.festival?.getFestival(param) is { endTime.expired: false },
        ARENA_DEFENSE_COUNT_GE => Runtime.arena?.defenseFormation.Count(static id => id != 0) >= param,

        WINDOW_IS_OPENING => View.isAnimateOpen((WINDOW_ID)param),
        WINDOW_HAS_BEEN_OPENED => View.hasBeenOpened((WINDOW_ID)param),
        WINDOW_TAB => curWindow?.getTabIndex() == param,
        CHILD_PANEL_CLOSED => curWindow?.isChildrenPanelClosed() == true,

        RUNE_BAG_OPENED => ask(WINDOW_ID.MONSTER)?.getRuneBagOpened() == true,
        MONSTER_SELECTED => ask(WINDOW_ID.MONSTER)?.isSelectedMonster(param) == true,
        POWERUP_MONSTER_SELECTED => ask(WINDOW_ID.MODIFY)?.isPowerupSelected == true,
        POWER_UP_MAX_READY => ask(WINDOW_ID.MODIFY)?.isPowerupMaxReady == true,
        MATERIAL_COUNT_GE => ask(WINDOW_ID.MODIFY)?.isMaterialCountGE(param) == true,
        EVOLVE_READY => ask(WINDOW_ID.MODIFY)?.isEvolveReady == true,
        EVOLVE_MONSTER_SELECTED => ask(WINDOW_ID.MODIFY)?.isEvolveSelected == true,
        RUNE_POWER_UP_ONGOING => View.getOpenedWindow(WINDOW_ID.REINFORCE)?.isBlocking == true,
        REINFORCING_RUNE_LEVEL_GE => ask(WINDOW_ID.REINFORCE)?.isPowerupLevelGE(param) == true,
        SELECT_SCROLL => ask(WINDOW_ID.SUMMON)?.getSelectScrollId() == param,
        MONSTER_IN_FORMATION => ask(WINDOW_ID.PREPARE)?.monsterInFormation(param) == true,
        FORMATION_MONSTER_COUNT_GE => ask(WINDOW_ID.PREPARE)?.myMonsterInFormationCount >= param,
        SUPPORT_MONSTER_IN_FORMATION => ask(WINDOW_ID.PREPARE)?.supportInFormation == true,
        MONSTER_IN_ARENA => ask(WINDOW_ID.ARENAPLACEMENT)?.monsterInSlot(param) == true,
        ARENA_DEFENSE_MODIFIED => ask(WINDOW_ID.ARENAPLACEMENT)?.formationModified == true,
        ARENA_TEMP_DEFENSE_COUNT_GE => ask(WINDOW_ID.ARENAPLACEMENT)?.defenseCount >= param,
        TRAIN_IN_PREPARE => ask(WINDOW_ID.PRETRAIN)?.getTrainId() == param,
        TRAIN_DECIENERGY_LE => ask(WINDOW_ID.PRETRAIN)?.teamBuilder?.decienergyCost is { } cost and >= 1 && cost <= param,
        TRAIN_MF_GE => ask(WINDOW_ID.PRETRAIN)?.teamBuilder?.mf >= param,
        CHEST_SHOWING => ask(WINDOW_ID.RESULT)?.isShowingChest == true,
        RESULT_SHOW_COMPLETE => ask(WINDOW_ID.RESULT)?.isShowExit == true,
        RECONNECT_CHEST_OPENED => ask(WINDOW_ID.LOOT)?.isShowingChest == true,
        CHAPTER_PANEL_OPENED => ask(WINDOW_ID.WORLDUI)?.isChapterOpened(param) == true,
        _ => false,
    };

    /// <summary>Of each monster only the first rune counts.</summary>
    static bool anyFirstRune(Predicate<Rune> passes) =>
        Runtime.monster.bag.Any(monster => monster.runes.Values.FirstOrDefault(static rune => rune != null) is { } first && passes(first));

    /// <summary>Some monsters are only there to be eaten by others.</summary>
    static bool isFood(Monster monster) => monster.template.familyId == DBC.monsterConstants.rainbowmonFamily;

    /// <summary>
    /// The star must match exactly, the level is a minimum: for star 3 and level 15, a three-star
    /// monster at level 20 passes, a four-star one does not.
    /// </summary>
    static bool findMonster(int star, int level)
    {
        // The first match in bag order wins. Without a match curMonster keeps its former value.
        if (Runtime.monster.bag.FirstOrDefault(monster => !isFood(monster) && monster.star == star && monster.level >= level) is not { } found) return false;
        // Stays set when the guide is hidden; only clear resets it.
        curMonster = found;
        return true;
    }

    /// <summary>
    /// Beyond normal difficulty any floor counts as reached; on normal, floor 5 needs a Floor of 5
    /// or more. If no progress is found, only floor 0 can pass, and only while the chapter is
    /// active.
    /// </summary>
    static bool hasReached(int chapter, int floor) =>
        Runtime.scenario?.progresses.GetValueOrDefault(chapter) is { } progress ? progress.Difficulty > DIFFICULTY.DIFF_NORMAL || progress.Floor >= floor
        : floor == 0 && Runtime.scenario?.isChapterActive(chapter) == true;
}
