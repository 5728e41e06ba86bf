/*
 * Takes a BuyData from initParam on opening, lets priceOf turn it into one icon and one amount,
 * and shows them under the question. Both buttons and the escape key lead to answer, which runs
 * the handler that fits and then closes. Parameters of another type give an empty question, no
 * price and no handlers.
 */
using runtime.common;

/// <summary>Asks before something is paid, and names the price.</summary>
public sealed class WindowBuy : WindowBase
{
    [Part] Text contentLabel, priceLabel;
    [Part] Image priceIcon;
    [Part] Node priceRow;
    [Part] Button yesBtn, noBtn;

    BuyData? data;

    protected override void onOpen()
    {
        data = initParam as BuyData;
        // The marker is cut out because the icon has its own place in the price row.
        contentLabel.text = strutil.format((data?.content ?? "").Replace("{icon}", ""));
        (priceIcon.sprite, priceLabel.text) = priceOf(data);
        // Without a sprite the row is hidden, as when no price is set.
        priceRow.active = priceIcon.sprite != null;
        yesBtn.onClick = onYes;
        noBtn.onClick = Escape;
    }

    /// <summary>The first one that is set. Of essences and of the points of events the question says how many of what.</summary>
    static (Sprite?, string) priceOf(BuyData? data)
    {
        var sprites = Config.sprite;
        // Order decides: with 5 diamonds and 300 gold only the 5 diamonds are shown. Zero and
        // negative values fall through. Essence and flashpoint hold the key of a table row, not an
        // amount, so their text stays empty.
        return data switch
        {
            { diamond: > 0 } => (sprites.iconDiamond, strutil.grouped(data.diamond)),
            { token: > 0 } => (sprites.iconToken, strutil.grouped(data.token)),
            { glory: > 0 } => (sprites.iconGlory, strutil.grouped(data.glory)),
            { gold: > 0 } => (sprites.iconGold, strutil.grouped(data.gold)),
            { guildpoint: > 0 } => (sprites.iconGpts, strutil.grouped(data.guildpoint)),
            { rtapts: > 0 } => (sprites.iconRtapts, strutil.grouped(data.rtapts)),
            { essence: > 0 } => (Atlas.symbol?.get(DBC.essences[data.essence].icon), ""),
            { flashpoint: > 0 } => (Atlas.symbol?.get(DBC.flashevents[data.flashpoint].pointIcon), ""),
            _ => (null, "")
        };
    }

    public override void Escape() => answer(data?.onNo);
    void onYes() => answer(data?.onYes);

    void answer(Handler? handler)
    {
        handler?.invoke();
        close();
    }
}
