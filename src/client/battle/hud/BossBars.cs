/*
 * Shows bosses at the top of the screen with their points, shield, skills and buffs, and the
 * posture of a boss in a bar of its own. A bar gets its unit from init and keeps the reference;
 * later calls such as update or refreshBuff bring no values, but read the unit as it is by then.
 * Points go through BossBar, which has Shield lay out points and shield on one line. UnitBarBoss
 * holds one unit and UnitBarRaid two, which may come in either order.
 */
using commdef;
using runtime.battle;

/// <summary>A boss at the top of the screen.</summary>
[Templated]
public sealed class UnitBarBoss : BossBar
{
    [Part] Image avatarIcon;
    [Part] Text nameLabel;
    [Part] HpAnchorBar hpAnchorBar;
    [Part] Progresser atbBar;
    [Part] DataListVirtual buffList, skillList, wardList;

    public Unit? data { get; private set; }

    public override bool contains(int unitId) => data?.id == unitId;

    public override void init(Unit unit)
    {
        // This comes first, because updateStance, resetSkill and refreshBuff read the unit from
        // here.
        data = unit;
        nameLabel.text = unit.template.name;
        setPoints(unit.hp);
        atbBar.update(unit.atbPct);
        updateStance();
        resetSkill();
        refreshBuff();
        refreshWard();
        hpAnchorBar.setPercent(unit.getHpAnchor());
    }

    public override void update(int unitId)
    {
        if (data == null) return;
        updatePoints(data.hp);
        Log.printBattle($"boss:{data.hp.cur} / {data.hp.max}");
        atbBar.update(data.atbPct);
    }

    public override void resetSkill() => skillList.fill(data?.skills.FindAll(static skill => !skill.template.isHidden));
    public override void updateSkill() => resetSkill();

    public override void refreshBuff()
    {
        if (data == null) return;
        buffList.fill(BuffSigns.of(data, isBoss: true));
    }

    /// <summary>What its living guards can do.</summary>
    public void refreshWard()
    {
        // Takes the first skill of each living guard in the battle, without asking which boss it
        // belongs to. The check for skills has to stay, or index 0 would fail on a guard that has
        // none.
        wardList.fill(Runtime.battle.units.Values.Where(static unit => unit is { type: UNIT_TYPE.UNIT_WARD, isDied: false, skills.Count: > 0 })
            .Select(static unit => unit.skills[0]).ToList());
    }

    public override void updateStance()
    {
        if (data == null) return;
        var stance = DBC.monsterStances.GetValueOrDefault(data.templateId)?.GetValueOrDefault(data.stance);
        // A stance without an entry in the table falls back to the picture of the template.
        avatarIcon.sprite = Atlas.chara?.get(stance?.icon ?? data.template.display);
    }

    public void setAlignType(VirtualAlign align)
    {
        buffList.align = align;
        buffList.refresh();
    }

    public Box? getBuffRect(BUFF_TYPE type) => BuffSigns.find(buffList, type);
}

static class Shield
{
    /// <summary>It lies behind the points, and the bar is long enough for both.</summary>
    public static void place(Box shield, Progresser points, Progresser shadow, UnitHp hp)
    {
        if (hp.bar <= 0) return;
        // With shares of 0.6 for points, 0.2 for shield and 0.2 empty, the bars of points and
        // shadow end at 0.8, and the shield lies from 0.6 to 0.8.
        float living = 1 - hp.shieldOfTotal;
        ((Box)points.node).anchorMax = ((Box)shadow.node).anchorMax = new(living, 1);
        (shield.anchorMin, shield.anchorMax) = (new(hp.hpOfTotal, 0), new(1 - hp.emptyOfTotal, 1));
        shield.active = hp.shield > 0;
    }
}

/// <summary>Marks where a boss changes its ways.</summary>
[Templated]
public sealed class HpAnchorBar : Component
{
    [Part] Box[] anchors;

    public void setPercent(int step)
    {
        // A step of 25 gives 100 / 25 - 1 = 3 marks, at 0.25, 0.5 and 0.75. The full end gets
        // none, so 100 gives no marks at all. A step below 1 is caught before it can divide by
        // zero.
        int count = step < 1 ? 0 : 100 / step - 1;
        for (int i = 0; i < anchors.Length; i++)
        {
            anchors[i].active = i < count;
            anchors[i].anchorMin = anchors[i].anchorMax = new((i + 1) * step / 100f, 0.5f);
            anchors[i].anchored = default;
        }
    }
}

/// <summary>Both bodies of a raid's boss.</summary>
[Templated]
public sealed class UnitBarRaid : BossBar
{
    [Part] Progresser atb1, atb2;
    [Part] DataListVirtual buffList, skillList1, skillList2;

    Unit? unit1, unit2;

    public override bool contains(int unitId) => unit1?.id == unitId || unit2?.id == unitId;

    public override void init(Unit unit)
    {
        if (unit.stageId == 1) unit1 = unit;
        else unit2 = unit;
        update(unit.id);
    }

    public override void update(int unitId)
    {
        if (unit1?.id == unitId) atb1.update(unit1.atbPct);
        if (unit2?.id == unitId) atb2.update(unit2.atbPct);
        resetSkill();
        refreshBuff();
        // The points are those of the first body, also when the second has changed. Until the
        // first is there they are left alone.
        if (unit1 != null) updatePoints(unit1.hp);
    }

    /// <summary>They look at each other.</summary>
    public override void resetSkill()
    {
        // AsEnumerable selects the Reverse that yields a new sequence; the list's own would turn
        // the unit's skills round in place.
        skillList1.fill(unit1?.skills.AsEnumerable().Reverse().ToList());
        skillList2.fill(unit2?.skills);
    }

    public override void refreshBuff() => buffList.fill(unit1?.buff.list);
}

/// <summary>How near the boss of a rift is to breaking down.</summary>
[Templated]
public sealed class UnitBarPosture : UnitBar
{
    [Part] Text infoLabel;
    [Part] Progresser bar;

    public override void init(Unit unit)
    {
        base.init(unit);
        refresh();
    }

    public override void refresh()
    {
        if (_data == null) return;
        node.active = _data.postureMax > 0;
        if (!node.active) return;
        infoLabel.text = DBC.text.breakdown;
        // The bar fills as posture falls: 30 left of 100 gives 0.7. A maximum of 0 has already
        // returned above.
        bar.set((float)(_data.postureMax - _data.posture) / _data.postureMax);
    }
}
