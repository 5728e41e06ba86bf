/// <summary>What players read as a price for real money.</summary>
public static class PaymentHelper
{
    /// <summary>No store sells the game's goods on a desktop, so the price is the one of the tables.</summary>
    public static string getPrice(dbc.PaymentTemplate payment) => DBC.prices[payment.priceId].rmb;
}
