/*
 * Turns a frame from a stage's queue into the FramePlayer that shows it. StagePlayer.next takes
 * the frame off its queue, gets the player from make through selectFrame and then starts it.
 * Frames with an action go on to turn, which chooses by the part of the turn they carry. A null
 * result means that nothing is played: the frame is already off the queue, and the stage goes on
 * with the following one.
 */
using module.business.battle;
using runtime.battle;

/// <summary>Which player shows which frame. The first part that a frame carries decides.</summary>
static class FramePlayers
{
    /// <summary>
    /// The order of the arms is a rule: a frame with both end and bubbles gets
    /// FramePlayer_StageEnd, and no FramePlayer_Bubble is made for it.
    /// </summary>
    public static FramePlayer? make(Frame frame) => frame switch
    {
        { isStart: true } => new FramePlayer_Start(frame),
        { init: not null } => new FramePlayer_StageInit(frame, frame.init),
        { enter: not null } => new FramePlayer_StageEnter(frame, frame.enter),
        { begin: not null } => new FramePlayer_StageBegin(frame, frame.begin),
        { action: not null } => turn(frame, frame.action),
        { end: not null } => new FramePlayer_StageEnd(frame, frame.end),
        { summon: not null } => new FramePlayer_Summon(frame, frame.summon),
        { spawn: not null } => new FramePlayer_Spawn(frame, frame.spawn),
        { stageSwitch: not null } => new FramePlayer_SwitchStage(frame, frame.stageSwitch),
        { battleEnd: true } => new FramePlayer_BattleEnd(frame),
        { bubbles: not null } => new FramePlayer_Bubble(frame, frame.bubbles),
        { stanceSwitch: not null } => new FramePlayer_SwitchStance(frame, frame.stanceSwitch),
        { interrupt: not null } => new FramePlayer_Interrupt(frame, frame.interrupt),
        { clear: true } => new FramePlayer_Clear(frame),
        { rtaEnv: not null } => new FramePlayer_ChangeEnvironment(frame, frame.rtaEnv),
        { swap: not null } => new FramePlayer_Swap(frame, frame.swap),
        { phase: not null } => new FramePlayer_PhaseUpdate(frame, frame.phase),
        { unitRemoval: not null } => new FramePlayer_RemoveUnit(frame, frame.unitRemoval),
        _ => unknown(),
    };

    /// <summary>
    /// The order counts here too: start wins over cast. An action with none of these parts gives
    /// null without a log entry, and the later arms of make are not tried.
    /// </summary>
    static FramePlayer? turn(Frame frame, TurnAction action) => action switch
    {
        { start: not null } => new FramePlayer_TurnStart(frame, action),
        { operation: not null } => new FramePlayer_TurnInstruction(frame, action),
        { cast: not null } => new FramePlayer_TurnCast(frame, action.cast),
        { end: not null } => new FramePlayer_TurnEnd(frame, action),
        { castFailed: not null } => new FramePlayer_TurnCastFailed(frame, action.castFailed),
        _ => null,
    };

    static FramePlayer? unknown()
    {
        Log.printError("stage player not found");
        return null;
    }
}
