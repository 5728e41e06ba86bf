using commdef;
using runtime.battle;
using runtime.monster;

/// <summary>The skills of the fighter that waits for the player.</summary>
[Templated]
public sealed class WidgetSkillList : Component
{
    const int smaller = 4, longWestern = 300, longOther = 150;
    const double tooltipStays = 2;

    /// <summary>So many find room.</summary>
    public int maxSkillCount = 4;

    [Part] Node cellParent;
    [Part] Text nameLabel, descLabel;
    [Part] Animator tooltipAnim;

    readonly List<SkillButton> cells = [];
    ExchangeButton? exchangeBtn;
    Skill? curSkill;
    bool curSwap, tooltipShown;
    Unit? _unit;
    float defaultDescFontSize;

    protected override void onAwake()
    {
        defaultDescFontSize = descLabel.style.size;
        node.active = false;
    }

    void createChildren()
    {
        if (cells.Count > 0) return;
        exchangeBtn = PrefabHelper.inst(PREFAB_TYPE.BATTLE, "exchange_btn", cellParent)?.get<ExchangeButton>();
        for (int i = 0; i < maxSkillCount; i++)
            if (PrefabHelper.inst(PREFAB_TYPE.BATTLE, "skill_btn", cellParent)?.get<SkillButton>() is { } cell) cells.Add(cell);
        sys.listen(BattleEvent.SHOW_SKILL_TOOLTIP, onShowTooltip);
        sys.listen(BattleEvent.SHOW_SWAP_TOOLTIP, onShowSwapTooltip);
        sys.listen(BattleEvent.HIDE_SKILL_TOOLTIP, onHideTooltip);
        sys.listen(BattleEvent.UNSELECT_SKILL, selectAttack);
    }

    protected override void onRemoved() => sys.unlistenOf(this);

    public void show(Unit unit)
    {
        _unit = unit;
        createChildren();
        foreach (var skill in unit.skills) skill.highlight = shines(unit, skill.template.highlight);
        curSkill = null;
        curSwap = false;
        tooltipShown = false;
        node.active = true;
        tooltipAnim.node.active = false;
        Skill[] all = [.. unit.externalSkills, .. unit.skills];
        for (int i = 0; i < cells.Count; i++)
        {
            cells[i].node.active = i < all.Length;
            cells[i].data = i < all.Length ? all[i] : null;
            cells[i].refresh();
        }
        if (Runtime.battle.isTrain)
            foreach (var skill in unit.skills.Where(static skill => skill.curCooldown == 0))
                sys.dispatch(IntroEvent.OCCUR, INTRO_ELEMENT.SKILL, unit.id, skill.templateId);
        attack?.select();
        if (exchangeBtn == null) return;
        exchangeBtn.node.active = BattleHelper.isRTABattle();
        exchangeBtn.setData(Runtime.battle.swapCD, !unit.buff.isRooted);
    }

    static bool shines(Unit unit, dbc.SkillHighlight? when) => when?.condition switch
    {
        SPELL_HIGHLIGHT_CONDITION.SHC_HP_GE => unit.hp.percentage >= when.param1 / 100f,
        SPELL_HIGHLIGHT_CONDITION.SHC_HP_LE => unit.hp.percentage <= when.param1 / 100f + 1e-6f,
        SPELL_HIGHLIGHT_CONDITION.SHC_WITH_BUFF => unit.buff.dict.ContainsKey(when.param1),
        SPELL_HIGHLIGHT_CONDITION.SHC_POWER_GE => unit.power >= when.param1,
        _ => false,
    };

    /// <summary>The first skill, or the first that can be used.</summary>
    SkillButton? attack => cells.Find(cell => cell.data is { number: 1 } skill && _unit?.skills.Contains(skill) == true)
        ?? cells.Find(static cell => cell.data is { disabled: false, curCooldown: 0, template.isPassive: false });

    public void hide()
    {
        cancel(hideTooltip);
        _unit = null;
        foreach (var cell in cells) cell.unselect();
        exchangeBtn?.unselect();
        node.active = false;
    }

    public bool isShowUnit(int unitId) => _unit?.id == unitId;

    public Box? getSkillRect(int skillId)
    {
        if (cells.Find(cell => cell.data?.templateId == skillId) is not { } cell) return null;
        cell.press();
        return (Box)cell.node;
    }

    void selectAttack()
    {
        if (_unit == null || curSkill is { template.isPassive: false, curCooldown: 0, disabled: false }) return;
        attack?.press();
        attack?.release();
    }

    void onShowTooltip(Skill skill)
    {
        if (_unit == null || skill == curSkill && tooltipShown) return;
        (curSkill, curSwap) = (skill, false);
        string text = skill.modDescription;
        int most = Setting.device.languageWestern ? longWestern : longOther;
        descLabel.style = descLabel.style with { size = defaultDescFontSize - (text.Length > most ? smaller : 0) };
        if (skill.maxCooldown > 1) text += "\n" + strutil.warp(strutil.param(DBC.text.cooldown_n_turn, skill.maxCooldown), Config.color.aloneFont);
        showTooltip(skill.name, strutil.format(text));
    }

    void onShowSwapTooltip()
    {
        if (_unit == null || curSwap && tooltipShown) return;
        (curSkill, curSwap) = (null, true);
        descLabel.style = descLabel.style with { size = defaultDescFontSize };
        showTooltip(DBC.text.rta_swap, strutil.format($"{DBC.text.rta_swap_skill_desc}\n{{cyan}}{strutil.param(DBC.text.cooldown_n_turn, DBC.rtaBattleConstants.swapCooldown)}{{end}}"));
    }

    void showTooltip(string name, string text)
    {
        cancel(hideTooltip);
        tooltipShown = true;
        (nameLabel.text, descLabel.text) = (name, text);
        tooltipAnim.node.active = true;
        tooltipAnim.trigger("popup");
    }

    void onHideTooltip()
    {
        cancel(hideTooltip);
        later(tooltipStays, hideTooltip);
    }

    void hideTooltip()
    {
        tooltipShown = false;
        tooltipAnim.trigger("fade");
    }
}
