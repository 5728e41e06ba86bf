/*
 * Works out which monsters a player can borrow through his ties, and counts what he has used
 * today. Offers are never kept: state builds them anew from the ties and adds them to the stored
 * record, which holds only the uses. Follow tells the client how they have changed. For a battle,
 * fault, borrowed and use look the offer up among those the client last heard of, and AidModule
 * calls renew when a new day begins.
 */
using commdef;
using pb_monster;
using protocol;
using server.game;
using server.modules.quests;
using server.modules.social;
using Monster = pb_common.Monster;

namespace server.modules.monsters;

/// <summary>Friends lend each other the monster that they show, each for one battle a day, and a mentor his for some more.</summary>
sealed class FriendAidModule(Players players, Ties ties) : IServerModule
{
    public void register(Router router) { }

    public IEnumerable<Message> initial(Player player)
    {
        yield return state(player);
    }

    /// <summary>
    /// Starts from the stored record so that the uses stay in it, and replaces only the offers. A
    /// tie without an offer is left out. A mentor counts only where the lessons tie starts from
    /// this player, so his own pupils aren't offered as mentors.
    /// </summary>
    S_INIT_SOCIAL_AID state(Player player)
    {
        var state = player.get<S_INIT_SOCIAL_AID>().ToBuilder().ClearAidFriend().ClearAidMentor();
        foreach (var tie in ties.of(player.id))
        {
            long id = tie.other(player.id);
            if (tie.kind == TieKind.friends && Lending.offer(players, player, id, AID_TYPE.FRIEND) is { } friend) state.AddAidFriend(friend);
            else if (tie.kind == TieKind.lessons && tie.from == player.id && Lending.offer(players, player, id, AID_TYPE.MENTOR) is { } mentor)
                state.SetAidMentor(mentor);
        }
        return state.Build();
    }

    /// <summary>What was used is told when it happens.</summary>
    public void follow(Player player) => player.follow(state(player), static (before, now) =>
    [
        .. Difference.ofRows(before.AidFriendList, now.AidFriendList, static aid => aid.UserId,
            static aid => S_FRIEND_AID_UPDATE.CreateBuilder().SetMonster(aid).Build(), static id => S_FRIEND_AID_REMOVE.CreateBuilder().SetUserId(id).Build()),
        .. ofMentorNow(before, now),
    ]);

    /// <summary>
    /// Going from mentor 7 to mentor 9 gives a removal and then an update; a new monster from the
    /// same mentor gives the update alone. If no mentor is left, the default message stands in with
    /// user id 0, which differs too.
    /// </summary>
    static IEnumerable<Message> ofMentorNow(S_INIT_SOCIAL_AID before, S_INIT_SOCIAL_AID now)
    {
        if (before.HasAidMentor && before.AidMentor.UserId != now.AidMentor.UserId) yield return S_MENTOR_AID_REMOVE.DefaultInstance;
        if (now.HasAidMentor && !now.AidMentor.Equals(before.AidMentor)) yield return S_MENTOR_AID_UPDATE.CreateBuilder().SetMonster(now.AidMentor).Build();
    }

    /// <summary>
    /// The kind is read from the id itself, so no offer has to be looked up.
    /// </summary>
    public static bool owns(int aidId) => Lending.typeOf(aidId) is AID_TYPE.FRIEND or AID_TYPE.MENTOR;
    static bool isMentor(int aidId) => Lending.typeOf(aidId) == AID_TYPE.MENTOR;

    /// <summary>As the player sees it now.</summary>
    static AidMonsterPlayer? find(Player player, int aidId)
    {
        var offers = player.heard<S_INIT_SOCIAL_AID>();
        return !isMentor(aidId) ? offers.AidFriendList.FirstOrDefault(aid => aid.AidId == aidId) : offers.HasAidMentor && offers.AidMentor.AidId == aidId ? offers.AidMentor : null;
    }

    /// <summary>What speaks against taking it into a battle now. Friends and the guild count together.</summary>
    public static FORMATION_ERROR fault(Player player, int aidId)
    {
        // Uses come from the stored record, the offer from what the client has heard. Mentors have
        // a limit of their own. A friend can help once, and then the sum with the guild decides:
        // were the limit 3, two friends and one guild member would use it up.
        var known = player.get<S_INIT_SOCIAL_AID>();
        if (find(player, aidId) is not { } aid) return FORMATION_ERROR.FE_AID_NOT_EXISTS;
        if (isMentor(aidId))
            return known.MentorAidUsedCount >= DBC.inviteConstants.inviteAidDailyUseCount ? FORMATION_ERROR.FE_INVITE_AID_COUNT_LIMIT : FORMATION_ERROR.FE_NONE;
        return known.FriendAidUsedList.Contains(aid.UserId) ? FORMATION_ERROR.FE_GUILD_AID_USED_ALREADY
            : usedBy(player) >= DBC.constants.playerAidChanceMax ? FORMATION_ERROR.FE_GUILD_AID_COUNT_LIMIT : FORMATION_ERROR.FE_NONE;
    }

    /// <summary>How many friends and members of his guild have helped a player today.</summary>
    public static int usedBy(Player player) => player.get<S_INIT_SOCIAL_AID>().FriendAidUsedCount + player.get<S_INIT_GUILD_AID>().AidUsedCount;

    /// <summary>
    /// Checks no limit itself; fault has to be asked first. If the offer is gone, nothing is
    /// counted or told.
    /// </summary>
    public static void use(Player player, int aidId)
    {
        if (find(player, aidId) is not { } aid) return;
        var known = player.get<S_INIT_SOCIAL_AID>().ToBuilder().ClearAidFriend().ClearAidMentor();
        player.set((isMentor(aidId) ? known.SetMentorAidUsedCount(known.MentorAidUsedCount + 1) : known.AddFriendAidUsed(aid.UserId)).Build());
        WeeklyModule.count(player, WEEKLY_QUEST_CONDITION.WQC_AID_USE_TIMES);
        player.tell(isMentor(aidId) ? S_MENTOR_AID_USED_ADD.DefaultInstance : S_FRIEND_AID_USED_ADD.CreateBuilder().SetUserId(aid.UserId).Build());
    }

    public static Monster.Builder? borrowed(Player player, int aidId) => find(player, aidId) is { } aid ? Lending.body(aid) : null;

    /// <summary>
    /// Tells the client nothing, as AidModule sends one reset after all renewals.
    /// </summary>
    public static void renew(Player player) => player.set(player.get<S_INIT_SOCIAL_AID>().ToBuilder().ClearFriendAidUsed().SetMentorAidUsedCount(0).Build());
}
