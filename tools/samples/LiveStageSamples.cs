using runtime.rtawatch;

namespace samples;

/// <summary>A battle on the stage of a live room.</summary>
[Place("hollow", SCENE.BATTLE)]
sealed class LiveStageSamples : Samples
{
    protected internal override void prepare() => new LiveRoomSamples().prepare();

    public void liveroomBattle()
    {
        open(WINDOW_ID.LIVEROOM, new RTALive(LiveRoomSamples.live("Marigold", 0)));
        later(0.5, static () => part<PanelBanpick>(WINDOW_ID.LIVEROOM).showBattle());
        wait(2);
    }
}
