/*
 * Lists, saves and tries on the equipment plans in Setting.runePreset, one category at a time.
 * refreshPlans redraws the list for curPlanType, and runs again after a change of category and
 * after saving. Saving goes from onCreateNewPlan through the name dialog to onSaveNewPlan and on
 * to doSavePlan. A click on a plan leads to setAfterPreset, which changes what is planned in runes
 * and relics and sends no request.
 */
using runtime.common;
using setting.game;

/// <summary>Plans: what the monster would wear, kept under a name, and put on by one touch whenever it is needed.</summary>
public partial class WindowManage
{
    const int longestName = 20;

    static readonly PLAN_CATEGORY[] planTypes = [PLAN_CATEGORY.COMMON, PLAN_CATEGORY.DUNGEON, PLAN_CATEGORY.ARENA, PLAN_CATEGORY.GUILD, PLAN_CATEGORY.OTHER];

    [Part] DataListVirtual planList, planFilterList;
    [Part] Button planFilterBtn, newPlanBtn;
    [Part] Text planCountLabel, planEmptyLabel;

    PLAN_CATEGORY curPlanType;

    void bindPlans()
    {
        planList.onClick = onPlanSelect;
        planList.type = LIST_SELECT_TYPE.NO_SELECT;
        planFilterBtn.onClick = togglePlanFilter;
        planFilterList.onClick = onPlanFilterChange;
        newPlanBtn.onClick = onCreateNewPlan;
    }

    void refreshPlans()
    {
        var plans = Setting.runePreset.getListByType(curPlanType);
        planFilterBtn.label = planFilterList.offer(planTypes, curPlanType, DEFNAMES.RUNE_PLAN_NAME);
        planList.fill(plans);
        planCountLabel.text = $"{plans.Count}/{DBC.clientConstants.runePlanMaxCount}";
        planEmptyLabel.node.active = plans.Count == 0;
    }

    void togglePlanFilter() => planFilterList.popup(planFilterBtn);

    void onPlanFilterChange(int row)
    {
        View.hidePopui();
        curPlanType = planTypes[row];
        refreshPlans();
    }

    // Keeping one.

    void onCreateNewPlan()
    {
        int most = DBC.clientConstants.runePlanMaxCount;
        // The limit counts per category. With a limit of 10, ten COMMON plans still leave room for
        // ARENA.
        if (Setting.runePreset.getListByType(curPlanType).Count >= most) View.prompt(strutil.param(DBC.text.plan_capacity_limit, most));
        else View.open(WINDOW_ID.SAVEPLAN, new InputData { title = DBC.text.plz_input_planname, charLimit = longestName, canClose = true, onYesWithBool = onSaveNewPlan });
    }

    void onSaveNewPlan(string planName, bool includeRelic)
    {
        // The lookup goes by name without a category, so a plan listed under another category can
        // be the one written over.
        if (Setting.runePreset.getByName(planName) == null) doSavePlan(planName, includeRelic);
        else View.confirm(DBC.text.old_plan_override_confirm, Handler.make(doSavePlan, planName, includeRelic));
    }

    /// <summary>A plan that is written over stays where it was.</summary>
    void doSavePlan(string planName, bool includeRelic)
    {
        if (curMonster == null) return;
        var plan = Setting.runePreset.getByName(planName);
        if (plan == null) Setting.runePreset.list.Add(plan = new() { id = ++EquipPreset.baseId, type = curPlanType, name = planName });
        // The index carries the place and 0 marks an empty one: runes 7, none, 9 are saved as 7,
        // 0, 9. setAfterPreset relies on this to know which place to empty.
        plan.runes = [.. runes.planned.Select(static rune => rune?.id ?? 0)];
        plan.relics = [.. relics.planned.Select(relic => includeRelic && relic != null ? relic.id : 0)];
        Setting.runePreset.save();
        sys.dispatch(RuneNotification.CHECK_ALL_LOCK);
        refreshPlans();
    }

    // Trying one on.

    void onPlanSelect(int row) => setAfterPreset((EquipPreset)planList.datas![row]!);

    /// <summary>Runes that are gone leave their places empty. In place of relics that don't fit the monster keeps its own.</summary>
    void setAfterPreset(EquipPreset preset)
    {
        if (curMonster is not { } monster) return;
        // Take leaves out saved entries beyond the places there are, which could not be emptied by
        // index. If fewer are saved, the remaining places keep what was planned.
        foreach (var (place, id) in preset.runes.Take(runes.planned.Length).Index())
            if (Runtime.rune.all.get(id) is { } rune) runes.plan(rune.place, rune);
            else runes.plan(place, null);
        // Has to come before the loop. The monster's own relics go in first and the saved ones
        // that can be worn replace them, so a missing or unfit relic needs no branch of its own.
        relics.copyFrom(monster);
        foreach (int id in preset.relics)
            if (Runtime.relic.all.get(id) is { } relic && RelicHelper.isEquipable(relic, monster)) relics.plan(relic.place, relic);
        refreshMonster();
    }
}
