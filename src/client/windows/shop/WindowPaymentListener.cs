using module.service;

namespace module.listener;

public sealed class WindowPaymentListener : ListenerBase
{
    [Inject] readonly PaymentService service = null!;
    [Inject] readonly AddictionService addictionService = null!;
    [Inject] readonly WindowPayment view = null!;

    public override void start()
    {
        sys.listen(PaymentNotification.SHOP_UPDATE, view.refreshList);
        sys.listen(PaymentNotification.BEGINNER_UPDATE, view.refreshList);
        sys.listen(PaymentNotification.PROGRESS_UPDATE, view.refreshList);
        sys.listen(PaymentNotification.CHALLENGE_UPDATE, view.refreshList);
        sys.listen(PaymentNotification.VOUCHER_UPDATE, view.refreshCurrency);
        sys.listen(PaymentNotification.GIFT_UPDATE, onGift);
        sys.listen(PaymentNotification.PURCHSE_SUCCESS, onPurchase);
        sys.listen(UserNotification.UPDATE, view.refreshCurrency);
        sys.listen(PaymentEvent.REDEEM, onRedeem);
        sys.listen(PaymentEvent.GET_POINT_REWARD, onGetPointReward);
        sys.listen(AddictionEvent.TEST_BUY, onTestBuy);
    }

    void onGift()
    {
        view.refreshList();
        view.refreshHint();
    }

    void onPurchase(int paymentId) => view.refreshList();
    void onRedeem(int paymentId, int param) => service.voucherBuy(paymentId, param);
    void onGetPointReward() => service.getPointReward();
    void onTestBuy(int paymentId, int param) => addictionService.testBuy(paymentId, param);
}
