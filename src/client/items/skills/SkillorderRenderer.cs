/*
 * Lets the player set the priority and the situation of one skill through two popup lists. refresh
 * fills both lists from the skill's temporary settings and sets the button labels with
 * orderSelectedSilentlty and selectSituation, which dispatch nothing. The select handlers are what
 * dispatch a MonsterEvent when a choice is made. The static fields must be set before refresh,
 * which reads them to choose the priorities on offer and to warn about a skill that stands behind
 * the first.
 */
using commdef;
using dbc;
using runtime.monster;

/// <summary>How automatic play uses one skill of a monster: how eagerly, and when.</summary>
public sealed class SkillorderRenderer : ListItem
{
    /// <summary>The choices for the first skill, which the others are compared with. The window sets them.</summary>
    public static int S1_PRIORITY, S1_SITUATION, SKILL_COUNT;

    /// <summary>
    /// refresh uses the number of a priority as an index into these arrays, so each must stand at
    /// the place equal to its number.
    /// </summary>
    static readonly SPELL_PRIORITY[] PRIORITIES_3_ARRAY = [SPELL_PRIORITY.SP_LOW, SPELL_PRIORITY.SP_MID, SPELL_PRIORITY.SP_HIGH];
    static readonly SPELL_PRIORITY[] PRIORITIES_4_ARRAY = [.. PRIORITIES_3_ARRAY, SPELL_PRIORITY.SP_VERYHIGH];

    [Part] SkillCellMini cell;
    [Part] Button orderBtn, conditionBtn;
    [Part] Text disableLabel;
    [Part] Box orderAnim, conditionAnim;
    [Part] DataListVirtual orderList, conditionList;

    Skill? skill;

    protected override void onAwake()
    {
        cell.changeTooltipPosition(TOOLTIP_POSITION.RIGHT, TOOLTIP_POSITION.NONE);
        orderBtn.onClick = showOrderList;
        conditionBtn.onClick = showConditionList;
        conditionBtn.onDisableClick = showNoCondition;
        (conditionList.onSelect, orderList.onSelect) = (onSituationSelected, onOrderSelected);
        (conditionList.onClick, orderList.onClick) = (hidePopup, hidePopup);
    }

    public override void refresh()
    {
        // Data that is no Skill keeps the previous one. The handlers use skill and its priority
        // without a check, so they rely on a refresh that got past the next line.
        skill = data as Skill ?? skill;
        if (skill?.priority is not { } priority) return;
        cell.data = skill;
        cell.refresh();
        // Three skills get three priorities and four skills get SP_VERYHIGH as well. A count above
        // four leaves the list as it is.
        if (SKILL_COUNT <= PRIORITIES_4_ARRAY.Length)
            orderList.datas = (SKILL_COUNT < PRIORITIES_4_ARRAY.Length ? PRIORITIES_3_ARRAY : PRIORITIES_4_ARRAY).Cast<object>().ToArray();
        orderList.refresh();
        orderList.setSelectIndexMute((int)priority.levelTemp);
        orderSelectedSilentlty((int)priority.levelTemp);
        // A skill is warned about when it ranks below the first one and the first has no
        // condition. With S1_PRIORITY 2 and S1_SITUATION 0, a skill at 1 gets the warning and one
        // at 2 does not; with any other S1_SITUATION neither does.
        disableLabel.text = skill.template.isPassive ? DBC.text.passive_wont_be_used
            : (int)priority.levelTemp >= S1_PRIORITY || S1_SITUATION != 0 ? "" : DBC.text.priority_lower_than_ability1;
        var situations = findSituations(skill);
        conditionList.fill(situations);
        // FindIndex gives -1 when no entry has the stored id, as with 0 for no condition. Max
        // turns that into 0, the entry for always.
        int chosen = Math.Max(0, situations.FindIndex(situation => situation is SkillSituation { id: var id } && id == priority.conditionIdTemp));
        conditionList.setSelectIndexMute(chosen);
        // This also writes the id back, so a stored id that is not on offer becomes 0.
        selectSituation(chosen);
        orderAnim.active = conditionAnim.active = false;
    }

    /// <summary>Always, then what its labels allow.</summary>
    static List<object?> findSituations(Skill skill)
    {
        string power = DBC.monsterPowers.GetValueOrDefault(skill.monsterId)?.name ?? "";
        // AS_ANY is left out here and put in front below as a bare enum value, so it comes exactly
        // once and at index 0. Not being a SkillSituation, it ends up as id 0 in selectSituation.
        var found = skill.template.getSituations().FindAll(static situation => situation.situation != AI_SITUATION.AS_ANY);
        foreach (var situation in found) situation.powerName = power;
        return [AI_SITUATION.AS_ANY, .. found];
    }

    public void orderSelectedSilentlty(int index)
    {
        if (orderList.datas?.ElementAtOrDefault(index) is SPELL_PRIORITY value) orderBtn.label = DBC.getDefname(DEFNAMES.SKILL_PRIORITY, value);
    }

    public void selectSituation(int index)
    {
        var situation = conditionList.datas?.ElementAtOrDefault(index) as SkillSituation;
        conditionBtn.label = situation == null ? DBC.text.situation_always_available : strutil.format(situation.getDescription());
        skill!.priority!.conditionIdTemp = situation?.id ?? 0;
    }

    void showOrderList() => View.popui(orderAnim);
    void showConditionList() => View.popui(conditionAnim);
    void hidePopup(int index) => View.hidePopui();

    void showNoCondition()
    {
        if (conditionList.length == 0) View.prompt(DBC.text.skillorder_empty);
    }

    void onOrderSelected(int index)
    {
        if (orderList.datas?.ElementAtOrDefault(index) is SPELL_PRIORITY value) sys.dispatch(MonsterEvent.SKILL_PRIORITY_CHANGE, skill!.templateId, value);
    }

    void onSituationSelected(int index)
    {
        // This has to come first, because it stores the id that the dispatch sends.
        selectSituation(index);
        sys.dispatch(MonsterEvent.SKILL_SITUATION_CHANGE, skill!.templateId, skill.priority!.conditionIdTemp);
    }
}
