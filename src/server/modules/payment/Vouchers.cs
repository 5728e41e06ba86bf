using pb_payment;
using server.game;

namespace server.modules.payment;

/// <summary>Vouchers pay for one thing of their price.</summary>
static class Vouchers
{
    public static void add(Player player, int price, int count)
    {
        var state = player.get<S_INIT>();
        int held = state.VoucherList.FirstOrDefault(voucher => voucher.Id == price)?.Count ?? 0;
        var others = state.VoucherList.Where(voucher => voucher.Id != price);
        var now = held + count > 0 ? others.Append(Voucher.CreateBuilder().SetId(price).SetCount(held + count).Build()) : others;
        player.set(state.ToBuilder().ClearVoucher().AddRangeVoucher(now).Build());
    }

    /// <summary>False if there is none.</summary>
    public static bool use(Player player, int price)
    {
        if (!player.get<S_INIT>().VoucherList.Any(voucher => voucher.Id == price)) return false;
        add(player, price, -1);
        return true;
    }
}
