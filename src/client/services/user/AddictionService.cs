/*
 * Keeps Runtime.addiction, which holds the player's name and card number, his spending this month
 * and his summons today. S_INIT replaces the record; S_UPDATE changes just the fields it has and
 * sends one notification for each. The two requests write nothing to the record, and their answers
 * only lead to notifications.
 */
using op;
using pb_addiction;

namespace module.service;

/// <summary>Who the player is by law, and what he has spent. Some countries limit minors.</summary>
public sealed class AddictionService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_BIND_REALINFO>(bindHandler);
        recv<S_PAY_TEST>(testBuyHandler);
    }

    /// <summary>
    /// The details are not stored here. They reach the record when the server sends them back as
    /// Info.
    /// </summary>
    public void bind(string name, string cardNum) =>
        send(OPCODE.ADDICTION_C_BIND_REALINFO, C_BIND_REALINFO.CreateBuilder().SetName(name).SetCardNum(cardNum).Build());

    /// <summary>Buys without paying. Only test servers allow it.</summary>
    public void testBuy(int paymentId, int param) =>
        send(OPCODE.ADDICTION_C_PAY_TEST, C_PAY_TEST.CreateBuilder().SetPaymentId(paymentId).SetParam(param).Build());

    /// <summary>
    /// info stays null when the server sends no identity, so readers must expect that.
    /// </summary>
    void initHandler(S_INIT message) => Runtime.addiction = new()
    {
        info = message.HasInfo ? read(message.Info) : null,
        monthCost = Received.count(message.CurMonthUsedRmb),
        todaySummonTimes = Received.count(message.TodaySummonCount)
    };

    static runtime.user.RealInfo read(pb_addiction.RealInfo message) => new() { name = message.Name, cardNum = message.CardNum };

    void updateHandler(S_UPDATE message)
    {
        // An update is accepted even before S_INIT: an empty record is made, and fields not in the
        // message keep their defaults.
        var state = Runtime.addiction ??= new();
        if (message.HasInfo)
        {
            state.info = read(message.Info);
            sys.dispatch(AddictionNotification.REALINFO_CHANGE);
        }
        if (message.HasCurMonthUsedRmb)
        {
            state.monthCost = Received.count(message.CurMonthUsedRmb);
            sys.dispatch(AddictionNotification.MONTH_COST_CHANGE);
        }
        if (message.HasTodaySummonCount)
        {
            state.todaySummonTimes = Received.count(message.TodaySummonCount);
            sys.dispatch(AddictionNotification.SUMMON_TIMES_CHANGE);
        }
    }

    void bindHandler(S_BIND_REALINFO message)
    {
        // After a failure neither notification goes out, so CHECK_LOGIN follows only a successful
        // binding.
        if (!succeededOrAlert(message, message.Result)) return;
        sys.dispatch(AddictionNotification.BIND_SUCCESS);
        sys.dispatch(AddictionNotification.CHECK_LOGIN);
    }

    void testBuyHandler(S_PAY_TEST message)
    {
        if (succeeded(message, message.Result)) sys.dispatch(AddictionNotification.TEST_BUY_COMPLETE);
    }
}
