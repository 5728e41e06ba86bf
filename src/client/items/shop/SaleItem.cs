using commdef;
using dbc;

/// <summary>Something for sale, with its price and the signs around it.</summary>
public abstract class SaleItem : ListItem
{
    [Part] protected Text nameLabel, costLabel;
    [Part] protected Node priceObj, soldoutObj, newObj;
    [Part] protected Text? multiplierLabel = null;
    [Part] protected Node? worthObj = null;

    protected static UIText texts => DBC.text;

    public void setCostText(string text) => costLabel.text = text;

    /// <summary>The price gives way to a sign.</summary>
    public virtual void setSoldout(bool value) => (soldoutObj.active, priceObj.active) = (value, !value);

    /// <summary>How many times its price it is worth, for those that say so.</summary>
    public void setWorth(string? multiplier)
    {
        worthObj?.active = !string.IsNullOrEmpty(multiplier);
        multiplierLabel?.text = "x" + multiplier;
    }

    public void setRMPrice(PaymentTemplate payment) => setCostText(PaymentHelper.getPrice(payment));

    /// <summary>Goods are new until they have been drawn once.</summary>
    protected void checkNew(PaymentGoods goods)
    {
        newObj.active = goods.showNum > 1 && !Setting.payment.contains(goods.showNum);
        if (!newObj.active) return;
        Setting.payment.add(goods.showNum);
        Setting.payment.save();
        sys.dispatch(PaymentEvent.NEW_GOODS_VIEWED);
    }

    protected static string? describe(PAYSHOP_LIMIT kind, int count) => kind switch
    {
        PAYSHOP_LIMIT.PSL_DAY => strutil.param(texts.day_buy_limit, count),
        PAYSHOP_LIMIT.PSL_WEEK => strutil.param(texts.week_buy_limit, count),
        PAYSHOP_LIMIT.PSL_MONTH => strutil.param(texts.month_buy_limit, count),
        PAYSHOP_LIMIT.PSL_YEAR => strutil.param(texts.accumulate_buy_limit, count),
        _ => null
    };
}
