using runtime.rune;

namespace module.handler;

/// <summary>Sells runes and buys them back. Marked ones and those of a saved plan stay, and the player sees what valuable ones bring.</summary>
public sealed partial class RuneHandler
{
    void listenToSales()
    {
        sys.listen(RuneEvent.SELL, onRuneSell);
        sys.listen(RuneEvent.SELL_ALL, onRuneAllSell);
        sys.listen(RuneEvent.SELL_ALL_SILENT, onRuneAllSellSilent);
        sys.listen(RuneEvent.BUYBACK, onBuyback);
    }

    static bool isLocked(Rune rune)
    {
        if (rune.mark > 0) View.prompt(DBC.text.lock_item_block);
        else if (rune.presetId > 0 && Setting.runePreset.getById(rune.presetId) is { } preset) View.prompt(strutil.param(DBC.text.preset_item_block, preset.name));
        else return false;
        return true;
    }

    /// <summary>Its stars and its name in the colour of its quality.</summary>
    public static string getLabel(Rune rune) => strutil.warp($"{strutil.star}{rune.star}[{rune.fullname}]", Config.color.qualities[(int)rune.quality]);

    void onRuneSell(Rune rune)
    {
        if (isPrevented() || isLocked(rune)) return;
        bool isCheap = rune.star < DBC.clientConstants.sellAlertStar && rune.quality < DBC.clientConstants.sellAlertQuality;
        if (isCheap || Setting.user.silentPopup) service.sell(rune.id);
        else confirm(strutil.param(DBC.text.rune_price_dialog, getLabel(rune)), Handler.make(service.sell, rune.id), RuneHelper.getSoldItems(rune));
    }

    /// <summary>One that must stay stops the whole sale.</summary>
    void onRuneAllSell(int[] runeIds)
    {
        if (isPrevented()) return;
        Rune[] runes = [.. runeIds.Select(Runtime.rune.all.get).OfType<Rune>()];
        if (runes.Any(isLocked)) return;
        int[] ids = Array.ConvertAll(runes, static rune => rune.id);
        var (star, quality) = (DBC.clientConstants.sellAlertStar, DBC.clientConstants.sellAlertQuality);
        if (runes.Any(rune => rune.star >= star && rune.quality >= quality))
            confirm(strutil.param(DBC.text.rune_sell_all_dialog, DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality), star), Handler.make(alertPriceAll, ids));
        else alertPriceAll(ids);
    }

    void alertPriceAll(int[] runeIds) =>
        confirm(strutil.param(DBC.text.rune_price_all_dialog, runeIds.Length) + getBuybackHint(runeIds.Length, DBC.runeConstants.buybackCapacity), Handler.make(service.sellAll, runeIds), RuneHelper.getSoldItems(runeIds));

    /// <summary>The shop remembers only so many. Nothing to say while all of them could come back.</summary>
    public static string getBuybackHint(int count, int capacity) => count > capacity ? "\n" + strutil.param(DBC.text.sell_buyback_hint, capacity) : "";

    void onRuneAllSellSilent(int[] runeIds)
    {
        if (!isPrevented()) service.sellAll(runeIds);
    }

    /// <summary>It costs what it has brought.</summary>
    void onBuyback(int runeId)
    {
        if (Runtime.rune.getBuyback(runeId) is not { } rune) return;
        string cost = $"[{DBC.text.gold}*{strutil.grouped(rune.price)}]" + string.Concat(getEssences(rune)
            .Select(static essence => $", [{DBC.essences[essence.id].name}*{essence.count}]"));
        confirm(strutil.param(DBC.text.buyback_confirm, cost, getLabel(rune)), Handler.make(doBuyback, runeId), RuneHelper.getSoldItems(rune));
    }

    void doBuyback(int runeId)
    {
        if (Runtime.rune.getBuyback(runeId) is not { } rune) return;
        if (Runtime.user.gold < rune.price) sys.dispatch(UserEvent.INSUFFICIENT_GOLD);
        else if (getEssences(rune).FirstOrDefault(static essence => Runtime.craft.getEssenceCount(essence.id) < essence.count) is { } missing)
            sys.dispatch(UserEvent.INSUFFICIENT_ESSENCE, missing.id);
        else service.buyback(runeId);
    }

    static IEnumerable<dbc.EssenceEntity> getEssences(Rune rune) =>
        DBC.getRuneEssence(rune.type, rune.star, rune.quality)?.essences.Where(static essence => essence.id != 0) ?? [];
}
