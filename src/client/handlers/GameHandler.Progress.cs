/*
 * Fills the loading bar while the data of a login arrives. Each INIT_MSG opcode passes through
 * onInitMsgReceived(), which updates the counters and recomputes the whole bar from them.
 * resetProgress() empties the counters at each login attempt and restart, and without it a second
 * login would start with the old counts.
 */
using op;

namespace module.handler;

/// <summary>How much of what a login brings has arrived. Each of five kinds is a fifth of the bar.</summary>
public sealed partial class GameHandler
{
    const float INIT_MSG_WEIGHT = 0.2f, MONSTER_BATCH_WEIGHT = 0.2f, RUNE_BATCH_WEIGHT = 0.2f, STONE_BATCH_WEIGHT = 0.2f, RELIC_BATCH_WEIGHT = 0.2f;

    /// <summary>
    /// A set, so an opcode that arrives in many batches counts once here. The repeats are counted
    /// by the batch counters.
    /// </summary>
    readonly HashSet<OPCODE> receivedInitMsgs = [];
    int monsterBatchCount, runeBatchCount, stoneBatchCount, relicBatchCount;

    void resetProgress()
    {
        receivedInitMsgs.Clear();
        monsterBatchCount = runeBatchCount = stoneBatchCount = relicBatchCount = 0;
    }

    void onInitMsgReceived(OPCODE opcode)
    {
        // Once the data is complete, later messages with these opcodes no longer move the bar.
        if (Runtime.dataInited) return;
        receivedInitMsgs.Add(opcode);
        switch (opcode)
        {
            case OPCODE.RUNE_S_BATCH_INIT_RUNE: runeBatchCount++; break;
            case OPCODE.RUNE_S_BATCH_INIT_STONE: stoneBatchCount++; break;
            case OPCODE.MONSTER_S_INIT_BATCH_MONSTER: monsterBatchCount++; break;
            case OPCODE.RELIC_S_BATCH_INIT_RELIC: relicBatchCount++; break;
        }
        // If half of the expected opcodes and 3 of 4 monster batches are in, the first two parts
        // give 0.1 and 0.15. The float weight is multiplied first, so the division by a whole
        // number keeps its fraction.
        View.loadingScreen.setProgress(INIT_MSG_WEIGHT * receivedInitMsgs.Count / Network.opcodeInit.Count
            + part(MONSTER_BATCH_WEIGHT, monsterBatchCount, Runtime.monster?.initBatchCount)
            + part(RUNE_BATCH_WEIGHT, runeBatchCount, Runtime.rune?.runeBatchCount)
            + part(STONE_BATCH_WEIGHT, stoneBatchCount, Runtime.rune?.stoneBatchCount)
            + part(RELIC_BATCH_WEIGHT, relicBatchCount, Runtime.relic?.batchCount));
    }

    /// <param name="expected">Null until the server has told; none at all is complete.</param>
    static float part(float weight, int received, int? expected) => expected switch
    {
        null => 0,
        0 => weight,
        { } count => weight * received / count,
    };
}
