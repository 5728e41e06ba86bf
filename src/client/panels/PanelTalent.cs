using runtime.monster;

/// <summary>One talent: what it does, and what it still needs. Learning is only tried out here; the window confirms it.</summary>
public sealed class PanelTalent : PanelBase
{
    [Part] Text titleLabel, descLabel, valueLabel, errorLabel;
    [Part] Image iconImage;
    [Part] Node buttonGroup;
    [Part] Button learnBtn, revertBtn;

    /// <summary>The talents of others can only be looked at.</summary>
    public bool cantOperate;

    TalentVO? _data;

    protected override void onAwake() => (learnBtn.onClick, revertBtn.onClick) = (learn, revert);

    void learn() => sys.dispatch(MonsterEvent.TALENT_LEARN, _data);
    void revert() => sys.dispatch(MonsterEvent.TALENT_UNLEARN, _data);

    public void showTalent(TalentVO talent)
    {
        _data = talent;
        refresh();
    }

    /// <summary>What it needs and what can be taken back change with every point of the monster.</summary>
    public void refresh()
    {
        if (_data is not { } talent) return;
        var template = talent.template;
        titleLabel.text = template.name;
        iconImage.sprite = Atlas.skill?.get(template.icon);
        valueLabel.text = $"{DBC.text.level} {talent.level}/{template.maxLevel}";
        learnBtn.disabled = talent.isMaxed() || !talent.canLearn();
        revertBtn.disabled = talent.level == talent.serverLevel;
        buttonGroup.active = !cantOperate && talent.serverLevel < template.maxLevel && !(learnBtn.disabled && revertBtn.disabled);
        descLabel.text = talent.level > 0 ? talent.description : strutil.aside(firstLevelOf(talent.id).description, DBC.text.not_learned);
        errorLabel.text = missing(talent) ?? "";
    }

    static TalentVO firstLevelOf(int id)
    {
        var preview = new TalentVO(id);
        preview.setLevel(1);
        return preview;
    }

    /// <summary>Another talent matters more than points in the tree.</summary>
    static string? missing(TalentVO talent)
    {
        var template = talent.template;
        if (template.requireTalent > 0 && DBC.talents[template.requireTalent] is var required && talent.prevLevel < required.maxLevel)
            return strutil.param(DBC.text.talent_require_alert, required.maxLevel, required.name);
        int points = (template.line - 1) * DBC.talentConstants.talentPointPerStar;
        return talent.tagPoint < points ? strutil.param(DBC.text.talent_require_alert, points, DBC.montags[template.tag].name) : null;
    }
}
