using dbc;

namespace runtime.festival;

/// <summary>Waves without end. All that were ever beaten count for rewards, which begin anew after the last.</summary>
public sealed class FestivalSurvivalInfo
{
    public int id;
    public FestivalSurvivalBattle template;
    public int enemySetId, todayWave, accumulatedWave;
    /// <summary>The next reward to collect, from 1, and how often all have been.</summary>
    public int rewardNumber, rewardRound;
    /// <summary>How many waves a round of rewards takes, and at how many the current one ends.</summary>
    public int roundMaxWave, progressMaxWave;
    public List<SurvivalRewardVO> rewards;

    public FestivalSurvivalInfo(pb_festival.FestivalSurvivalBattle message)
    {
        id = message.Id;
        template = DBC.festivalSurvivalBattles[message.Id];
        roundMaxWave = DBC.getSurvivalLoopMax(message.Id);
        rewards = [.. (DBC.festivalSurvivalLoopRewards.GetValueOrDefault(id) ?? []).Select(static row => new SurvivalRewardVO(row))];
        update(message);
    }

    public void update(pb_festival.FestivalSurvivalBattle message)
    {
        enemySetId = message.EnemySet;
        todayWave = message.TodayWave;
        accumulatedWave = message.AccumulateWave;
        (rewardRound, rewardNumber) = (message.RewardRound, message.RewardCollectedTimes + 1);
        progressMaxWave = roundMaxWave * (rewardRound + 1);
        foreach (var reward in rewards) reward.updateProgress(accumulatedWave, rewardRound * roundMaxWave, rewardNumber);
    }

    /// <summary>How much of the round is done; beyond 1 if rewards wait.</summary>
    public float getRewardPct() => (float)(accumulatedWave - rewardRound * roundMaxWave) / roundMaxWave;
}

public sealed class SurvivalRewardVO(FestivalSurvivalLoopReward row)
{
    public int number = row.number;
    public FestivalSurvivalLoopReward template = row;
    public int curValue, maxValue = row.wave;
    /// <summary>Collected in this round, and next to be collected.</summary>
    public bool isClaimed, isCur;

    public bool completed => curValue >= maxValue;

    /// <param name="maxBase">The waves of the rounds before.</param>
    public void updateProgress(int wave, int maxBase, int curNum)
    {
        isCur = number == curNum;
        isClaimed = number < curNum;
        maxValue = maxBase + template.wave;
        curValue = Math.Min(wave, maxValue);
    }
}
