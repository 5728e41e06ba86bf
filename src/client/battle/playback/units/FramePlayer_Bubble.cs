/*
 * Plays queued bubbles unit by unit. Each update passes over the list, plays those whose unit is
 * free and keeps the others; the frame completes when the list is empty and the stage no longer
 * blocks.
 */
using Bubble = pb_battle.Bubble;


/// <summary>What happens to fighters outside of any turn, as soon as each of them is free.</summary>
sealed class FramePlayer_Bubble(Frame frame, IReadOnlyList<Bubble> all) : FramePlayer(frame)
{
    readonly List<Bubble> bubbles = [.. all];
    readonly HashSet<int> blockUnits = [];

    public override void start() { }

    public override void update()
    {
        if (bubbles.Count > 0) pass();
        if (bubbles.Count == 0 && !show.isStageBlocking(_frame.stageId, 0)) setComplete();
    }

    void pass() => bubbles.RemoveAll(bubble =>
    {
        int unitId = bubble.UnitId;
        if (blockUnits.Contains(unitId) || show.isStageBlocking(_frame.stageId, unitId)) return false;
        show.playBubble(bubble);
        if (bubble.Additional.HasNeedPlay)
        {
            // A second bubble of this unit is kept back, even in the same pass, until
            // INTERVAL_SHORT is over.
            blockUnits.Add(unitId);
            BattleClock.invoke(true, INTERVAL_SHORT, () => blockUnits.Remove(unitId));
        }
        return true;
    });
}
