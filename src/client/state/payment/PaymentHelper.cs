using dbc;

/// <summary>What players read about goods for real money.</summary>
public static class PaymentHelper
{
    /// <summary>No store sells the game's goods on a desktop, so the price is the one of the tables.</summary>
    public static string getPrice(PaymentTemplate payment) => DBC.prices[payment.priceId].rmb;

    /// <summary>That of the pack; what has none is called as in the store.</summary>
    public static string getName(PaymentTemplate payment) =>
        DBC.payment2Pack.TryGetValue(payment.id, out int pack) && DBC.paymentPacks.TryGetValue(pack, out var row) ? row.name : payment.marketId;
}
