using commdef;

namespace runtime.train;

/// <summary>Trainings, and what their targets count in the current battle.</summary>
public sealed class Data
{
    public readonly List<int> clearedIds = [];

    public int maxDamage, glancingCount, criticalCount, killCount;
    public int turnsEnemy, turnsAlly, turnsTotal;
    /// <summary>Skills used on targets of a weaker school.</summary>
    public int attackAdvCount;
    /// <summary>Good ones on the player's side and bad ones on the other.</summary>
    public HashSet<BUFF_TYPE> appliedBuffs = [];
    /// <summary>From anybody.</summary>
    public HashSet<BUFF_TYPE> removedBuffs = [];
    public int increaseATBCount, decreaseATBCount;

    /// <summary>Before each stage.</summary>
    public void resetRecord()
    {
        maxDamage = glancingCount = criticalCount = killCount = turnsEnemy = turnsAlly = turnsTotal = 0;
        attackAdvCount = increaseATBCount = decreaseATBCount = 0;
        (appliedBuffs, removedBuffs) = ([], []);
    }

    /// <summary>The player has not been through the first training.</summary>
    public bool isBeginner() => !clearedIds.Contains(DBC.clientConstants.beginnerTrain);
}
