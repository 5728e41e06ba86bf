namespace runtime.social;

/// <summary>The player's friends and mentees, the mentor, and who wants to become one.</summary>
public sealed class Data
{
    /// <summary>By user id, as all of these.</summary>
    public readonly Dictionary<long, SocialPlayer> friends = [], mentees = [];
    public SocialPlayer? mentor;
    /// <summary>Asked by others.</summary>
    public readonly Dictionary<long, SocialBrief> friendRequests = [], menteeRequests = [];
    /// <summary>Asked by the player.</summary>
    public readonly Dictionary<long, SocialBrief> friendProposals = [], menteeProposals = [];
    /// <summary>The player has got today's energy from the mentor.</summary>
    public bool menteeEnergyCollected;
    /// <summary>Mentees whose energy of today waits for the player.</summary>
    public readonly HashSet<long> mentorEnergies = [];
    public readonly OrderedDictionary<int, SocialQuestVO> quests = [];
    /// <summary>Until the player may give a rune to a mentee again.</summary>
    public Countdown giftCooldown = new(0);

    public SocialPlayer? getPlayer(long id) => getFriend(id) ?? getMentee(id) ?? getMentor(id);
    public SocialPlayer? getFriend(long id) => friends.GetValueOrDefault(id);
    public SocialPlayer? getMentee(long id) => mentees.GetValueOrDefault(id);
    public SocialPlayer? getMentor(long id) => mentor?.id == id ? mentor : null;
    public bool isFriend(long id) => friends.ContainsKey(id);
    public bool isMentee(long id) => mentees.ContainsKey(id);
    public bool isMentor(long id) => getMentor(id) != null;
    public bool isFriendPending(long id) => friendProposals.ContainsKey(id);
    public bool isMentorPending(long id) => menteeProposals.ContainsKey(id);
    public bool hasMentorEnergy(long menteeId) => mentorEnergies.Contains(menteeId);
    public bool hasMentorEnergy() => mentorEnergies.Count > 0;
    public bool hasMenteeEnergy() => mentor != null && !menteeEnergyCollected;

    public SocialQuestVO? getQuest(int id) => quests.GetValueOrDefault(id);
    public bool hasReward() => quests.Values.Any(static quest => quest.canClaim && !quest.isEnd());

    /// <summary>Of each chain the quest that the player is at.</summary>
    public List<SocialQuestVO> getQuests()
    {
        List<SocialQuestVO> shown = [.. quests.Values.GroupBy(static quest => quest.label.id).Select(static chain => chain.Aggregate(getCurrent))];
        shown.Sort(SocialQuestVO.compare);
        return shown;
    }

    static SocialQuestVO getCurrent(SocialQuestVO chosen, SocialQuestVO next)
    {
        bool comesLater = chosen.template.order < next.template.order;
        return (comesLater ? next.isEnd() || chosen.isEnd() : !next.isEnd() && !chosen.isEnd()) ? next : chosen;
    }
}
