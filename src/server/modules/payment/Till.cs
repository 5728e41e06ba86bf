using server.game;
using server.http;
using server.store;
using static pb_payment.S_VOUCHER_BUY.Types.ERROR_CODE;

namespace server.modules.payment;

/// <summary>Takes orders and payments. What was paid is delivered by <see cref="PaymentModule"/>, and only there.</summary>
sealed class Till(Players players, Purchases purchases)
{
    /// <summary>A form proves nothing, so it counts only for somebody who is in the game, and has an account that may pay.</summary>
    public (string? order, string reason) order(long id, string product, int choice)
    {
        if (players.present.FirstOrDefault(player => player.id == id) is not { } player) return (null, DBC.text.till_absent);
        if (!Accounts.isLinked(players.accountOf(id))) return (null, DBC.text.guest_cannot_pay);
        if (Offer.find(product) is not { } offer) return (null, DBC.getErrorMsg($"{INVALID_MARKET_ID}"));
        return refusal(player, offer, choice) is { } reason ? (null, reason) : (purchases.order(id, offer.payment.id, choice).id, "");
    }

    /// <summary>Null if the player can have it.</summary>
    string? refusal(Player player, Offer offer, int choice) =>
        offer.check(player, choice, purchases.waiting(player.id, offer.payment.id)) is not OK and var reason ? DBC.getErrorMsg($"{reason}") : null;

    public Bill look(string id)
    {
        if (purchases.find(id) is not { isOver: false } purchase || Offer.find(purchase.payment) is not { } offer) return new(BillState.OVER);
        return new(purchase.delivered != null ? BillState.DELIVERED : purchase.paid != null ? BillState.PAID : BillState.OPEN, offer.name, offer.price.rmb);
    }

    /// <summary>Nobody pays for what he could not be given any more.</summary>
    public Bill pay(string id)
    {
        var bill = look(id);
        if (bill.state != BillState.OPEN) return bill;
        var purchase = purchases.find(id)!;
        if (players.open(purchase.player) is not { } player) return new(BillState.OVER);
        if (refusal(player, Offer.find(purchase.payment)!, purchase.param) is { } reason) return new(BillState.REFUSED, reason: reason);
        purchases.pay(id);
        return look(id);
    }
}
