using commdef;
using runtime.monster;

/// <summary>How it fights by itself: which skill it prefers, and when.</summary>
public sealed partial class WindowMondetail
{
    [Part] DataListVirtual situationList;
    [Part] ToggleButton strategyToggle;
    [Part] Button customAIBtn, freeAIBtn;
    [Part] Node aiCostObj, strategyBlocker;
    [Part] Text aiCostLabel;

    void bindOrders()
    {
        strategyToggle.onClick = onStrategy;
        customAIBtn.tooltip = new() { position = TOOLTIP_POSITION.BOTTOM, text = strutil.param(DBC.text.custom_ai_tooltip, DBC.monsterConstants.aiCostEnergy) };
        freeAIBtn.tooltip = new() { position = TOOLTIP_POSITION.BOTTOM, text = DBC.text.free_ai_tooltip };
    }

    void setMonsterAI()
    {
        var skills = _monster!.aiSkills;
        var first = skills.FirstOrDefault()?.priority;
        SkillorderRenderer.S1_PRIORITY = (int)(first?.levelTemp ?? 0);
        SkillorderRenderer.S1_SITUATION = first?.conditionIdTemp ?? 0;
        SkillorderRenderer.SKILL_COUNT = skills.Count;
        show(situationList, [.. skills]);
        strategyToggle.selected = _monster.aiActiveTemp;
        showCost();
    }

    public void onAISetComplete()
    {
        if (hasAI && _monster != null) setMonsterAI();
    }

    /// <summary>Orders of one's own cost energy in every battle.</summary>
    void showCost()
    {
        var monster = _monster!;
        int extra = DBC.monsterConstants.aiCostEnergy;
        bool custom = hasAI && monster.aiActiveTemp;
        costLabel.text = $"{monster.energyCostBase + (custom ? extra : 0)}";
        aiCostLabel.text = custom ? $"{monster.energyCostBase}+{extra}" : $"{monster.energyCostBase}";
        strategyBlocker.active = !custom;
        customAIBtn.selected = custom;
        freeAIBtn.selected = !custom;
    }

    void onStrategy()
    {
        _monster!.aiActiveTemp = strategyToggle.selected;
        showCost();
        save();
    }

    /// <summary>The others make room for it.</summary>
    void onPriorityChange(int skillId, SPELL_PRIORITY place)
    {
        List<Skill> order = [.. _monster!.aiSkills.OrderBy(static skill => skill.priority!.levelTemp).ThenBy(static skill => skill.templateId)];
        if (order.Find(skill => skill.templateId == skillId) is not { } moved) return;
        order.Remove(moved);
        order.Insert(Math.Clamp((int)place, 0, order.Count), moved);
        for (int i = 0; i < order.Count; i++) order[i].priority!.levelTemp = (SPELL_PRIORITY)i;
        setMonsterAI();
        save();
    }

    void onSituationChange(int skillId, int situation)
    {
        setMonsterAI();
        save();
    }

    void save()
    {
        if (isMyMonster) sys.dispatch(MonsterEvent.SAVE_AI, _monster!.id);
        else if (_monster!.trainData is { hasCustomAI: true }) sys.dispatch(MonsterEvent.SAVE_TRAIN_AI, _monster);
    }
}
