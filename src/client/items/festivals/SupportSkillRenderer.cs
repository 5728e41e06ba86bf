/*
 * Shows a skill's icon from either a festival spell or a bare skill id. A spell is lit and checked
 * when selected; a plain id is lit but never checked, and an id unknown to DBC.skills changes
 * nothing.
 */
using dbc;
using runtime.festival;

/// <summary>A skill that is lent for a battle of a festival.</summary>
public sealed class SupportSkillRenderer : ListItem
{
    [Part] Image iconImage, checkIcon;

    public override void refresh()
    {
        if (data is FestivalLinearSpell spell) show(spell.template, spell.selected, spell.selected);
        else if (data is int id && DBC.skills.TryGetValue(id, out var skill)) show(skill, true, false);
    }

    void show(SkillTemplate skill, bool isBright, bool isChecked)
    {
        iconImage.sprite = Atlas.getSkill(skill);
        button?.highlighted = isBright;
        checkIcon.node.active = isChecked;
    }
}
