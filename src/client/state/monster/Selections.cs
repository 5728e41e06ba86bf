namespace runtime.monster;

/// <summary>A monster while a team for a battle is being chosen.</summary>
public sealed class PrepareData
{
    public bool isChecked, isBanned, isNotavailable, canLeader;
    public int siegeUsedCount;
}

/// <summary>A monster in a list from which some are picked.</summary>
public sealed class SelectData { public bool isChecked, isNotavailable, hasAI; }

/// <summary>A monster in the window that makes one stronger with others.</summary>
public sealed class PowerupData { public bool isTarget, isMaterial, isInheritDst, isLock; }

/// <summary>How many monsters have a skill.</summary>
public sealed class SkillMonster { public int count; }

/// <summary>Orders monsters by arrival: the smallest id of all of their kind, which share this record.</summary>
public sealed class MonsterSort { public int index; }
