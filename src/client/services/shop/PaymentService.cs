using op;
using pb_payment;

namespace module.service;

/// <summary>What is bought for real money or vouchers. Wallets take the money; here the server says what has come of it.</summary>
public sealed class PaymentService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_BEGINNER_PACK_RECORD_ADD>(beginnerPackRecordAddHandler);
        recv<S_PROGRESS_PACK_RECORD_ADD>(progressPackRecordAddHandler);
        recv<S_CHALLENGE_PACK_RECORD_ADD>(challengePackRecordAddHandler);
        recv<S_VOUCHER_BUY>(voucherBuyHandler);
        recv<S_PURCHASE>(purchaseSuccessHandler);
        recv<S_GET_POINT_REWARD>(getPointRewardHandler);
        recv<S_REFUND_ADD>(refundAddHandler);
    }

    /// <param name="param">The kind of runes that the player has chosen; else 0.</param>
    public void voucherBuy(int paymentId, int param) => send(OPCODE.PAYMENT_C_VOUCHER_BUY, C_VOUCHER_BUY.CreateBuilder().SetPaymentId(paymentId).SetParam(param).Build());
    public void getPointReward() => send(OPCODE.PAYMENT_C_GET_POINT_REWARD, C_GET_POINT_REWARD.DefaultInstance);

    void initHandler(S_INIT message)
    {
        var state = Runtime.payment = new();
        keep(message.ShopBuyRecordList);
        keep(message.SubscribeList);
        keep(message.VoucherList);
        state.beginnersBoughtIds.AddRange(message.BeginnerPackBuyRecordList);
        state.challengeBoughtIds.AddRange(message.ChallengePackBuyRecordList);
        foreach (var row in DBC.progressGoods.Values) state.progressPacks[row.condition] = new(row) { bought = message.ProgressPackBuyRecordList.Contains(row.id) };
        foreach (var row in DBC.paymentPointRewards.Values) state.giftQuests[row.day] = new(row);
        updatePointReward(message.PointReward);
        Runtime.user.refundDiamond = message.TotalRefundDiamond;
    }

    static void keep(IReadOnlyList<BuyRecord> sent)
    {
        Runtime.payment.shopRecords.Clear();
        foreach (var record in sent) Runtime.payment.shopRecords[record.Id] = new(record);
    }

    static void keep(IReadOnlyList<Subscribe> sent)
    {
        Runtime.payment.subscribeDict.Clear();
        foreach (var card in sent) Runtime.payment.subscribeDict[card.Id] = Runtime.time.until(card.ExpireUtc);
    }

    static void keep(IReadOnlyList<Voucher> sent)
    {
        Runtime.payment.vouchers.Clear();
        foreach (var voucher in sent)
            if (Received.count(voucher.Count) is > 0 and var count) Runtime.payment.addVoucher(voucher.Id, count);
    }

    /// <summary>Only today's gift can be had. Those of later days stay as they are.</summary>
    static void updatePointReward(PointReward sent)
    {
        var (day, points, isTaken) = sent.Day < 1 ? (1, 0, false) : (sent.Day, sent.TodayPoint, sent.TodayGetted);
        foreach (var gift in Runtime.payment.giftQuests.Values)
        {
            (gift.outdate, gift.active) = (day > gift.day, day == gift.day);
            if (day >= gift.day) (gift.curValue, gift.getted) = gift.active ? (points, isTaken) : (0, false);
        }
        sys.dispatch(PaymentNotification.GIFT_UPDATE);
    }

    void updateHandler(S_UPDATE message)
    {
        if (Runtime.payment == null) return;
        if (message.HasBuyRecord)
        {
            keep(message.BuyRecord.BuyRecordList);
            sys.dispatch(PaymentNotification.SHOP_UPDATE);
        }
        if (message.HasVoucher)
        {
            keep(message.Voucher.VoucherList);
            sys.dispatch(PaymentNotification.VOUCHER_UPDATE);
        }
        if (message.HasSubscribe) keep(message.Subscribe.SubscribeList);
        if (message.HasPointReward) updatePointReward(message.PointReward);
    }

    void beginnerPackRecordAddHandler(S_BEGINNER_PACK_RECORD_ADD message)
    {
        Runtime.payment?.beginnersBoughtIds.Add(message.PackId);
        sys.dispatch(PaymentNotification.BEGINNER_UPDATE);
    }

    void progressPackRecordAddHandler(S_PROGRESS_PACK_RECORD_ADD message)
    {
        Runtime.payment?.progressPacks.Values.FirstOrDefault(pack => pack.id == message.PackId)?.bought = true;
        sys.dispatch(PaymentNotification.PROGRESS_UPDATE);
    }

    void challengePackRecordAddHandler(S_CHALLENGE_PACK_RECORD_ADD message)
    {
        Runtime.payment?.challengeBoughtIds.Add(message.PackId);
        sys.dispatch(PaymentNotification.CHALLENGE_UPDATE);
    }

    void voucherBuyHandler(S_VOUCHER_BUY message) => succeeded(message, message.Result);
    void getPointRewardHandler(S_GET_POINT_REWARD message) => succeeded(message, message.Result);

    /// <summary>Neither the checkout nor a code to be scanned has anything left to do.</summary>
    void purchaseSuccessHandler(S_PURCHASE message)
    {
        foreach (var window in (WINDOW_ID[])[WINDOW_ID.QRCODE, WINDOW_ID.CHECKOUT])
            if (View.isOpen(window)) View.close(window);
        sys.dispatch(PaymentNotification.PURCHSE_SUCCESS, message.PaymentId);
    }

    /// <summary>Somebody has got his money back, so the diamonds go as well.</summary>
    void refundAddHandler(S_REFUND_ADD message)
    {
        if (!DBC.payments.TryGetValue(message.PaymentId, out var payment)) return;
        Runtime.user.refundDiamond += payment.refundDiamond;
        sys.dispatch(UserNotification.UPDATE);
        View.open(WINDOW_ID.ALERT, strutil.param(DBC.text.refund_punish_notify, payment.refundDiamond, PaymentHelper.getName(payment)));
    }
}
