/*
 * Offers the bag's runes that fit a RuneChooseData request and sends the chosen one as a SELECT
 * event. Kinds are filtered through curOption and RuneHelper, while quality, stars and level go
 * through three ValueFilter menus that call refreshRunes on a new choice. Each refresh fills the
 * grid again and selects its first row, which sets curRune, the panel and the button together.
 */
using commdef;
using runtime.common;
using runtime.rune;

/// <summary>Asks for one of the runes in the bag, of those that whoever asks can use.</summary>
public sealed class WindowRunechoose : WindowBase
{
    [Part] DataListVirtual runeGrid, qualityList, starList, levelList;
    [Part] Button qualityBtn, starBtn, levelBtn, selectBtn;
    [Part] Text limitLabel, emptyLabel;
    [Part] Node panelAnchor;

    readonly RuneOption curOption = new();
    ValueFilter<RUNE_QUALITY> qualities;
    ValueFilter<int> stars, levels;
    PanelRune panel;
    Rune? curRune;
    /// <summary>
    /// For a gift, isPass also demands that the rune can be sold.
    /// </summary>
    bool isGift;

    protected override void onAwake()
    {
        base.onAwake();
        panel = PanelBase.create<PanelRune>("panel_rune", panelAnchor);
        panel.cantOperate = true;
        qualities = new(qualityBtn, qualityList, static () => DBC.text.all_qualities, static quality => RuneCheckRenderer.textOf(quality)!, refreshRunes);
        stars = new(starBtn, starList, static () => DBC.text.all_stars, static star => strutil.param(DBC.text.n_star, star), refreshRunes);
        levels = new(levelBtn, levelList, static () => DBC.text.all_levels, static level => strutil.param(DBC.text.level_n, level), refreshRunes);
        (runeGrid.onSelect, selectBtn.onClick) = (onRuneSelect, onSelectClick);
    }

    protected override void onOpen()
    {
        if (initParam is not RuneChooseData data) return;
        // Opening a filter resets its menu without calling refreshRunes, so the grid is filled
        // just once, at the end of onOpen.
        qualities.open(data.qualities);
        stars.open(data.stars);
        levels.open(data.levels);
        // The option object outlives an opening, so kinds of the previous request would otherwise
        // remain.
        curOption.types.Clear();
        curOption.types.AddRange(data.types);
        isGift = data.isGift;
        showLimits(data);
        // Collecting and sorting come before refreshRunes, which only reads the runes that
        // RuneHelper holds by slot.
        RuneHelper.recollect(false);
        RuneHelper.sort(RUNE_SORTING_TYPE.QUALITY);
        refreshRunes();
    }

    void showLimits(RuneChooseData data)
    {
        // An empty list and a list of all kinds both read as no limit; with 20 kinds known, 5 are
        // named one by one, but 0 or 20 are not.
        bool isLimited = data.types.Count > 0 && data.types.Count < DBC.runes.Count;
        string kinds = strutil.param(DBC.text.type_limit_n,
            isLimited ? strutil.join(DBC.text.listed, data.types.Where(DBC.runes.ContainsKey).Select(static type => DBC.runes[type].name)) : DBC.text.no_limit);
        string values = strutil.join(DBC.text.listed, [describe(data.qualities), describe(data.stars, DBC.text.n_star), describe(data.levels, DBC.text.level_n)]);
        limitLabel.text = strutil.param(DBC.text.choose_rune_limits, kinds, values);
        emptyLabel.text = strutil.format(DBC.text.no_rune_fits, values);
    }

    /// <summary>
    /// Several qualities are described by the first alone, as that one and above, so the list must
    /// begin with the lowest. A single one is shown as its bare name.
    /// </summary>
    static string describe(List<RUNE_QUALITY> allowed) =>
        strutil.param(allowed.Count > 1 ? DBC.text.n_quality_above : "{0}", RuneCheckRenderer.textOf(allowed.FirstOrDefault()));
    /// <summary>
    /// The pattern needs at least two values and takes the first and last: 3, 4, 5 becomes 3~5,
    /// while a lone 6 stays 6 and an empty list gives 0. The values must therefore come in rising
    /// order.
    /// </summary>
    static string describe(List<int> allowed, string text) => strutil.param(text, allowed is [var least, .., var most] ? $"{least}~{most}" : allowed.FirstOrDefault());

    protected override void onClose()
    {
        if (View.isPoping) View.hidePopui();
        curRune = null;
        runeGrid.setSelectIndexMute(-1);
    }

    bool isPass(Rune rune) => levels.passes(rune.level) && stars.passes(rune.star) && qualities.passes(rune.quality) && (!isGift || rune.canSell);

    void refreshRunes()
    {
        RuneHelper.init(curOption);
        runeGrid.fillBySlot(RuneHelper.slotOrders.Skip(1), isPass);
        runeGrid.setSelectIndexMute(0);
        runeGrid.scrollTo(0);
        emptyLabel.node.active = runeGrid.length == 0;
        // The mute selection above does not report back, so the first row is taken by hand.
        onRuneSelect(0);
    }

    void onRuneSelect(int row)
    {
        // Null if the grid is empty or the row is one of the gaps that fill up a slot's last line;
        // the panel then hides and the button is disabled.
        curRune = runeGrid.datas!.ElementAtOrDefault(row) as Rune;
        panel.visible = curRune != null;
        selectBtn.disabled = curRune == null;
        if (curRune != null) panel.showRune(curRune);
    }

    void onSelectClick()
    {
        if (curRune is not { } rune) return;
        sys.dispatch(RuneEvent.SELECT, rune);
        Close();
    }
}
