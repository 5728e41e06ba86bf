using commdef;
using dbc;

namespace runtime.monster;

/// <summary>What a monster does for its team when it leads.</summary>
public sealed class LeaderEffect(int skillId, int natStar, SCHOOL monsterSchool)
{
    public SkillLeader skill = DBC.skillLeaders[skillId];
    /// <summary>The star that the leader is born with; it decides how much the team gains.</summary>
    public int star = natStar;
    public SCHOOL school = monsterSchool;

    public LEADER_SPELL_SCOPE scope => skill.scope;
    public string description => fill(skill.description);
    public string short_desc => fill(skill.shortDesc);

    string fill(string text) => strutil.param(text, skill.param[star], DBC.getDefname(DEFNAMES.SCHOOL_TYPE, school));
}
