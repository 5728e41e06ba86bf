using commdef;
using op;

namespace runtime.battle;

/// <summary>One battlefield of the battle.</summary>
public sealed class Stage
{
    public int stageId;
    /// <summary>From 0 on.</summary>
    public int index;
    public int wave, phase;
    public Rival<Camp> camps;
    /// <summary>The server's numbers of both sides.</summary>
    public int userCampId, enemyCampId;
    /// <summary>Turns played here, also before the battle was resumed.</summary>
    public int turn;
    public RTA_ENV rtaEnv;
    public bool isEnd;

    public int getCamp(int campId) => (int)(campId == userCampId ? BATTLE_CAMP.ALLY : BATTLE_CAMP.ENEMY);
}

/// <summary>What both sides have.</summary>
public sealed class Rival<T>(T ally, T enemy)
{
    public T ally = ally, enemy = enemy;

    public T get(int camp) => camp == (int)BATTLE_CAMP.ALLY ? ally : enemy;
}

/// <summary>Counts the stages of one message, so that the last one to be set up can go on for all.</summary>
public sealed class StageMutex(int counter) { public int counter = counter; }

/// <summary>Counts the stages that have not stopped yet after an interruption.</summary>
public sealed class StageInterrupter(int counter) { public int counter = counter; }

/// <summary>A message of the battle, kept so that it can be watched again.</summary>
public sealed record MessageBackup(protocol.Message msg, OPCODE opcode);
