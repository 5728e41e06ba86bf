namespace runtime.quest;

/// <summary>The player's long goals: challenges of the battle passes, trophies, weekly quests and missions.</summary>
public sealed class Data
{
    public readonly Dictionary<int, ChallengeVO> challenges = [];
    public readonly Dictionary<int, BattlepassVO> battlepasses = [];
    /// <summary>The best one of each group, by the id of the group.</summary>
    public readonly Dictionary<int, TrophyVO> trophies = [];
    /// <summary>Null until the server has sent some.</summary>
    public WeeklyData? weekly;
    public MissionData mission = new();

    public Data() { }

    /// <summary>What the message names and the tables don't know is passed over.</summary>
    public Data(pb_quest.S_INIT message)
    {
        foreach (int id in DBC.challenges.Keys) challenges[id] = new(id);
        foreach (var row in DBC.battlepasses.Values)
        {
            battlepasses[row.id] = new() { id = row.id, template = row, paymentActive = message.BattlepassList.Contains(row.id) };
            // A list ends with its first 0.
            foreach (int id in row.challenges.Values.SelectMany(static list => list.TakeWhile(static id => id != 0))) getChallenge(id)?.battlepassId = row.id;
        }
        foreach (var claim in message.ChallengeClaimList)
            if (getChallenge(claim.Id) is { } challenge)
            {
                challenge.isServerComplete = true;
                challenge.freeReward.claimed = claim.FreeClaimed;
                challenge.payReward.claimed = claim.BattlepassClaimed;
            }
        foreach (var trophy in message.TrophyList) addTrophy(trophy.Id, trophy.Utc, isNew: false);
        if (message.HasWeekly) weekly = new(message.Weekly);
        mission = new(message.Mission);
        foreach (var ahead in message.MissionAheadList) mission.setAhead(ahead);
    }

    public ChallengeVO? getChallenge(int id) => challenges.GetValueOrDefault(id);
    public BattlepassVO? getBattlepass(int id) => battlepasses.GetValueOrDefault(id);

    /// <summary>What the player holds in the group of this trophy.</summary>
    public TrophyVO? getTrophy(int id) => DBC.trophies.GetValueOrDefault(id) is { } row ? trophies.GetValueOrDefault(row.groupId) : null;

    /// <summary>A trophy replaces the one of its group, unless that is a better one. Trophies without a row are passed over.</summary>
    public void addTrophy(int id, long utc, bool isNew)
    {
        if (!DBC.trophies.TryGetValue(id, out var row) || getTrophy(id)?.template.priority > row.priority) return;
        trophies[row.groupId] = new(id, utc) { isNew = isNew };
    }

    public TrophyVO? tryGetNewTrophy() => trophies.Values.FirstOrDefault(static trophy => trophy.isNew);

    /// <summary>Who has mastered monsters of a star sees how their skills are computed.</summary>
    /// <param name="star">The star that the monster is born with.</param>
    public bool canSeeFormula(int star)
    {
        int trophy = star switch
        {
            1 or 2 or 3 => DBC.clientConstants.skillTrophyNat3,
            4 => DBC.clientConstants.skillTrophyNat4,
            5 => DBC.clientConstants.skillTrophyNat5,
            _ => 0
        };
        return trophy != 0 && getTrophy(trophy) != null;
    }
}
