using runtime.battle;

/// <summary>
/// Plays the queue of one stage, a frame at a time. Stages play side by side; a frame that follows one of another stage
/// waits until that has begun.
/// </summary>
public sealed class StagePlayer : Component
{
    /// <summary>How far a frame may run ahead of the stage that it follows.</summary>
    const int MAX_FRAME_DIS = 1;

    static readonly Dictionary<int, StagePlayer> players = [];
    static readonly Dictionary<int, int> curStageNumber = [];

    public int stageId;
    public FramePlayer? framePlayer;
    public FrameQueue queue;

    public static StagePlayer create(FrameQueue queue, Node parent)
    {
        var player = new Node($"battle_stage #{queue.stageId}", parent).add<StagePlayer>();
        (player.queue, player.stageId) = (queue, queue.stageId);
        return players[queue.stageId] = player;
    }

    protected override void onFrame()
    {
        if (FramePlayer.scene is not { isReady: true } || FramePlayer.canvas == null || Runtime.battle.isPause) return;
        if (framePlayer != null) go(framePlayer);
        else if (queue.frames.Count > 0) next(queue.frames[0]);
        else if (queue.newFrameAdded) onFrameCleared();
    }

    void go(FramePlayer player)
    {
        if (!player.checkComplete())
        {
            player.update();
            return;
        }
        player.end();
        framePlayer = null;
    }

    void next(Frame frame)
    {
        if (frame.needPrevStage > 0 && !(curStageNumber.TryGetValue(frame.needPrevStage, out int begun) && begun + MAX_FRAME_DIS >= frame.number)) return;
        queue.frames.RemoveAt(0);
        selectFrame(frame);
        if (framePlayer == null) return;
        if (frame.number >= 0) curStageNumber[stageId] = frame.number;
        framePlayer.start();
    }

    public void selectFrame(Frame frame) => framePlayer = FramePlayers.make(frame);

    /// <summary>All that came is shown: in a live match the server waits for that.</summary>
    void onFrameCleared()
    {
        queue.newFrameAdded = false;
        var battle = Runtime.battle;
        if (battle.isRealtime && !battle.isWatch && battle.getStage(stageId) is { } stage) sys.dispatch(BattleEvent.REALTIME_TURNEND, stage.turn);
    }

    public void stopFrame() => framePlayer?.setComplete();

    public void clearAll()
    {
        if (queue.clearAll() is > 0 and var highest) curStageNumber[stageId] = highest;
    }

    public void clearFrames() => queue.clearFrames();
    public void clearUtilStageEnd() => queue.clearUtilStageEnd();
    public void clearUtilBattleEnd() => queue.clearUtilBattleEnd();

    public void clear()
    {
        clearFrames();
        players.Remove(stageId);
    }

    public void dispose()
    {
        clear();
        node.destroy();
    }

    public static bool hasNewFrame(int stageId) => framesOf(stageId).Count > 0;

    static List<Frame> framesOf(int stageId) => players.TryGetValue(stageId, out var player) ? player.queue.frames : [];

    /// <summary>The stage ends won by that camp before anybody acts again.</summary>
    public static bool checkNextWin(int stageId, int campId)
    {
        foreach (var frame in framesOf(stageId))
        {
            if (frame.action is { } action && (action.cast != null || action.start != null || action.operation != null)) return false;
            if (frame.end?.winCamp == campId) return true;
        }
        return false;
    }

    /// <summary>The command that will be awaited next, if nothing else is shown before.</summary>
    public static Frame? getNextInstruction(int stageId)
    {
        Frame? found = null;
        foreach (var frame in framesOf(stageId))
        {
            if (frame.bubbles != null || frame.action is { } turn && (turn.start != null || turn.end != null)) continue;
            if (frame.action?.operation == null) return null;
            found = frame;
        }
        return found;
    }

    public static void deleteFrames() => all(static player =>
    {
        player.stopFrame();
        player.clearAll();
    });

    /// <summary>What is being played goes on.</summary>
    public static void deleteToStageEnd() => all(static player => player.clearUtilStageEnd());

    public static void deleteToBattleEnd() => all(static player =>
    {
        player.stopFrame();
        player.clearUtilBattleEnd();
    });

    static void all(Action<StagePlayer> order)
    {
        foreach (var player in players.Values.ToArray()) order(player);
    }

    /// <summary>Their nodes go with the scene.</summary>
    public static void disposeAll()
    {
        curStageNumber.Clear();
        players.Clear();
    }

    public static void cheatStop()
    {
        all(static player => player.node.destroy());
        disposeAll();
    }
}
