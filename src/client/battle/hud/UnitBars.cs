using System.Globalization;
using commdef;
using runtime.battle;

/// <summary>The points of a fighter: they fall at once, and a shadow of what is lost follows.</summary>
public sealed class HpDisplay(Progresser hpBar, Progresser shadowBar, float bigDrop, float delay)
{
    int oldCur, oldMax, timer;

    public void set(UnitHp hp)
    {
        (oldCur, oldMax) = (hp.cur, hp.max);
        hpBar.set(hp.percentage);
        shadowBar.set(hp.percentage);
    }

    public void update(UnitHp hp)
    {
        if (hp.cur == oldCur && hp.max == oldMax) return;
        float change = (float)(hp.cur - oldCur) / Math.Max(1, hp.max);
        (oldCur, oldMax) = (hp.cur, hp.max);
        hpBar.update(hp.percentage);
        if (timer != 0 || change < -bigDrop && !shadowBar.isTweening)
        {
            // Each further hit makes the shadow wait anew.
            BattleClock.clear(timer);
            timer = BattleClock.invoke(true, delay, () =>
            {
                timer = 0;
                shadowBar.update(hp.percentage);
            });
        }
        else if (shadowBar.isTweening || change > 0) shadowBar.update(hp.percentage);
        else shadowBar.set(hp.percentage);
    }
}

/// <summary>The bar of those who fight in a team: school, level, points, turn gauge and buffs.</summary>
[Templated]
public sealed class UnitBarNormal : UnitBar
{
    const float bigDrop = 0.1f, delay = 0.3f;

    [Part] Image schoolIcon;
    [Part] Text levelLabel;
    [Part] Image? attrIcon;
    [Part] Box hpBgRect, shieldBar;
    [Part] Progresser hpBar, shadowBar;
    [Part] MultiProgresser atbBar;
    [Part] DataListVirtual buffGroup;

    HpDisplay? points;

    protected override void onAwake()
    {
        points = new(hpBar, shadowBar, bigDrop, delay);
        hpBar.onUpdate += onHPBarUpdate;
    }

    public override void init(Unit unit)
    {
        base.init(unit);
        updateSchool(unit);
        points!.set(unit.hp);
        atbBar.setMaxPct(_isPvp ? 2 : 1);
        atbBar.set(unit.atbPct);
        updateRect(unit.hp);
        onHPBarUpdate(unit.hp.percentage);
        refreshBuff();
    }

    public override void refresh() => show(now: true);
    public override void update() => show(now: false);

    void show(bool now)
    {
        if (_data == null) return;
        if (now) atbBar.set(_data.atbPct);
        else atbBar.update(_data.atbPct);
        points!.update(_data.hp);
        updateRect(_data.hp);
        onHPBarUpdate(hpBar.percentage);
        refreshBuff();
    }

    void updateSchool(Unit unit)
    {
        var school = unit.template.school;
        bool signs = Setting.gameplay.isColorBlind;
        levelLabel.node.active = !signs;
        levelLabel.text = unit.level.ToString(CultureInfo.InvariantCulture);
        schoolIcon.color = Config.color.getSchoolColor(school);
        if (attrIcon == null) return;
        attrIcon.node.active = signs;
        if (signs) MonsterFace.showTiny(attrIcon, school);
    }

    /// <summary>Points that are lost until the end of the battle are cut off the whole bar.</summary>
    void updateRect(UnitHp hp)
    {
        float left = hp.destroyed >= 1 && hp.max > 0 ? Math.Clamp((float)(hp.max - hp.destroyed) / hp.max, 0, 1) : 1;
        hpBgRect.anchorMax = new(left, 1);
    }

    /// <summary>The shield begins where the points end, also while they fall.</summary>
    void onHPBarUpdate(float percent)
    {
        if (_data is not { hp: { bar: > 0 } hp }) return;
        float living = (float)(hp.max - hp.destroyed) / hp.bar, from = percent * living;
        ((Box)hpBar.node).anchorMax = ((Box)shadowBar.node).anchorMax = new(living, 1);
        (shieldBar.anchorMin, shieldBar.anchorMax) = (new(from, 0), new(Math.Min(1, from + hp.shieldOfTotal), 1));
        shieldBar.active = hp.shield > 0;
    }

    public override void refreshBuff()
    {
        if (_data == null) return;
        buffGroup.fill(BuffSigns.of(_data, isBoss: false));
    }

    public override Box? getBuffRect(BUFF_TYPE type) => BuffSigns.find(buffGroup, type);
    public override Box? getAttrRect() => (Box)schoolIcon.node;
}

/// <summary>Those who were called into the battle only have points.</summary>
[Templated]
public sealed class UnitBarMinion : UnitBar
{
    [Part] Progresser hpBar;

    public override void init(Unit unit)
    {
        base.init(unit);
        refresh();
    }

    public override void refresh()
    {
        if (_data != null) hpBar.set(_data.hp.percentage);
    }

    public override void update()
    {
        if (_data != null) hpBar.update(_data.hp.percentage);
    }
}

/// <summary>What a player who is watched may choose from, beside his fighter.</summary>
[Templated]
public sealed class UnitSkillBar : Component
{
    [Part] DataListVirtual list;

    FloatingUI floating => node.get<FloatingUI>() ?? node.add<FloatingUI>();

    public void setUnit(Unit unit)
    {
        list.fill(unit.skills);
    }

    public void showAt(Node anchor)
    {
        node.active = true;
        // Above the bar that shows its HP.
        (floating.offset, floating.anchor) = (new(0, 0.45f, 0), anchor);
    }

    public void hide()
    {
        floating.anchor = null;
        node.active = false;
    }
}

/// <summary>The signs beside a bar: power, stacks, then buffs.</summary>
static class BuffSigns
{
    /// <param name="isBoss">Its stacks stand on its skills, and some of them always show their power.</param>
    public static List<object?> of(Unit unit, bool isBoss)
    {
        var signs = new List<object?>();
        if (DBC.monsterPowers.TryGetValue(unit.templateId, out var power) && (unit.power != 0 || isBoss && power.alwaysDisplay)) signs.Add(new PowerBuff(unit, power));
        if (!isBoss && unit.skills.FindLast(static skill => skill.stackCount > 0 && !skill.template.hideStack) is { } skill) signs.Add(new PassiveStackBuff(unit, skill));
        signs.AddRange(unit.buff.list);
        return signs;
    }

    public static Box? find(DataListVirtual list, BUFF_TYPE type) =>
        list.items.Values.LastOrDefault(item => item.data is Buff buff && buff.type == type)?.rectTransform;
}
