/*
 * Lets the player choose a skill or call the reserve from the battle HUD, by sending BattleEvents
 * through sys and leaving the battle itself untouched. Both buttons follow one path: onAwake puts
 * their RadioButton into a shared group and hooks the pointer, entering runs press, which selects
 * and then asks for a tooltip, and leaving runs release, which hides it and takes back a choice
 * that cannot be used. Neither button redraws by itself: a SkillButton needs data and then
 * refresh, an ExchangeButton needs setData.
 */
using System.Globalization;
using runtime.monster;

/// <summary>A skill that the player can use now. A finger on it chooses it and explains it.</summary>
[Templated]
public sealed class SkillButton : Component
{
    static readonly Color shade = new(0.5f, 0.5f, 0.5f), calm = new(0, 0, 0, 0.5f), eager = new(0, 1, 1, 0.5f);
    const float passiveScale = 1.05f;

    /// <summary>Only one of the player's choices is marked.</summary>
    public const string choices = "battle_choices";

    [Part] Image iconImage, bgImg, passiveBg;
    [Part] Text cooldown, cooldownExtra, nameLabel;
    [Part] Node highlightObj, disableImg, passiveLabel;

    public Skill? data;

    RadioButton? btn;

    protected override void onAwake()
    {
        btn = node.get<RadioButton>();
        if (btn != null) btn.groupName = choices;
        highlightObj.active = false;
        var touched = EventTriggerListener.Get(node);
        touched.onEnter += _ => press();
        touched.onExit += _ => release();
    }

    /// <summary>
    /// Missing data counts as ready, and so does a skill whose cooldown or maxCooldown is below 1,
    /// whatever curCooldown says.
    /// </summary>
    bool isReady => data == null || data.cooldown < 1 || data.maxCooldown < 1 || data.curCooldown < 1;

    public void refresh()
    {
        if (data is not { } skill) return;
        var template = skill.template;
        iconImage.sprite = Atlas.getSkill(skill);
        nameLabel.text = template.name;
        (cooldown.node.active, cooldownExtra.node.active) = (!isReady && skill.curCooldown <= skill.maxCooldown, !isReady && skill.curCooldown > skill.maxCooldown);
        // Both labels get the same number, but at most one is visible: with maxCooldown 3, a
        // curCooldown of 2 shows cooldown and 4 shows cooldownExtra.
        cooldown.text = cooldownExtra.text = skill.curCooldown.ToString(CultureInfo.InvariantCulture);
        highlightObj.active = skill is { curCooldown: 0, disabled: false, highlight: true };
        bgImg.node.active = !template.isPassive;
        passiveBg.node.active = template.isPassive;
        passiveLabel.active = template.isPassive;
        // Reads the highlight as set above, so it must come after that line.
        bgImg.color = passiveBg.color = highlightObj.active ? eager : calm;
        node.localScale = template.isPassive ? new(passiveScale, passiveScale, 1) : Vector3.One;
        disableImg.active = skill.disabled;
        iconImage.color = isReady && !skill.disabled ? Color.white : shade;
    }

    public void press()
    {
        select();
        sys.dispatch(BattleEvent.SHOW_SKILL_TOOLTIP, data);
    }

    public void select()
    {
        // A disabled skill is marked as well but not announced. Without data or a RadioButton
        // nothing is chosen, though press still asks for the tooltip.
        if (btn == null || data == null) return;
        btn.selected = true;
        if (!data.disabled) sys.dispatch(BattleEvent.SELECT_SKILL, data);
    }

    /// <summary>What cannot be used does not stay chosen.</summary>
    public void release()
    {
        sys.dispatch(BattleEvent.HIDE_SKILL_TOOLTIP);
        if (data != null && (data.template.isPassive || data.curCooldown > 0 || data.disabled))
            BattleClock.callLater(static () => sys.dispatch(BattleEvent.UNSELECT_SKILL));
    }

    public void unselect()
    {
        if (btn != null) btn.selected = false;
    }
}

/// <summary>Calls the reserve into a live match.</summary>
[Templated]
public sealed class ExchangeButton : Component
{
    static readonly Color shade = new(0.5f, 0.5f, 0.5f);

    [Part] Image iconImage;
    [Part] Text cooldownLabel;
    [Part] Node disableImg;

    RadioButton btn = null!;
    bool _usable;

    /// <summary>
    /// The cooldown is read from the battle at the moment of asking, while _usable is as old as the
    /// last setData.
    /// </summary>
    bool canSwap => Runtime.battle.swapCD == 0 && _usable;

    protected override void onAwake()
    {
        btn = node.get<RadioButton>()!;
        btn.groupName = SkillButton.choices;
        var touched = EventTriggerListener.Get(node);
        touched.onEnter += _ => press();
        touched.onExit += _ => release();
    }

    /// <summary>
    /// The cooldown given here is only drawn; whether a swap is possible is decided by canSwap.
    /// Below 1 the icon is white and the number is empty.
    /// </summary>
    public void setData(int cooldown, bool usable)
    {
        _usable = usable;
        iconImage.color = cooldown < 1 ? Color.white : shade;
        cooldownLabel.text = cooldown < 1 ? "" : cooldown.ToString(CultureInfo.InvariantCulture);
        disableImg.active = !usable;
    }

    public void press()
    {
        select();
        sys.dispatch(BattleEvent.SHOW_SWAP_TOOLTIP);
    }

    public void select()
    {
        // Touching the marked button again sends no second SELECT_SWAP. When the event is sent it
        // carries canSwap, so listeners also hear of a choice that cannot be carried out.
        if (btn.selected) return;
        btn.selected = true;
        sys.dispatch(BattleEvent.SELECT_SWAP, canSwap);
    }

    public void release()
    {
        sys.dispatch(BattleEvent.HIDE_SKILL_TOOLTIP);
        if (!canSwap) BattleClock.callLater(static () => sys.dispatch(BattleEvent.UNSELECT_SKILL));
    }

    public void unselect() => btn.selected = false;
}
