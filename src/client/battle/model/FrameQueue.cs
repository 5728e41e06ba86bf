namespace runtime.battle;

/// <summary>What is still to be shown on a stage; the first frame plays next.</summary>
public sealed class FrameQueue(int stageId)
{
    public readonly int stageId = stageId;
    public readonly List<Frame> frames = [];
    /// <summary>Something other than a wait for the player has come since the queue was last found empty.</summary>
    public bool newFrameAdded;

    public void addFrame(Frame frame)
    {
        frames.Add(frame);
        newFrameAdded |= frame.action?.operation == null;
    }

    public void insertFrame(Frame frame) => frames.Insert(0, frame);

    public void clearUtilStageEnd() => clearUtil(static frame => frame.end != null);
    public void clearUtilBattleEnd() => clearUtil(static frame => frame.battleEnd);

    void clearUtil(Predicate<Frame> last)
    {
        int found = frames.FindIndex(last);
        frames.RemoveRange(0, found < 0 ? frames.Count : found);
    }

    /// <summary>The highest number among the dropped frames; 0 for none.</summary>
    public int clearAll()
    {
        int highest = frames.Count == 0 ? 0 : Math.Max(0, frames.Max(static frame => frame.number));
        frames.Clear();
        return highest;
    }

    public void clearFrames() => frames.Clear();
}
