/*
 * Shows the boss of a rift as a turn gauge with its skills placed where they are cast. init stores
 * the unit, lets resetSkill build the cells, adds the weakness and groggy cells and draws the
 * present state. After that, update brings points and gauge up to date, and follow marks the cells
 * that were passed and lets checkStatus swap the groups when the stance changes. Each
 * RiftSkillCell remembers whether it was cast, which updateSkill reads to place the stacks.
 */
using System.Globalization;
using commdef;
using dbc;
using runtime.battle;
using runtime.monster;

/// <summary>The boss of a rift: on its way through the round it does what is marked there.</summary>
[Templated]
public sealed class UnitBarRift : BossBar
{
    const int RIFT_MAX_ATB = 1200;

    [Part] Image avatarIcon;
    [Part] Progresser atbBar;
    [Part] Box sequenceGroup, weaknessGroup, groggyGroup;
    [Part] DataList buffList;

    readonly List<(RiftSkillCell cell, RiftSequence sequence)> skills = [];
    /// <summary>
    /// Starts at -1 so that a first unit in stance 0 still counts as a change and gets its groups
    /// set.
    /// </summary>
    int curStance = -1;

    public Unit? data { get; private set; }

    protected override void onAwake()
    {
        base.onAwake();
        // resetSkill and show take their cells from this prefab, so it must be registered before
        // init runs.
        PrefabUtil.register<RiftSkillCell>(PREFAB_TYPE.BATTLE, "rift_skill_cell");
    }

    public override bool contains(int unitId) => data?.id == unitId;

    public override void init(Unit unit)
    {
        data = unit;
        avatarIcon.sprite = Atlas.chara?.get(unit.template.display);
        resetSkill();
        show(weaknessGroup, DBC.riftConstants.weaknessSkill, unit);
        show(groggyGroup, DBC.riftConstants.groggySkill, unit);
        refreshBuff();
        checkStatus();
        setPoints(unit.hp);
        follow(unit);
    }

    static void show(Box group, int skillId, Unit unit)
    {
        // One cell per group is enough. Hidden ones are counted too, because checkStatus switches
        // these groups off and a second init would otherwise add another.
        if (group.below<RiftSkillCell>(hidden: true).Any() || !DBC.skills.ContainsKey(skillId) || PrefabUtil.get<RiftSkillCell>() is not { } cell) return;
        cell.node.setParent(group);
        cell.setSkill(new(skillId, 1, unit.templateId));
        cell.setIsUlt(true);
        cell.setStack(0);
        cell.setCasted(false);
    }

    public override void resetSkill()
    {
        foreach (var (cell, _) in skills) PrefabUtil.release(cell);
        skills.Clear();
        if (data == null) return;
        foreach (var sequence in DBC.riftSequenceses.GetValueOrDefault(data.templateId) ?? [])
        {
            // skillNumber counts from 1, so 3 means the element at index 2. A sequence gets no
            // cell if its first cast has a number below 1 or past the boss's skills, or if it has
            // no cast.
            if (sequence.actions.FirstOrDefault(static action => action.act == RIFT_ACT_SEQUENCE.RAS_CAST) is not { skillNumber: >= 1 } cast) continue;
            if (data.skills.ElementAtOrDefault(cast.skillNumber - 1) is not { } skill || PrefabUtil.get<RiftSkillCell>() is not { } cell) continue;
            cell.node.setParent(sequenceGroup);
            cell.setSkill(skill);
            cell.setIsUlt(sequence.atb == RIFT_MAX_ATB);
            var place = (Box)cell.node;
            // An atb of 600 out of 1200 gives 0.5. Both anchors get this value and the offset is
            // cleared, so the cell sits at the middle of the group's width.
            float at = (float)sequence.atb / RIFT_MAX_ATB;
            place.anchorMin = new(at, place.anchorMin.Y);
            place.anchorMax = new(at, place.anchorMax.Y);
            place.anchored = default;
            skills.Add((cell, sequence));
        }
        updateSkill();
    }

    void checkStatus()
    {
        // Without a change of stance nothing may follow, or each update would close the tooltip
        // that the player is holding open.
        if (data == null || data.stance == curStance) return;
        curStance = data.stance;
        sys.dispatch(BattleEvent.HIDE_BOSS_SKILL_TOOLTIP);
        sequenceGroup.active = curStance == 0;
        weaknessGroup.active = curStance == DBC.riftConstants.weaknessStance;
        groggyGroup.active = curStance == DBC.riftConstants.groggyStance;
    }

    public override void update(int unitId)
    {
        if (data == null) return;
        updatePoints(data.hp);
        follow(data);
    }

    void follow(Unit unit)
    {
        atbBar.update(unit.atbPct);
        // unit.atb is a hundred times finer than the table: a skill at 600 counts as cast from
        // 60000 on. When the gauge falls back, the same test clears the marks.
        foreach (var (cell, sequence) in skills) cell.setCasted(unit.atb >= 100 * sequence.atb);
        checkStatus();
    }

    /// <summary>Only the next use of a skill shows its stacks.</summary>
    public override void updateSkill()
    {
        var seen = new HashSet<int>();
        // Add succeeds once for each skillId. If a skill has two cells and the first is cast, the
        // second shows the stacks, because casted is tested first and a cast cell does not use up
        // the id.
        foreach (var (cell, _) in skills) cell.setStack(!cell.casted && seen.Add(cell.skillId) ? cell.data!.stackCount : 0);
    }

    public override void refreshBuff() => buffList.fill(data?.buff.list);
}

/// <summary>A skill on the way of a rift's boss.</summary>
[Templated]
public sealed class RiftSkillCell : Component
{
    const float ultimatePlace = -30;

    [Part] Box iconTransform;
    [Part] Image iconImage, blockImage;
    [Part] Text stackLabel;

    public Skill? data { get; private set; }
    public bool casted { get; private set; }
    public int skillId => data?.templateId ?? 0;

    protected override void onAwake()
    {
        var touched = EventTriggerListener.Get(node);
        touched.onDown = _ => sys.dispatch(BattleEvent.SHOW_BOSS_SKILL_TOOLTIP, data);
        touched.onUp = static _ => sys.dispatch(BattleEvent.HIDE_BOSS_SKILL_TOOLTIP);
    }

    public void setSkill(Skill skill)
    {
        data = skill;
        iconImage.sprite = Atlas.getSkill(skill);
    }

    public void setStack(int count) => stackLabel.text = count >= 1 ? count.ToString(CultureInfo.InvariantCulture) : "";

    public void setCasted(bool value)
    {
        // Cover and number exclude each other. The text of the label is kept, so it reappears when
        // the mark is cleared.
        casted = value;
        (blockImage.node.active, stackLabel.node.active) = (value, !value);
    }

    public void setIsUlt(bool value) => iconTransform.anchored = iconTransform.anchored with { X = value ? ultimatePlace : 0 };
}
