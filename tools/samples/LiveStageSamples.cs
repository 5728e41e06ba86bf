/*
 * Shows a live room whose duel has reached the battle, by starting a field battle and opening the
 * room over it once it stands. It needs the state of both FieldSamples and LiveRoomSamples.
 */
using commdef;
using pb_rtawatch;
using runtime.rtawatch;

namespace samples;

/// <summary>A battle on the stage of a live room.</summary>
[Place("")]
sealed class LiveStageSamples : Samples
{
    protected internal override void prepare()
    {
        new FieldSamples().prepare();
        new LiveRoomSamples().prepare();
    }

    public void liveroomBattle() => FieldSamples.after(static () => FieldSamples.show(21, BATTLE_TYPE.BTL_RTA_FRIENDLY,
        ["Dovrel", "Rillo", "Gullock", "Halcyra"], ["Karsk", "Solwin", "Pyrel", "Skorrel"]), 0.5, static () =>
    {
        // Set on the running battle, so this waits until show has made one.
        Runtime.battle.isSpectate = Runtime.battle.isRealtime = true;
        var status = LiveStatus.CreateBuilder().SetType(LIVE_STATUS_TYPE.LS_BATTLE);
        open(WINDOW_ID.LIVEROOM, new RTALive(LiveRoomSamples.live("Marigold", 0).ToBuilder().SetStatus(status).Build()));
        later(0.5, static () => part<PanelBanpick>(WINDOW_ID.LIVEROOM).showBattle());
    });
}
