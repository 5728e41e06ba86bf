using commdef;
using dbc;

/// <summary>Something of which a player may have so many, and is told how many he has had.</summary>
public abstract class LimitedItem : SaleItem
{
    [Part] Node limitObj, remainObj;
    [Part] Text limitLabel, remainLabel;

    protected void clearLimits() => limitObj.active = remainObj.active = false;

    protected void setLimitText(string? text)
    {
        limitObj.active = text != null;
        limitLabel.text = text ?? "";
    }

    public void setPayLimit(PAYSHOP_LIMIT kind, int count) => setLimitText(count == 0 ? null : describe(kind, count));

    public void setAccumulateLimit(int count)
    {
        if (count > 0) setLimitText(strutil.param(texts.accumulate_buy_limit, count));
    }

    /// <param name="max">Below 1 for no limit.</param>
    public void setRemainCount(int bought, int max)
    {
        remainObj.active = max > 0;
        remainLabel.text = $"{bought}/{max}";
        setSoldout(max > 0 && bought >= max);
    }

    /// <summary>Packs for beginners and for what was reached are sold once, whatever else their rows say.</summary>
    protected void showBought(PaymentGoods goods)
    {
        bool? once = goods switch
        {
            BeginnerGoods => Runtime.payment.beginnersBoughtIds.Contains(goods.id),
            ProgressGoods pack => Runtime.payment.progressPacks.GetValueOrDefault(pack.condition)?.bought == true,
            _ => null
        };
        setPayLimit(goods.limitType, goods.limitCount);
        if (once is { } isBought)
        {
            setAccumulateLimit(1);
            setRemainCount(isBought ? 1 : 0, 1);
        }
        else setRemainCount(Runtime.payment.shopRecords.GetValueOrDefault(goods.id)?.buyCount ?? 0, goods.limitCount);
    }
}
