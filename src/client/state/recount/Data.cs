namespace runtime.recount;

/// <summary>What each of the player's monsters has done in the battles against a great boss.</summary>
public sealed class Data
{
    /// <summary>Of the battles that have ended, and of the one that is fought.</summary>
    public RecountClip overall = new(), current = new();
    /// <summary>The line broke meanwhile, so something may be missing.</summary>
    public bool isReconnect;

    /// <summary>Damage from before the line broke.</summary>
    public void recover(int unitId, int damage)
    {
        isReconnect = true;
        current.addDamage(unitId, 0, damage);
    }

    public void validateUnits()
    {
        overall.validateUnits();
        current.validateUnits();
    }

    /// <summary>A battle has ended.</summary>
    public void close()
    {
        overall.append(current);
        current.clear();
    }

    public void clear()
    {
        isReconnect = false;
        overall.clear();
        current.clear();
    }
}
