/*
 * Shows one boss skill; data must be a Skill, since refresh casts it without a check.
 */
using runtime.monster;

/// <summary>What a boss can do.</summary>
public sealed class BossSkillRenderer : ListItem
{
    [Part] Text nameLabel, descLabel, cooldownLabel;
    [Part] Image iconImage;

    public override void refresh()
    {
        var skill = (Skill)data!;
        nameLabel.text = skill.name;
        iconImage.sprite = Atlas.getSkill(skill);
        descLabel.text = strutil.format(skill.modDescription);
        // A cooldown of 0 or 1 is left blank; from 2 on it appears in brackets.
        cooldownLabel.text = skill.cooldown < 2 ? "" : $"[{strutil.param(DBC.text.cooldown_n_turn, skill.cooldown)}]";
    }
}
