using dbc;

namespace runtime.festival;

/// <summary>A reward for the points of one day, which can be earned every day.</summary>
public sealed class FestivalDailyRewardVO(int id)
{
    public int id = id;
    public FestivalPointDailyReward template = DBC.festivalPointDailyRewards[id];
    public int curValue;
    public bool isCollected;

    public bool isComplete => curValue >= template.requirePoint;
    public void update(int todayPoint) => curValue = todayPoint;
}

/// <summary>The reward of a certain day. It moves on only when it has been earned.</summary>
public sealed class FestivalProgressRewardVO(FestivalPointProgressReward row)
{
    public int day = row.day;
    public FestivalPointProgressReward template = row;
    public int curValue;
    public bool isCollected, isCurrent;

    public bool isComplete => curValue >= template.requirePoint;

    public void update(int progressDay, bool todayCollected, int todayPoint) =>
        (curValue, isCollected, isCurrent) =
            day < progressDay ? (template.requirePoint, true, false)
            : day == progressDay ? (todayPoint, todayCollected, true)
            : (0, false, false);
}
