namespace runtime.guildquest;

/// <summary>What the members of the guild do together in a week.</summary>
public sealed class Data
{
    /// <summary>The guild that the quests belong to; 0 if there was none.</summary>
    public long guildId;
    int _point;
    public Countdown endTime = new(0);
    public GuildQuestStatistic statistic = new();
    public readonly Dictionary<int, GuildQuestGroupVO> groups = [];
    public readonly Dictionary<int, GuildQuestVO> quests = [];
    /// <summary>Rewards for the guild's points that the player has.</summary>
    public readonly HashSet<int> collectedProgresses = [];
    public List<GuildQuestContributionVO> contributions = [];
    public readonly Countdown contributionCooldown = new(0);

    /// <summary>Points beyond the last reward don't count.</summary>
    public int point
    {
        get => _point;
        set => _point = Math.Min(value, DBC.guildQuestPointMax);
    }

    /// <summary>A quest that the tables don't know belongs to no group.</summary>
    public void add(GuildQuestVO quest)
    {
        quests[quest.id] = quest;
        if (quest.template is not { } row) return;
        if (!groups.TryGetValue(row.group, out var group)) groups[row.group] = group = new(row.group);
        group.quests.Add(quest);
    }

    public GuildQuestGroupVO? getGroup(int groupId) => groups.GetValueOrDefault(groupId);
    public GuildQuestVO? getQuest(int id) => quests.GetValueOrDefault(id);

    public List<GuildQuestVO> getQuestList()
    {
        List<GuildQuestVO> list = [.. quests.Values];
        list.Sort(GuildQuestVO.compare);
        return list;
    }

    public bool isClaimed(int progressId) => collectedProgresses.Contains(progressId);
    public bool hasReward() => groups.Values.SelectMany(static group => group.quests).Any(static quest => quest.canClaim && !quest.isEnd);

    /// <summary>The player may have changed the guild since.</summary>
    public bool hasProgressReward() =>
        guildId != 0 && guildId == Runtime.guild?.id && DBC.guildQuestProgresses.Any(progress => !isClaimed(progress.id) && progress.point <= point);

    /// <summary>Who has points in a group; in any group for 0.</summary>
    public List<GuildQuestContributionVO> getContributions(int groupId)
    {
        foreach (var member in contributions) member.referGroupId = groupId;
        var list = contributions.FindAll(static member => member.getPoint() != 0);
        list.Sort(GuildQuestContributionVO.compare);
        return list;
    }
}

/// <summary>What the guild and its members have done this week.</summary>
public sealed class GuildQuestStatistic
{
    public int guildwarWin, siegeResource, memberArenaWin, memberDungeonClear, memberAttrgeonClear, memberReligeonClear, memberRiftClear,
        memberRaidClear, memberEvolveMax, memberTalentMax, memberRuneMax, memberSummon, memberGuildbossAttack;
}
