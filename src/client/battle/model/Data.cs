using commdef;

namespace runtime.battle;

/// <summary>
/// The battle that is being fought, watched or replayed. There is one record for the whole run: the service of a mode clears
/// it and says what kind of battle comes, messages fill it while they are played.
/// </summary>
public sealed partial class Data
{
    /// <summary>What was interrupted and can be resumed. It survives <see cref="clear"/>, as do the next two.</summary>
    public BATTLE_TYPE recoverType;
    /// <summary>The live room shows the battle in a window.</summary>
    public bool windowMode;
    public TestInfo test = new();

    public BattleInfo info = new();
    /// <summary>The server's number of the battle. Without one its messages don't count.</summary>
    public int id;
    /// <summary>Whose side is shown as the own one, and the server's numbers of that side and of its first stage.</summary>
    public long myUserId;
    public int myCampId, myStageId;
    /// <summary>The place to load, and what to load before it begins.</summary>
    public int sceneId;
    public PreloadItem[]? preloadItems;

    /// <summary>Who is watched.</summary>
    public string watchedName = "";

    public bool isAuto, isPause, isSpectate, isRealtime, isReplay, isPlayback, isTrain, isGiveUp;
    /// <summary>Fought in rounds.</summary>
    public bool isStageDivide;
    public bool isForceAuto;
    /// <summary>The player is not offered to let the battle play by itself.</summary>
    public bool noAutoMode;
    public bool curBattleEnd;
    /// <summary>What the meter counts: damage alone, or everything.</summary>
    public bool damageRecount, allRecount;

    /// <summary>Places in the list of battle speeds.</summary>
    public int speedIndex, speedIndexReplay;
    /// <summary>The skill that is played wants normal speed.</summary>
    public bool speed1xFlag;

    /// <summary>Whom all attack, whom all help, and whom the player chose by hand.</summary>
    public int focusEnemyId, focusAllyId, manualEnemyId;
    /// <summary>The one that waits for the player's command.</summary>
    public Unit? operatingUnit;
    /// <summary>Own turns until the reserve may come in again.</summary>
    public int swapCD;
    public int bossTurnCount, allyTurnCount;
    public int spectatorCount;

    public bool hasRecount => damageRecount || allRecount;
    public bool isWatch => isSpectate || isReplay || isPlayback;
    public int displaySpeedIndex => isReplay || isPlayback ? speedIndexReplay : speedIndex;

    /// <summary>In percent.</summary>
    public int speedScale
    {
        get
        {
            const int normal = 100;
            int[] speeds = DBC.constants?.battleSpeeds ?? [];
            int index = displaySpeedIndex;
            if (speed1xFlag || index < 0 || index >= speeds.Length) index = 0;
            return speeds.Length > 0 ? speeds[index] : normal;
        }
    }

    public float speedScaleF => speedScale / 100f;

    /// <summary>Nobody can hold a battle that others see or fight.</summary>
    public bool canPause() => !isSpectate && (isPlayback || isReplay || !isRealtime);

    public void clear()
    {
        isGiveUp = damageRecount = allRecount = isTrain = isAuto = isPause = isSpectate = isRealtime = isReplay = isPlayback = isStageDivide =
            isForceAuto = noAutoMode = curBattleEnd = stageInited = speed1xFlag = false;
        id = swapCD = bossTurnCount = allyTurnCount = manualEnemyId = focusEnemyId = focusAllyId = myCampId = myStageId = sceneId = stageMax =
            speedIndex = speedIndexReplay = spectatorCount = 0;
        myUserId = 0;
        stageNum = -1;
        operatingUnit = null;
        preloadItems = null;
        clearResults();
        clearStages();
        info = new();
        Frame.reset();
    }
}
