using runtime.common;

/// <summary>
/// Whoever chooses his monsters for a live duel has seconds for it. All that would come up by itself meanwhile waits until he is
/// back from the duel, and comes one by one then.
/// </summary>
public sealed partial class View
{
    /// <summary>What the choice itself opens, where the player's own taps lead, and what tells that something is wrong with the game or its line.</summary>
    static readonly HashSet<WINDOW_ID> ofChoice = [WINDOW_ID.RTAREADY, WINDOW_ID.PRERTA, WINDOW_ID.MONBAG, WINDOW_ID.MONSTER_DETAIL, WINDOW_ID.MONSTER_ENEMY,
        WINDOW_ID.BATTLESETTING, WINDOW_ID.NOTICE, WINDOW_ID.CONFIRM, WINDOW_ID.SELECTION, WINDOW_ID.ERROR, WINDOW_ID.CMD];

    static readonly Queue<Callback> heldBack = [];
    /// <summary>The window that came last out of the queue.</summary>
    static int lastHeldBack;

    static bool isInDuel => Runtime.rta is { isInDuel: true };
    static bool isChoiceOpen => isOpen(WINDOW_ID.PRERTA) || isOpen(WINDOW_ID.RTAREADY);

    /// <summary>True if the player chooses, and it will be called when that is over. What he himself asks for comes at once.</summary>
    public static bool holdBack(Callback call)
    {
        if (Input.answering || !isInDuel || !isChoiceOpen) return false;
        heldBack.Enqueue(call);
        return true;
    }

    static bool mayWait(WINDOW_ID id, object? param) => !ofChoice.Contains(id) && param is not AlertData { isUrgent: true };

    /// <summary>What was asked before the choice would lie above it. Nothing of that matters any more.</summary>
    public static void closeQuestions()
    {
        foreach (var window in upperWindows.FindAll(static window => window.windowId is not (WINDOW_ID.ERROR or WINDOW_ID.CMD))) closeAt(window.windowIndex);
        if (CanvasMain.putAlertOff() is { } again) heldBack.Enqueue(again);
    }

    static void showHeldBack()
    {
        if (isInDuel || isChoiceOpen || LevelManager.curScene != SCENE.UI || LevelManager.getBattleLevels().Count > 0
            || loadingScreen is { isShown: true } || CanvasMain.isAsking || openedWindows.ContainsKey(lastHeldBack)) return;
        int before = curIndex;
        heldBack.Dequeue()();
        lastHeldBack = curIndex > before ? curIndex : 0;
    }
}
