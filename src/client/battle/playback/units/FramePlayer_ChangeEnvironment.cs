/*
 * Changes the environment of a running stage: the new value is stored in the stage, if it exists,
 * then shown by scene and controls before a fixed pause.
 */
using runtime.battle;

namespace module.business.battle;

/// <summary>Day and night of live matches.</summary>
sealed class FramePlayer_ChangeEnvironment(Frame frame, EnvironmentChange change) : FramePlayer(frame)
{
    const float dawn = 1.5f;

    public override void start()
    {
        if (battle.getStage(_frame.stageId) is { } stage) stage.rtaEnv = change.environment;
        show.changeEnvironment(change.environment);
        controls.changeEnvrionment(change.environment);
        delayComplete(false, dawn);
    }
}
