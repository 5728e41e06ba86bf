using op;
using pb_continuous;

namespace module.service;

/// <summary>Battles that the server repeats by itself.</summary>
public sealed class ContinuousService : ServiceBase
{
    public override void start() { }

    /// <param name="stop">After the current battle; false takes that back.</param>
    public void stop(bool stop) => send(OPCODE.CONTINUOUS_C_STOP, C_STOP.CreateBuilder().SetStop(stop).Build());
}
