using commdef;
using pb_continuous;

namespace samples;

/// <summary>Some team fights behind the screen, so that the button that leads to it lies above the view.</summary>
public static class AwayTeam
{
    public static Box button => (Box)canvas!.node.below<Button>(hidden: true).First(static button => button.node.name == "backgroundBtn").node;

    static CanvasMain? canvas;

    public static void send()
    {
        Runtime.continuous ??= new();
        if (!Runtime.continuous.isRunning)
            Runtime.continuous.begin(ContinuousInfo.CreateBuilder().SetDungeon(DungeonInfo.CreateBuilder().SetType(DUNGEON_TYPE.DUNG_GIANT).SetFloor(7))
                .SetIsBackground(true).SetMaxCount(30).SetCompleteCount(27).SetStopReason(STOP_REASON.SR_COMPLETE).Build());
        // The makers introduce themselves once in a run.
        double introduction = canvas == null ? 6 : 0.2;
        canvas = Templates.copy(Templates.find("canvas/main")!)!.get<CanvasMain>()!;
        Samples.later(introduction, canvas.checkBackground);
    }
}
