using System.Collections.Specialized;
using System.Globalization;

namespace server.http;

/// <summary>How far an order has come.</summary>
enum BillState { OPEN, PAID, DELIVERED, REFUSED, OVER }

/// <param name="reason">Why nothing was paid, if it was refused.</param>
sealed record Bill(BillState state, string name = "", string price = "", string reason = "");

/// <summary>What the pages of the till may ask the game.</summary>
interface ITill
{
    /// <summary>The number of the order, or else why there is none.</summary>
    Task<(string? order, string reason)> order(long player, string product, int choice);

    Task<Bill> look(string order);

    /// <summary>Takes down that it was paid, if it still can be.</summary>
    Task<Bill> pay(string order);
}

/// <summary>
/// The shop's till and the wallets of its customers in one. It does all that a provider of payments does, except taking money, and
/// says so on each page.
/// </summary>
sealed class TillPages(ITill till, string address)
{
    const string complete = "message://pay-complete", leave = "message://pay-leave";

    /// <summary>One answer fits all ways to pay: each of them goes on with the page of the order.</summary>
    public async Task<Page> order(NameValueCollection form)
    {
        _ = long.TryParse(form["user_id"], CultureInfo.InvariantCulture, out long player);
        _ = int.TryParse(form["param"], CultureInfo.InvariantCulture, out int choice);
        var (order, reason) = await till.order(player, form["product_id"] ?? "", choice).ConfigureAwait(false);
        if (order == null) return Page.json(new { success = false, reason });
        string page = $"{address}/till?order={order}";
        return Page.json(new { success = true, prepay_id = page, code_url = page, order = page });
    }

    public async Task<Page> look(NameValueCollection query)
    {
        string order = query["order"] ?? "";
        var bill = await till.look(order).ConfigureAwait(false);
        return bill.state == BillState.OPEN
            ? Page.sheet(DBC.text.till_title, strutil.param(DBC.text.till_offer, bill.name, bill.price),
                (DBC.text.till_pay, "/till/pay?order=" + Uri.EscapeDataString(order)), (DBC.text.till_leave, leave))
            : show(bill);
    }

    public async Task<Page> pay(NameValueCollection query) => show(await till.pay(query["order"] ?? "").ConfigureAwait(false));

    /// <summary>The game goes on at once when something was paid. Other browsers stay here.</summary>
    static Page show(Bill bill) => bill.state switch
    {
        BillState.PAID => Page.leading(complete, DBC.text.till_title, strutil.param(DBC.text.till_paid, bill.name), (DBC.text.till_back, complete)),
        BillState.DELIVERED => Page.sheet(DBC.text.till_title, strutil.param(DBC.text.till_delivered, bill.name), (DBC.text.till_back, complete)),
        BillState.REFUSED => Page.sheet(DBC.text.till_title, strutil.param(DBC.text.till_refused, bill.reason), (DBC.text.till_back, leave)),
        _ => Page.sheet(DBC.text.till_title, DBC.text.till_over, (DBC.text.till_back, leave))
    };
}
