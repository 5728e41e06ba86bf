/*
 * Draws a skill, a leader effect or a bare skill template, and keeps a tooltip on its button that
 * explains it. refresh sorts the data into three fields, and updateTooltip and updateLimit then
 * work from those, so they can run again alone when the position or the school limit changes. The
 * school limit does not come from the data: it outlives a refresh and goes only through reset or
 * setSchoolLimit. setLevel and showLevelup write into the Skill itself, first the old level and
 * then the new one.
 */
using System.Globalization;
using commdef;
using dbc;
using runtime.common;
using runtime.monster;

/// <summary>A skill that explains itself while it is pressed, and can show how it grows.</summary>
public sealed class SkillCellMini : ListItem
{
    static readonly int jump = Animator.id("jump");
    static readonly Color dim = new(0.5f, 0.5f, 0.5f);

    [Part] Box content;
    [Part] Image iconImage;
    [Part] Text levelLabel;
    [Part] LeaderIcon leaderIcon;
    [Part] Animator upAnim;

    SkillTemplate? template;
    Skill? skill;
    LeaderEffect? leaderSkill;
    TOOLTIP_POSITION tooltipPosition = TOOLTIP_POSITION.TOP, buffPosition = TOOLTIP_POSITION.LEFT;
    string? schoolLimit;

    public override void refresh()
    {
        skill = data as Skill;
        leaderSkill = data as LeaderEffect;
        template = data as SkillTemplate;
        content.active = skill != null || leaderSkill != null || template != null;
        leaderIcon.setSkill(leaderSkill?.skill);
        levelLabel.text = skill == null ? "" : SkillCell.levelOf(skill);
        // An owned skill goes before a template, and a template before a leader effect;
        // updateTooltip keeps the same order. With none of them the sprite is cleared.
        iconImage.sprite = skill != null ? Atlas.getSkill(skill) : template != null ? Atlas.getSkill(template)
            : leaderSkill != null ? Atlas.skill?.get(leaderSkill.skill.icon) : null;
        updateTooltip();
        updateLimit();
    }

    public override void reset()
    {
        // refresh never touches the limit, so without this line a reused cell would stay dim for
        // its next skill.
        schoolLimit = null;
        template = null;
        skill = null;
        leaderSkill = null;
    }

    public void changeTooltipPosition(TOOLTIP_POSITION position, TOOLTIP_POSITION subPosition)
    {
        (tooltipPosition, buffPosition) = (position, subPosition);
        updateTooltip();
    }

    public void updateTooltip()
    {
        if (button == null) return;
        // With nothing to explain the tooltip becomes null, which takes away that of the previous
        // data.
        button.tooltip = skill != null ? explain(skill) : template != null ? explain(template)
            : leaderSkill == null ? null : new() { position = tooltipPosition, title = DBC.text.leader_skill, text = leaderSkill.description };
    }

    TooltipData explain(Skill skill)
    {
        List<string> lines = [];
        if (skill.cooldown >= 2) lines.Add(skill.cooldownDesc);
        if (skill.awakenId >= 1) lines.Add($"{DBC.text.star_6} {DBC.skills[skill.awakenId].awakenDescription}");
        // Comparing with true makes a missing quest or user count as no permission.
        if (skill.damageFormula != "" && (Runtime.quest?.canSeeFormula(skill.star) == true || Runtime.user?.isGm == true)) lines.Add(skill.damageFormula);
        return new() { position = tooltipPosition, subPosition = buffPosition, title = skill.name, text = skill.description, subtext = string.Join('\n', lines), items = MonsterHelper.explainBuffs(skill.template) };
    }

    TooltipData explain(SkillTemplate template) => new()
    {
        position = tooltipPosition,
        subPosition = buffPosition,
        title = template.uiName,
        text = schoolLimit == null ? template.description : $"{template.description}\n{strutil.warp(schoolLimit, Config.color.red)}",
        subtext = template.cooldown >= 1 ? $"[{strutil.param(DBC.text.cooldown_n_turn, template.cooldown)}]" : null,
        items = MonsterHelper.explainBuffs(template),
    };

    /// <summary>The skill works for monsters of these schools only.</summary>
    public void setSchoolLimit(SCHOOL[]? schools)
    {
        // Null and an empty array both lift the limit; several schools are joined by a slash. Only
        // the tooltip of a template mentions it, but the icon is dimmed for whatever the cell
        // shows.
        schoolLimit = schools is not { Length: > 0 } ? null
            : strutil.param(DBC.text.arti_skill_school_limit, string.Join('/', schools.Select(static school => DBC.getDefname(DEFNAMES.SCHOOL_TYPE, school))));
        updateTooltip();
        updateLimit();
    }

    void updateLimit() => iconImage.color = schoolLimit == null ? Color.white : dim;

    /// <summary>The level before it grows.</summary>
    public void setLevel(int level)
    {
        if (skill == null) return;
        // Capped, so 7 with a maximum of 5 becomes 5. The label is written without levelOf, so a
        // skill with a maximum of 1 reads "1/1" here instead of nothing.
        skill.level = Math.Min(level, skill.template.maxLevel);
        levelLabel.text = string.Create(CultureInfo.InvariantCulture, $"{skill.level}/{skill.template.maxLevel}");
    }

    public void showLevelup(int level)
    {
        // The animation plays even when the cell holds no Skill; only the level needs one.
        upAnim.trigger(jump);
        if (skill == null) return;
        skill.level = Math.Min(level, skill.template.maxLevel);
        levelLabel.text = SkillCell.levelOf(skill);
        // The tooltip holds texts taken when it was built, so it is built again to read them at
        // the new level.
        updateTooltip();
    }
}
