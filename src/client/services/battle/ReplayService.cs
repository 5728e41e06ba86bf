using op;
using pb_replay;

namespace module.service;

/// <summary>Asks for a stored battle. It then comes through the service of its mode.</summary>
public sealed class ReplayService : ServiceBase
{
    public override void start() => recv<S_PLAY>(playHandler);

    public void play(long replayId) => send(OPCODE.REPLAY_C_PLAY, C_PLAY.CreateBuilder().SetReplayId(replayId).Build());

    static void playHandler(S_PLAY answer)
    {
        if (isDone(answer, answer.Result)) return;
        if (answer.Result == S_PLAY.Types.ERROR_CODE.EXPIRED) View.alert(DBC.text.replay_expired);
        else View.prompt(getReason(answer, answer.Result));
        sys.dispatch(ReplayNotification.ENTER_FAILED);
    }
}
