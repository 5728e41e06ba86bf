/*
 * Lists the player's runes that meet the seed rules of the event and sends the chosen one as
 * RuneEvent.SELECT. Opening prepares RuneHelper with this panel's option, fills the grid and picks
 * the first row; if nothing fits, an alert explains the rule and the panel hides. A click in the
 * grid moves curRune, which the select button then sends.
 */
using runtime.rune;

/// <summary>Offers the runes from which the strengthening of an event can begin.</summary>
public sealed class PanelRuneselect : PanelBase
{
    [Part] ListItem equipCell;
    [Part] DataListVirtual runeGrid;
    [Part] Text ruleLabel;
    [Part] Button selectBtn;
    [Part] Node emptyObj;

    readonly RuneOption curOption = new();
    Rune? curRune;

    protected override void onAwake() => (runeGrid.onSelect, selectBtn.onClick) = (onRuneSelect, onSelectClick);

    protected override void onOpen()
    {
        RuneHelper.init(curOption);
        RuneHelper.recollect(false);
        RuneHelper.sort(RUNE_SORTING_TYPE.QUALITY);
        ruleLabel.text = rule;
        showRunes();
        if (runeGrid.length > 0) return;
        View.open(WINDOW_ID.ALERT, $"{rule}\n{DBC.text.loopevent_no_fit_rune_alert}");
        hide();
    }

    protected override void onClose()
    {
        // Drops the choice, so that a rune from this visit cannot be sent in the next one.
        curRune = null;
        runeGrid.setSelectIndexMute(-1);
    }

    static string rule
    {
        get
        {
            // Reads the same constants as the filter in showRunes, so the text and the list agree.
            var (rules, quality) = (DBC.loopeventRunePowerupConstants, DBC.loopeventRunePowerupConstants.seedRuneMinQuality);
            return strutil.format(DBC.text.loopevent_powerup_rule, rules.seedRuneLevel,
                strutil.warp(DBC.getDefname(DEFNAMES.RUNE_QUALITY, quality), Config.color.qualities[(int)quality]), rules.seedRuneMinStar);
        }
    }

    /// <summary>While a school is the theme, only its own kinds will do.</summary>
    void showRunes()
    {
        // A theme of 0, which also stands in when there is no event, lets rune kinds of any school
        // through.
        var (rules, theme) = (DBC.loopeventRunePowerupConstants, Runtime.loopevent?.runepowerup?.themeSchool ?? 0);
        curOption.types.Clear();
        curOption.types.AddRange(DBC.runes.Values.Where(kind => theme == 0 || kind.school == theme && !kind.isAlmighty).Select(static kind => kind.type));
        // The level must match exactly, while star and quality are minimums: if the seed level
        // were 6, a rune of level 7 would be left out.
        runeGrid.fillBySlot(RuneHelper.slotOrders.Skip(1),
            rune => rune.level == rules.seedRuneLevel && rune.star >= rules.seedRuneMinStar && rune.quality >= rules.seedRuneMinQuality);
        runeGrid.setSelectIndexMute(0);
        runeGrid.scrollTo(0);
        emptyObj.active = runeGrid.length == 0;
        // Called by hand because the index was set mute; this is what fills curRune and the cell.
        onRuneSelect(0);
    }

    void onRuneSelect(int row)
    {
        // An index past the end, as with an empty grid, or a row that is no rune gives null, and
        // the select button then does nothing.
        curRune = runeGrid.datas!.ElementAtOrDefault(row) as Rune;
        if (curRune == null) return;
        equipCell.data = curRune;
        equipCell.refresh();
    }

    void onSelectClick()
    {
        if (curRune is not { } rune) return;
        sys.dispatch(RuneEvent.SELECT, rune);
        hide();
    }
}
