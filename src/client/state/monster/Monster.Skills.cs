using commdef;

namespace runtime.monster;

/// <summary>The skills follow from template, awakening and stance; their levels are kept by place and survive a change.</summary>
public sealed partial class Monster
{
    public List<Skill> skills = [];
    public LeaderEffect? leaderEffect;
    /// <summary>0 is the one it begins with.</summary>
    public int stance;

    readonly Dictionary<int, int> skillLevels = [];

    public bool fullySkilled => skills.TrueForAll(static skill => skill.level >= skill.template.maxLevel);

    public void initTemplateSkill()
    {
        skills = [.. template.getSkills(star).Select(createSkill)];
        setSkillGroupRef();
    }

    Skill createSkill(int skillId) => new(skillId, 1, templateId);

    public void setSkillGroupRef()
    {
        string[] names = [.. skills.Select(static skill => skill.template.name)];
        foreach (var skill in skills) skill.setGroupRef(names);
    }

    public void updateSkill(List<Skill> source)
    {
        skillLevels.Clear();
        for (int i = 0; i < source.Count; i++) skillLevels[i] = source[i].level;
        applySkillLevel();
        applySkillAI();
    }

    public void updateSkill(IReadOnlyList<pb_common.MonsterSpell> spells)
    {
        skillLevels.Clear();
        foreach (var spell in spells) skillLevels[spell.Index] = spell.Level;
        applySkillLevel();
        applySkillAI();
    }

    public void applySkillLevel()
    {
        foreach (var (index, level) in skillLevels)
            if (index >= 0 && index < skills.Count) skills[index].level = Math.Min(level, skills[index].template.maxLevel);
    }

    /// <summary>For good: the skills of the other stance are at their best too.</summary>
    public void maximunSkill()
    {
        skillLevels.Clear();
        for (int i = 0; i < skills.Count; i++) skillLevels[i] = skills[i].template.maxLevel;
        applySkillLevel();
    }

    /// <summary>Only until the skills are made anew; then they have the levels of before.</summary>
    public void setSkillMaxed()
    {
        skillLevels.Clear();
        for (int i = 0; i < skills.Count; i++)
        {
            skillLevels[i] = skills[i].level;
            skills[i].level = skills[i].template.maxLevel;
        }
    }

    public void addSkill(int skillId)
    {
        skills.Add(createSkill(skillId));
        setSkillGroupRef();
    }

    public void resetSkill(IEnumerable<int> skillIds)
    {
        skills = [.. skillIds.Where(static id => id != 0).Select(createSkill)];
        setSkillGroupRef();
        applySkillLevel();
        applySkillAI();
    }

    /// <param name="number">The skill's place, from 1.</param>
    public void replaceSkill(int number, int skillId)
    {
        if (number < 1 || number > skills.Count) return;
        skills[number - 1] = createSkill(skillId);
        setSkillGroupRef();
    }

    /// <summary>All that a list of skills shows, the leader's last.</summary>
    public List<object> getSkillAndLeader()
    {
        List<object> shown = [.. skills.Where(static skill => !skill.template.isHidden)];
        if (leaderEffect != null) shown.Add(leaderEffect);
        return shown;
    }

    public void initLeaderSkill()
    {
        if (MonsterHelper.getLeader(templateId, star) is not 0 and var id) leaderEffect = createLeader(id);
    }

    LeaderEffect createLeader(int skillId) => new(skillId, template.defaultStar, template.school);

    /// <summary>After its stars have changed.</summary>
    public void checkAwakenSkill()
    {
        int param = template.awakenEffectParam1;
        if (template.awakenEffect == AWAKEN_EFFECT.AE_IMPROVE_SPELL)
            replaceSkill(param, isAwaken ? template.awakenEffectParam2 : template.skills.ElementAtOrDefault(param - 1));
        else if (template.awakenEffect == AWAKEN_EFFECT.AE_GAIN_LEADER_SPELL)
            leaderEffect = isAwaken ? createLeader(param) : null;
        // The new skill is as good as the old one, and used like it.
        applySkillLevel();
        applySkillAI();
    }

    public void setStance(int value)
    {
        if (template.stance == null) return;
        stance = value;
        if (value == template.stance.stance)
        {
            resetSkill(template.stance.skills);
            return;
        }
        initTemplateSkill();
        applySkillLevel();
        applySkillAI();
    }
}
