using client.data;
using commdef;

namespace dbc;

public class BattlepassTemplate
{
    public int id;
    [Localized] public string name;
    /// <summary>The challenge that opens the pass, usually the last one of another.</summary>
    [Refers(DBCFiles.CHALLENGE_TEMPLATE)] public int requireId;
    public int[] subtypes = [];
    [Derived] public Dictionary<int, List<int>> challenges;
}

public class ChallengeTarget
{
    [Refers(DBCFiles.CHALLENGE_CONDITION)] public CHALLENGE_TARGET type;
    public int param1, param2, param3;
}

public class ChallengeReward
{
    public CHALLENGE_REWARD type;
    [Goods(nameof(type))] public int param1;
    public int param2, count;

    public static int compare(ChallengeReward a, ChallengeReward b) =>
        a.type == b.type ? a.param1 - b.param1 : a.type.CompareTo(b.type);
}

/// <summary>The texts of one kind of target.</summary>
public class ChallengeTargetTemplate
{
    public CHALLENGE_TARGET type;
    [Localized] public string description, tips;
}
