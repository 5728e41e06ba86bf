/*
 * Names a filter choice from the table that fits the enum type of its data; other data leaves the
 * label as it was.
 */
using commdef;

/// <summary>An effect of skills to filter by.</summary>
public sealed class SkillCheckRenderer : ChoiceItem
{
    [Part] Text nameLabel;

    public override void refresh()
    {
        if (data is SPELL_EFFECT effect) nameLabel.text = DBC.getDefname(DEFNAMES.SPELL_EFFECT_TYPE, effect);
        else if (data is ATTACK_MODIFIER modifier) nameLabel.text = DBC.getDefname(DEFNAMES.ATTACK_MODIFIER_NAME, modifier);
    }
}
