using op;
using pb_guildboss;

namespace module.service;

/// <summary>The bosses that a guild fights together.</summary>
public sealed class GbossService : ServiceBase
{
    public override void start() => recv<S_BUY_COIN>(buyChanceHandler);

    /// <summary>One more attack this week.</summary>
    public void buyChance() => send(OPCODE.GUILDBOSS_C_BUY_COIN, C_BUY_COIN.DefaultInstance);

    void buyChanceHandler(S_BUY_COIN message)
    {
        if (succeeded(message, message.Result)) View.currencyPop(POPITEM_TYPE.GUILDBOSS_COIN, 1);
    }
}
