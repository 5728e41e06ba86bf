using dbc;
using runtime.monster;
using runtime.rtawatch;

namespace runtime.rta;

public sealed class BanpickMonster
{
    public int slot;
    /// <summary>0 for monsters of others.</summary>
    public int id;
    public MonsterTemplate template;
    public int level, star, talentStar;
    /// <summary>What it does for the team when it leads.</summary>
    public SkillLeader? leader;

    public BanpickMonster() { }

    public BanpickMonster(pb_banpick.Monster message) :
        this(message.Slot, message.MonsterId, DBC.monsters[message.MonsterTemplate], message.Level, message.Star, message.TalentStar)
    { }

    public BanpickMonster(pb_banpick.FormationAdd message) :
        this(message.Slot, message.MonsterId, DBC.monsters[message.MonsterTemplate], message.Level, message.Star, message.TalentStar)
    { }

    public BanpickMonster(Monster monster, int slot) : this(slot, monster.id, monster.template, monster.level, monster.star, monster.talentStar) { }
    public BanpickMonster(RTAReplayMonster monster) : this(monster.slot, 0, monster.template, monster.level, monster.star, monster.talentStar) { }

    BanpickMonster(int slot, int id, MonsterTemplate template, int level, int star, int talentStar)
    {
        (this.slot, this.id, this.template) = (slot, id, template);
        (this.level, this.star, this.talentStar) = (level, star, talentStar);
        checkLeader();
    }

    public void checkLeader() => leader = DBC.skillLeaders.GetValueOrDefault(MonsterHelper.getLeader(template.id, star));
}
