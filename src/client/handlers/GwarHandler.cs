using module.service;
using runtime.guild;

namespace module.handler;

/// <summary>What windows want of the guild's war, and who belongs to it.</summary>
public sealed class GwarHandler : HandlerBase
{
    [Inject] readonly GwarService service = null!;

    public override void start()
    {
        sys.listen(GwarEvent.ENROLL, onEnroll);
        sys.listen(GwarEvent.QUIT_ENROLL, onQuitEnroll);
        sys.listen(GwarEvent.SET_DEFENSE, onSetDefense);
        sys.listen(GwarEvent.QUERY_DEFENSE_LOG, onQueryDefenseLog);
        sys.listen(GwarEvent.QUERY_OFFENSE_LOG, onQueryOffenseLog);
        sys.listen(GwarEvent.QUERY_ALLY_FORMATION, onQueryAllyFormation);
        sys.listen(GuildNotification.REMOVE_MEMBER, onMemberRemoved);
        sys.listen(GuildNotification.ADD_MEMBER, onMemberAdded);
    }

    void onEnroll() => service.enroll();
    void onQuitEnroll() => service.quitEnroll();
    void onSetDefense(int[] round1, int[] round2) => service.setDefense(round1, round2);
    void onQueryDefenseLog(long userId) => service.queryDefenseLog(userId);
    void onQueryOffenseLog(long userId) => service.queryOffenseLog(userId);
    void onQueryAllyFormation(long userId) => service.queryAllyDefense(userId);

    /// <summary>His keep stays where it is until the war ends.</summary>
    void onMemberRemoved(long userId)
    {
        if (Runtime.gwar?.members.Remove(userId) == true) sys.dispatch(GwarNotification.MEMBER_REFRESH);
    }

    void onMemberAdded(GuildMember member)
    {
        if (Runtime.gwar == null) return;
        Runtime.gwar.members[member.id] = new(member);
        sys.dispatch(GwarNotification.MEMBER_REFRESH);
    }
}
