/*
 * Shows one panel with a name, a colored line and a text for a skill, buff or power of a boss. It
 * is driven by events: onAwake ties a method to each kind of sign, and these prepare name, text
 * and color for explain, which turns the panel on. Both HIDE events lead to hideBossSkill, so
 * either one closes whatever is shown.
 */
using commdef;
using runtime.battle;
using runtime.monster;

/// <summary>Tells what a boss can do, or what lies on it, as long as the player presses its sign.</summary>
[Templated]
public sealed class WidgetBossSkill : Component
{
    [Part] Text skillNameLabel, skillDescLabel;
    [Part] Image skillNameLine;

    protected override void onAwake()
    {
        sys.listen(BattleEvent.SHOW_BOSS_SKILL_TOOLTIP, showBossSkill);
        sys.listen(BattleEvent.SHOW_BUFF_TOOLTIP, showBossBuff);
        sys.listen(BattleEvent.SHOW_POWER_TOOLTIP, showBossPower);
        sys.listen(BattleEvent.HIDE_BOSS_SKILL_TOOLTIP, hideBossSkill);
        sys.listen(BattleEvent.HIDE_TOOLTIP, hideBossSkill);
    }

    /// <summary>
    /// Ends the listening begun in onAwake, so that events do not reach a removed panel.
    /// </summary>
    protected override void onRemoved() => sys.unlistenOf(this);

    void explain(string name, string text, Color color)
    {
        node.active = true;
        (skillNameLabel.text, skillDescLabel.text) = (name, text);
        skillNameLabel.color = skillNameLine.color = color;
    }

    void showBossSkill(Skill skill)
    {
        string text = skill.flatDescription;
        // A maxCooldown of 3 adds a line of its own, 1 or less adds none. It is joined before
        // strutil.format runs, so both lines are formatted together.
        if (skill.maxCooldown > 1) text += "\n" + strutil.warp(strutil.param(DBC.text.cooldown_n_turn, skill.maxCooldown), Config.color.aloneFont);
        explain(skill.name, strutil.format(text), Config.color.aloneFont);
    }

    void showBossBuff(Buff buff) => explain(buff.template.name, buff.template.description, buff.template.category switch
    {
        BUFF_CATEGORY.BFC_DEBUFF => Config.color.fontRed,
        BUFF_CATEGORY.BFC_BUFF => Config.color.fontBlue,
        _ => Config.color.fontPurple,
    });

    void showBossPower(PowerBuff power) => explain(power.template.name, strutil.format(power.template.description), Config.color.fontBlue);
    public void hideBossSkill() => node.active = false;
}
