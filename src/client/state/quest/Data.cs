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
