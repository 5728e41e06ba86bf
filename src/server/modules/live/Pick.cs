using pb_banpick;
using pb_kept;
using Monster = pb_common.Monster;

namespace server.modules.live;

/// <summary>A monster that somebody has called into a live duel, as it was then.</summary>
/// <param name="monsterId">In its owner's bag; 0 for those of residents.</param>
/// <param name="alone">A team of nobody else.</param>
sealed record Pick(int monsterId, Team alone)
{
    public Member member => alone.GetMember(0);
    Monster monster => member.Monster;
    public int kind => monster.Base.Template;
    public (int, int) strength => (monster.Star, monster.Level);

    /// <param name="viewer">Others must not know its number.</param>
    public FormationAdd tell(long owner, int slot, long viewer) => FormationAdd.CreateBuilder().SetUserId(owner).SetSlot(slot)
        .SetMonsterId(viewer == owner ? monsterId : 0)
        .SetMonsterTemplate(kind).SetLevel(monster.Level).SetStar(monster.Star).SetTalentStar(monster.TalentStar).Build();

    public pb_rtawatch.ReplayMonster describe() =>
        pb_rtawatch.ReplayMonster.CreateBuilder().SetTemplate(kind).SetLevel(monster.Level).SetStar(monster.Star).SetTalentStar(monster.TalentStar).Build();
}
