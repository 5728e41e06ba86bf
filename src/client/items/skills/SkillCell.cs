/*
 * Draws a choosable cell from data that may be a Skill or a LeaderEffect. refresh casts it to both
 * types, and a cast that fails leaves null; with both null the body is hidden.
 */
using runtime.monster;

/// <summary>A skill with its level, or what a monster does as the leader.</summary>
public sealed class SkillCell : ChoiceItem
{
    [Part] Box body;
    [Part] Image iconImage;
    [Part] Text levelLabel;
    [Part] LeaderIcon leaderIcon;

    public Skill? skill { get; private set; }
    public LeaderEffect? leaderSkill { get; private set; }

    public override void refresh()
    {
        (skill, leaderSkill) = (data as Skill, data as LeaderEffect);
        body.active = skill != null || leaderSkill != null;
        leaderIcon.setSkill(leaderSkill?.skill);
        // levelOf gives "3/5" for level 3 of 5, but nothing when the maximum is 1.
        levelLabel.text = skill == null ? "" : levelOf(skill);
        if (skill != null) iconImage.sprite = Atlas.getSkill(skill);
        else if (leaderSkill != null) iconImage.sprite = Atlas.skill?.get(leaderSkill.skill.icon);
    }

    /// <summary>Skills that cannot grow have no level.</summary>
    public static string levelOf(Skill skill) => skill.template.maxLevel > 1 ? $"{skill.level}/{skill.template.maxLevel}" : "";

    public override void decorate(string decorater, int value)
    {
        // Only the value 1 shows the level; any other number hides it.
        if (decorater == "show_level") levelLabel.node.active = value == 1;
    }
}
