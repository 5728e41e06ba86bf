/*
 * Shows a pass for sale with its picture, name, worth and price, and marks it sold out when its id
 * is among the bought challenge ids.
 */
using dbc;

/// <summary>The better half of a pass.</summary>
public sealed class GoodsPassRenderer : SaleItem
{
    [Part] Image bgImage;

    public override void refresh()
    {
        if (data is not PaymentChallengeGoods goods) return;
        bgImage.sprite = Atlas.shop?.get(goods.icon);
        nameLabel.text = DBC.paymentPacks[goods.packId].name;
        setWorth(goods.multiplier);
        setRMPrice(DBC.payments[goods.paymentId]);
        setSoldout(Runtime.payment.challengeBoughtIds.Contains(goods.id));
        checkNew(goods);
    }
}
