using commdef;

namespace runtime.monster;

/// <summary>How automatic play uses the first three skills, in each stance.</summary>
public sealed partial class Monster
{
    const int skillsWithAi = 3;

    /// <summary>The skills know their settings.</summary>
    public bool aiInited;
    /// <summary>The monster's own settings count; and the same while the player changes it.</summary>
    public bool aiActive, aiActiveTemp;

    List<SkillPriority> skillAIs = [];

    public List<Skill> aiSkills => [.. skills.Take(skillsWithAi)];

    /// <summary>Until somebody chooses, later skills are used more eagerly.</summary>
    public List<SkillPriority> getSkillAiList()
    {
        if (skillAIs.Count > 0) return skillAIs;
        for (int i = 0; i < skillsWithAi; i++) skillAIs.Add(new(i, 0, (SPELL_PRIORITY)i, 0));
        if (template.stance != null)
            for (int i = 0; i < skillsWithAi; i++) skillAIs.Add(new(i, template.stance.stance, (SPELL_PRIORITY)i, 0));
        return skillAIs;
    }

    public SkillPriority? getSkillAI(int index, int stance)
    {
        foreach (var priority in getSkillAiList())
            if (priority.index == index && priority.stance == stance) return priority;
        return null;
    }

    public void applySkillAI()
    {
        aiInited = true;
        for (int i = 0; i < skills.Count; i++) skills[i].priority = getSkillAI(i, stance);
    }

    /// <summary>Settings that don't fit the monster change nothing.</summary>
    public void updateAI(bool active, IReadOnlyList<pb_common.SpellAI> sent)
    {
        if (sent.Count != (template.stance == null ? skillsWithAi : 2 * skillsWithAi)) return;
        aiActive = active;
        skillAIs = [.. sent.Select(static priority => new SkillPriority(priority))];
        applySkillAI();
    }
}
