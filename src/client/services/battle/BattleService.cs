using commdef;
using module.model;
using op;
using pb_battle;
using runtime.battle;

namespace module.service;

/// <summary>
/// The server fights; this service turns what it tells into frames, which the players of the stages show one after the
/// other, and sends the player's commands.
/// </summary>
public sealed partial class BattleService : ServiceBase
{
    [Inject] readonly BattleModel model;

    static Data battle => Runtime.battle;

    public override void start()
    {
        Runtime.battle = new();
        recv<S_INIT>(initHandler);
        recv<S_BATTLE_START>(battleStartHandler);
        recv<S_STAGE_BEGIN>(stageBeginHandler);
        recv<S_STAGE_END>(stageEndHandler);
        recv<S_ACTION>(actionHandler);
        recv<S_BATTLE_END>(battleEndHandler);
        recv<S_WAIT_INSTRACTION>(instructionHandler);
        recv<S_INSTRUCTION_FINISH>(instructionEndHandler);
        recv<S_INTERRUPT>(interruptHandler);
        listenToAnswers();
    }

    static void initHandler(S_INIT message) => battle.recoverType = message.HasRecovery;

    static void battleStartHandler(S_BATTLE_START message)
    {
        battle.clearMessages();
        battle.id = message.BattleId;
        View.loadingScreen?.removeBlock();
    }

    void stageBeginHandler(S_STAGE_BEGIN message) => take(OPCODE.BATTLE_S_STAGE_BEGIN, message);
    void stageEndHandler(S_STAGE_END message) => take(OPCODE.BATTLE_S_STAGE_END, message);
    void actionHandler(S_ACTION message) => take(OPCODE.BATTLE_S_ACTION, message);

    /// <summary>Others may have fought it to the end before he has come back to it.</summary>
    void battleEndHandler(S_BATTLE_END message)
    {
        if (battle.id == 0) battle.recoverType = BATTLE_TYPE.BTL_NONE;
        else take(OPCODE.BATTLE_S_BATTLE_END, message);
    }

    /// <summary>Only these messages are kept: with them the battle can be shown again.</summary>
    void take(OPCODE opcode, protocol.Message message)
    {
        if (battle.id == 0) return;
        process(message);
        battle.savedMsgs.Add(new(message, opcode));
    }

    void process(protocol.Message message)
    {
        switch (message)
        {
            case S_STAGE_BEGIN begin: processStageBegin(begin); break;
            case S_STAGE_END end: processStageEnd(end); break;
            case S_ACTION action: processAction(action); break;
            case S_BATTLE_END: processBattleEnd(); break;
        }
    }

    void processStageEnd(S_STAGE_END message) =>
        model.addFrame(new(message.StageId, false) { end = new() { winCamp = message.WinnerCamp, recoverHp = message.RecoverHp, bubbles = message.BubbleList } });

    /// <summary>Who plays sees the result as soon as it is there; who watches sees the battle to its end.</summary>
    void processBattleEnd()
    {
        if (battle.isWatch) model.addFrame(new(battle.myStageId, false) { battleEnd = true });
        else sys.dispatch(BattleNotification.END_BATTLE);
    }

    void instructionHandler(S_WAIT_INSTRACTION message)
    {
        if (battle.id != 0 && battle.getStageByUid(message.UnitId) is not 0 and var stageId)
            model.addFrame(new(stageId, false) { action = new() { unitId = message.UnitId, operation = new() { endTimeMs = message.EndTimeMs } } });
    }

    /// <summary>The next frame of the stage says the same.</summary>
    static void instructionEndHandler(S_INSTRUCTION_FINISH message) { }

    void interruptHandler(S_INTERRUPT message)
    {
        if (battle.id == 0) return;
        var interrupter = new StageInterrupter(battle.stageList.Count);
        foreach (int stageId in battle.stageList) model.addFrame(new(stageId, false) { interrupt = interrupter });
    }

    /// <summary>Shows the battle again that was just fought.</summary>
    public void playback()
    {
        if (battle.savedMsgs.Count == 0) return;
        battle.isPlayback = true;
        battle.noAutoMode = true;
        battle.stageInited = false;
        battle.speedIndexReplay = Setting.battle.speedIndexReplay;
        sys.dispatch(BattleEvent.SPEED_CHANGE, battle.speedScale);
        clearStageFrame();
        // One that was given up has left them as they stood.
        battle.linkedBosses.Clear();
        foreach (var saved in battle.savedMsgs) process(saved.msg);
    }

    public void clearStageFrame() => model.addFrame(new(battle.myStageId, false) { clear = true });
}
