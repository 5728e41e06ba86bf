using commdef;

namespace runtime.rta;

/// <summary>How a player has done this season.</summary>
public sealed class PlayerSeasonalProfile
{
    public long id;
    public string name;
    public int level;
    public TIER tier, bestTier;
    public int score;
    /// <summary>Those that he uses most, measured by his own battles.</summary>
    public RTAMonsterData[] monsters;
    public int collectMonsterCount, pickMonsterCount, avgMsPerTurn;
    /// <summary>Only won battles count.</summary>
    public float avgTurnPerBattle;
    public int totalBattle;
    /// <summary>Until it is asked for again.</summary>
    public readonly Countdown timeout = new(60);

    public PlayerSeasonalProfile(pb_rta.SeasonProfile message)
    {
        id = message.UserId;
        name = message.Name;
        level = message.Level;
        score = message.Score;
        tier = message.Tier;
        bestTier = message.BestTier;
        collectMonsterCount = message.CollectMonsterCount;
        pickMonsterCount = message.PickMonsterCount;
        totalBattle = message.TotalBattle;
        monsters = [.. message.MostUsedMonsterList.Select(monster => new RTAMonsterData(monster, totalBattle))];
        var constants = DBC.rtaBattleConstants;
        avgMsPerTurn = message.TotalTurn > 0 ? message.TotalInstructionMs / message.TotalTurn : constants.instructionMs;
        avgTurnPerBattle = message.WinTotalBattle > 0 ? (float)message.WinTotalTurn / message.WinTotalBattle : constants.turnMax;
    }
}
