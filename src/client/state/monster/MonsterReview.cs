namespace runtime.monster;

/// <summary>How players rate a kind of monster for each part of the game.</summary>
public sealed class MonsterReviewVO
{
    public int templateId;
    public List<MonsterReviewAreaVO> areas;

    public MonsterReviewVO(pb_review.MonsterInfo message)
    {
        templateId = message.Id;
        areas = Received.read(message.AreaList, area => new MonsterReviewAreaVO(templateId, area));
        areas.Sort(MonsterReviewAreaVO.compare);
    }
}

public sealed class MonsterReviewAreaVO(int monId, pb_review.AreaInfo message)
{
    public int areaId = message.AreaId;
    /// <summary>A template.</summary>
    public int monsterId = monId;
    public dbc.ReviewAreaTemplate template = DBC.reviewAreas[message.AreaId];
    public MonsterReviewScoreVO recent = new() { score = message.AvgScoreRecent, count = message.CountRecent };
    public MonsterReviewScoreVO total = new() { score = message.AvgScoreTotal, count = message.CountTotal };
    /// <summary>The player's own; 0 for none.</summary>
    public int myScore = message.MyScore;

    /// <summary>Where it is best comes first.</summary>
    public static int compare(MonsterReviewAreaVO a, MonsterReviewAreaVO b) =>
        a.total.score != b.total.score ? b.total.score.CompareTo(a.total.score) : a.template.sortIndex - b.template.sortIndex;
}

/// <summary>An average, and of how many.</summary>
public sealed class MonsterReviewScoreVO { public int score, count; }
