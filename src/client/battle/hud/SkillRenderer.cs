/*
 * Draws the list items of the battle HUD: skills of others, signs beside a bar and rows of the
 * damage meter. Each item turns its inherited data into sprites, numbers and fills in refresh,
 * after testing what type it was given. BuffSign holds the drawing that both buff renderers share
 * and asks them just for the icon of a stack. SkillRenderer and BuffbigRenderer also send events
 * while pressed, so that the explanation is shown elsewhere.
 */
using System.Globalization;
using runtime.battle;
using runtime.monster;

/// <summary>A skill of somebody else. It is explained while a finger rests on it.</summary>
public sealed class SkillRenderer : ListItem
{
    [Part] Image iconImage, cdImage;
    [Part] Text stackLabel;
    [Part] Node heroicBorder;

    Skill? _data;

    protected override void onAwake()
    {
        var touched = EventTriggerListener.Get(node);
        // The field is read at the press and not when the handler is made, so the tooltip tells of
        // the skill drawn last.
        touched.onDown = _ => sys.dispatch(BattleEvent.SHOW_BOSS_SKILL_TOOLTIP, _data);
        touched.onUp = static _ => sys.dispatch(BattleEvent.HIDE_BOSS_SKILL_TOOLTIP);
        cdImage.fill = Fill.round;
    }

    public override void refresh()
    {
        if (data is not Skill skill) return;
        _data = skill;
        iconImage.sprite = cdImage.sprite = Atlas.getSkill(skill);
        heroicBorder.active = skill.template.isHeroic;
        stackLabel.text = skill.stackCount >= 1 && !skill.template.hideStack ? skill.stackCount.ToString(CultureInfo.InvariantCulture) : "";
        // The cover is the share still to wait: curCooldown 2 of maxCooldown 4 gives 0.5, and the
        // cast keeps the division from dropping the fraction. The test of maxCooldown also
        // prevents a division by zero.
        cdImage.fillAmount = skill.template.isDisableIcon ? 1 : skill.cooldown < 2 || skill.maxCooldown < 1 ? 0 : (float)skill.curCooldown / skill.maxCooldown;
    }
}

/// <summary>A sign beside a bar: a buff, stacks of a skill, or power.</summary>
public abstract class BuffSign : ListItem
{
    const int mostShown = 99;
    protected const string usualStack = "passive_stack";

    [Part] protected Image iconImage;
    [Part] protected Text durationLabel;

    protected abstract string stackIcon(PassiveStackBuff stacks);

    public override void refresh()
    {
        if (data == null) return;
        // The last value suppresses the number. A power of -3 takes negativeIcon and shows 3, so
        // the icon alone tells the sign. Data of another type keeps the old sprite and clears the
        // number.
        var (icon, number, hidden) = data switch
        {
            Buff buff => (buff.template.icon, buff.duration, buff.template.noDuration),
            PassiveStackBuff stacks => (stackIcon(stacks), stacks.count, false),
            PowerBuff power => (power.count < 0 ? power.template.negativeIcon : power.template.icon, Math.Abs(power.count), false),
            _ => ("", 0, true),
        };
        if (icon != "") iconImage.sprite = Atlas.symbol?.get(icon);
        // 99 is still written, 100 leaves the label empty.
        durationLabel.text = hidden || number > mostShown ? "" : number.ToString(CultureInfo.InvariantCulture);
    }
}

public sealed class BuffRenderer : BuffSign
{
    protected override string stackIcon(PassiveStackBuff stacks) => string.IsNullOrEmpty(stacks.template.stackIcon) ? usualStack : stacks.template.stackIcon;
}

/// <summary>On the bar of a boss signs are large enough to be touched.</summary>
public sealed class BuffbigRenderer : BuffSign
{
    protected override string stackIcon(PassiveStackBuff stacks) => usualStack;

    protected override void onAwake()
    {
        var touched = EventTriggerListener.Get(node);
        touched.onDown = _ => explain();
        touched.onUp = static _ => sys.dispatch(BattleEvent.HIDE_TOOLTIP);
    }

    /// <summary>
    /// Stacks of a skill send nothing here, though letting go still sends HIDE_TOOLTIP.
    /// </summary>
    void explain()
    {
        if (data is Buff) sys.dispatch(BattleEvent.SHOW_BUFF_TOOLTIP, data);
        else if (data is PowerBuff) sys.dispatch(BattleEvent.SHOW_POWER_TOOLTIP, data);
    }
}

/// <summary>A row of the damage meter.</summary>
public sealed class SkadaDmgRenderer : ListItem
{
    [Part] Image icon;
    [Part] Progresser dmgBar;
    [Part] Text pctLabel;

    public override void refresh()
    {
        if (data is not runtime.recount.RecountData row) return;
        // An unknown templateId gives null, which leads to no portrait and a white bar instead of
        // a failure.
        var monster = DBC.monsters.GetValueOrDefault(row.templateId);
        icon.sprite = monster == null ? null : Atlas.chara?.get(monster.display);
        dmgBar.setColor(monster == null ? Config.color.white : Config.color.getSchoolColor(monster.school));
        // The bar is measured against the highest row, while the label uses percentage, a
        // fraction: 0.256 is written as 25.6.
        dmgBar.update(row.percentageOfHighest);
        pctLabel.text = strutil.param(DBC.text.value_with_percent, strutil.grouped(row.damage),
            (row.percentage * 100).ToString("F1", CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// Puts the bar back to 0, so that the next update does not start from the length of a former
    /// row.
    /// </summary>
    public override void reset() => dmgBar.set(0);
}
