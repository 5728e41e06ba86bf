using System.Globalization;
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
        contentLabel.text = strutil.format((data?.content ?? "").Replace("{icon}", ""));
        var (icon, price) = priceOf(data);
        priceRow.active = price > 0;
        priceIcon.sprite = icon;
        priceLabel.text = price.ToString("N0", CultureInfo.InvariantCulture);
        yesBtn.onClick = onYes;
        noBtn.onClick = Escape;
    }

    protected override void onClose() { }

    /// <summary>The first one that is set. Essences and points of events name their kind, and the text their number.</summary>
    static (Sprite?, int) priceOf(BuyData? data)
    {
        var sprites = Config.sprite;
        return data switch
        {
            { diamond: > 0 } => (sprites.iconDiamond, data.diamond),
            { token: > 0 } => (sprites.iconToken, data.token),
            { glory: > 0 } => (sprites.iconGlory, data.glory),
            { gold: > 0 } => (sprites.iconGold, data.gold),
            { guildpoint: > 0 } => (sprites.iconGpts, data.guildpoint),
            { rtapts: > 0 } => (sprites.iconRtapts, data.rtapts),
            _ => (null, 0)
        };
    }

    public override void Escape() => answer(data?.onNo);
    void onYes() => answer(data?.onYes);

    void answer(Handler? handler)
    {
        close();
        handler?.invoke();
    }
}
