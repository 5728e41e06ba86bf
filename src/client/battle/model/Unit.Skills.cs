using commdef;
using pb_battle;
using runtime.monster;

namespace runtime.battle;

public sealed partial class Unit
{
    /// <summary>Skills with higher numbers come and go by other rules.</summary>
    const int lastOrdinarySkill = 9;

    void readSkills(IReadOnlyList<SpellInfo> list)
    {
        skills = Received.read(list, spell => Skill.fromProto(spell, templateId, id));
        setSkillGroupRef();
    }

    public void resetSkill(IReadOnlyList<SpellInfo> list)
    {
        readSkills(list);
        createSkillDict();
    }

    public void createSkillDict()
    {
        skillDict.Clear();
        foreach (var skill in skills.Concat(externalSkills)) skillDict[skill.templateId] = skill;
    }

    public void setSkillGroupRef()
    {
        string[] names = [.. skills.Select(static skill => skill.template.name)];
        foreach (var skill in skills) skill.setGroupRef(names);
    }

    /// <summary>The first skill is always there; forgetting takes passive skills, silence and a lack of power the others.</summary>
    public void checkSkillDisable()
    {
        foreach (var skill in skills.Where(static skill => skill.number <= lastOrdinarySkill))
            skill.disabled = skill.template.isPassive ? buff.isOblivion : skill.number != 1 && (buff.isSilenced || power < skill.template.requirePower);
    }

    public Skill? getSkillByNum(int number) => skills.Find(skill => skill.number == number) ?? externalSkills.Find(skill => skill.number == number);

    /// <summary>Where the bar of a boss has a mark, in percent; 0 for none.</summary>
    public int getHpAnchor() => skills.Find(static skill => skill.template.hpAnchorPct > 0)?.template.hpAnchorPct ?? 0;

    /// <summary>What burns, heals or ticks counts down when the turn begins. True if anything did.</summary>
    public bool checkTurnStartBuff() => countDown(static buff => buff.template.countsAtStart, null);

    /// <summary>All other buffs count down when the turn ends. True if anything did.</summary>
    public bool checkTurnEndBuff()
    {
        fadeBuffs.Clear();
        return countDown(static buff => buff.template.countsAtEnd, fadeBuffs);
    }

    bool countDown(Predicate<Buff> counts, List<BUFF_TYPE>? faded)
    {
        var counted = buff.dict.Values.Where(buff => counts(buff)).ToList();
        foreach (var each in counted) each.decreaseDuration();
        foreach (var over in counted.Where(static buff => buff.duration < 1))
        {
            faded?.Add(over.type);
            buff.removeBuff(over.id);
        }
        return counted.Count > 0;
    }

    /// <summary>Hands over what faded with the last turn.</summary>
    public List<BUFF_TYPE> getFadeBuffs()
    {
        var faded = fadeBuffs;
        fadeBuffs = [];
        return faded;
    }

    /// <summary>True if any skill has come closer.</summary>
    public bool decreaseCooldown()
    {
        bool any = false;
        foreach (var skill in skillDict.Values.Where(static skill => skill.curCooldown > 0))
        {
            skill.curCooldown--;
            any = true;
        }
        return any;
    }
}
