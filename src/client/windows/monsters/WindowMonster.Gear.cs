/*
 * Runs the rune and relic pages: a board of places for each, a card panel for the piece in a
 * place, and an equip window that offers pieces for an empty one. Selecting a filled place shows
 * the card and closes the window; an empty one does the reverse. The mark on a place lasts while
 * its card or window is up, and releaseRune and releaseRelic take it off when both are gone.
 * Selecting on one board clears the selection on the other.
 */
using commdef;
using runtime.relic;
using runtime.rune;

/// <summary>What the monster wears. A touch shows the card of a piece; an empty place offers what would fit.</summary>
public partial class WindowMonster
{
    /// <summary>
    /// Row i of the rune board is runeSlots[i]; the first entry of slotOrders has no place on it.
    /// </summary>
    static readonly RUNE_SLOT[] runeSlots = [.. RuneHelper.slotOrders.Skip(1)];

    [Part] Node gearPlace, runeGroup, relicGroup, relicLimit;
    [Part] DataListVirtual runeBoard, relicBoard;
    [Part] Text setLabel;
    [Part] DataList affixList;
    [Part] ScrollView affixScroll;
    [Part] Node noAffix, noSet;
    [Part] Button setBtn;

    PanelRune runePanel;
    PanelRelic relicPanel;
    bool runeDetailWasOpened;

    /// <summary>
    /// Must run before the first refreshCurrentMonster, which uses both panels without a null
    /// check.
    /// </summary>
    void bindGear()
    {
        (runePanel, relicPanel) = (panel<PanelRune>("panel_rune", gearPlace), panel<PanelRelic>("panel_relic", gearPlace));
        (runePanel.onPanelHide, runePanel.onPanelShow) = (releaseRune, noteRuneDetail);
        relicPanel.onPanelHide = releaseRelic;
        runeBoard.type = relicBoard.type = LIST_SELECT_TYPE.ONE_CHECK;
        (runeBoard.onSelect, runeBoard.onUnselect) = (onRuneSelect, onRuneUnselect);
        (relicBoard.onSelect, relicBoard.onUnselect) = (onRelicSelect, onRelicUnselect);
    }

    public bool wasRuneDetailOpened() => runeDetailWasOpened;
    void noteRuneDetail() => runeDetailWasOpened = true;

    /// <summary>Cards and choices that stand beside the pages.</summary>
    void closeRunes()
    {
        if (runePanel.visible) runePanel.hide();
        View.close(WINDOW_ID.RUNEEQUIP);
    }

    void closeRelics()
    {
        if (relicPanel.visible) relicPanel.hide();
        View.close(WINDOW_ID.RELICEQUIP);
    }

    void releaseRune()
    {
        // Runs when the card hides and when the window goes. If one has just replaced the other,
        // the newcomer is still up and the mark must stay.
        if (!runePanel.visible && !View.isOpen(WINDOW_ID.RUNEEQUIP)) runeBoard.setSelectIndexMute(-1);
    }

    void releaseRelic()
    {
        if (!relicPanel.visible && !View.isOpen(WINDOW_ID.RELICEQUIP)) relicBoard.setSelectIndexMute(-1);
    }

    /// <summary>
    /// Does for the equip windows what onPanelHide does for the cards.
    /// </summary>
    void onViewRemoved(object view)
    {
        if (view is WindowRuneequip) releaseRune();
        else if (view is WindowRelicequip) releaseRelic();
    }

    // Runes.

    void showRunes()
    {
        // An empty place gives null rather than being left out, so that a row always leads back to
        // its slot.
        show(runeBoard, [.. runeSlots.Select(slot => curMonster!.runes.GetValueOrDefault(slot))]);
        foreach (var (index, item) in runeBoard.items)
        {
            var cell = (RuneEquipslot)item;
            cell.slot = runeSlots[index];
            // The plus needs an own monster, an empty place and at least one rune in the bag for
            // that slot.
            cell.setHasPlus(isOwn && cell.data == null && Runtime.rune.bag.getBySlot(cell.slot).Count > 0);
        }
        var sets = RuneHelper.getRuneSets(curMonster!.runes);
        setLabel.text = string.Join("   ", sets.Select(static set => set.name));
        (setBtn.node.active, noSet.active) = (sets.Length > 0, sets.Length == 0);
        setBtn.tooltip = sets.Length == 0 ? null : new()
        {
            position = TOOLTIP_POSITION.TOP,
            text = string.Join("\n", sets.Select(static set => $"{set.name} : {strutil.param(set.description, set.setAttr.value1, set.setAttr.value2)}")),
        };
    }

    void onRuneSelect(int row)
    {
        // Not the mute setter, because the relic board's unselect handler is what closes the relic
        // card and window.
        relicBoard.selectedIndex = -1;
        if (runeBoard.datas![row] is not Rune rune)
        {
            fillRune(runeSlots[row]);
            return;
        }
        if (!runePanel.visible) runePanel.popup();
        runePanel.setTargetMonster(curMonster);
        runePanel.showRune(rune);
        // Without a card beside it, it would take the mark off the place.
        View.close(WINDOW_ID.RUNEEQUIP);
        GuideManager.refresh();
    }

    void onRuneUnselect(int row)
    {
        // If another row is already marked, this is a move between places, and the card or window
        // stays for the new one.
        if (runeBoard.selectedIndex < 0) closeRunes();
    }

    void onEmptyRune(RUNE_SLOT slot)
    {
        closeRelics();
        fillRune(slot);
    }

    void fillRune(RUNE_SLOT slot)
    {
        // Another player's monster shows its empty places but offers nothing to fill them.
        if (!isOwn) return;
        // A window that is already open is told the new slot instead of being opened again.
        if (View.isOpen(WINDOW_ID.RUNEEQUIP)) sys.dispatch(RuneEvent.SELECT_SLOT, slot);
        else View.open(WINDOW_ID.RUNEEQUIP, slot);
        // Hidden only once the window is open, so that releaseRune still finds one of the two and
        // leaves the mark.
        if (runePanel.visible) runePanel.hide();
        GuideManager.refresh();
    }

    public void updateRune(Rune rune)
    {
        if (runePanel.visible) runePanel.refresh();
    }

    public void removeRune(int runeId)
    {
        if (!runePanel.isShowing(runeId)) return;
        // Cleared as well as hidden, so that the card does not hold on to a rune that is gone.
        runePanel.clear();
        runePanel.hide();
    }

    /// <summary>
    /// Taking a rune off hides just the card and leaves an open equip window alone, while putting
    /// one on closes both.
    /// </summary>
    public void runeUnequiped() => runePanel.hide();
    public void runeEquiped() => closeRunes();

    // Relics.

    void showRelics()
    {
        // Below the required stars only the limit notice is shown. The affixes are hidden before
        // the early return, so that none of the former monster's remain.
        bool allowed = curMonster!.star >= DBC.relicConstants.equipRequireStar;
        (relicLimit.active, relicBoard.node.active) = (!allowed, allowed);
        affixScroll.node.active = noAffix.active = false;
        if (!allowed) return;
        show(relicBoard, [.. RelicEquipslot.places.Select(slot => curMonster.relics.GetValueOrDefault(slot))]);
        foreach (var (index, item) in relicBoard.items)
        {
            var cell = (RelicEquipslot)item;
            cell.setHasPlus(isOwn && cell.data == null && fits(RelicEquipslot.places[index]));
        }
        affixList.fill(RelicHelper.mergeAffixes(curMonster.relics, true));
        affixScroll.position = Vector2.One;
        bool hasAffixes = affixList.datas.Count > 0;
        (affixScroll.node.active, noAffix.active) = (hasAffixes, !hasAffixes);
    }

    /// <summary>
    /// The school place asks for a relic of the monster's own school, the other places for one that
    /// matches any of its tags. A monster without tags therefore gets no plus there.
    /// </summary>
    bool fits(RELIC_SLOT slot) => slot == RELIC_SLOT.RLS_SCHOOL
        ? Runtime.relic.bag.hasRelic(curMonster!.template.school) : curMonster!.template.tags.Any(Runtime.relic.bag.hasRelic);

    void onRelicSelect(int row)
    {
        runeBoard.selectedIndex = -1;
        if (relicBoard.datas![row] is not Relic relic)
        {
            fillRelic(RelicEquipslot.places[row]);
            return;
        }
        if (!relicPanel.visible) relicPanel.popup();
        relicPanel.setTargetMonster(curMonster);
        relicPanel.showRelic(relic);
        // Closed after the card is up; otherwise releaseRelic would find neither and take the mark
        // off.
        View.close(WINDOW_ID.RELICEQUIP);
    }

    void onRelicUnselect(int row)
    {
        if (relicBoard.selectedIndex < 0) closeRelics();
    }

    void onEmptyRelic(RELIC_SLOT slot)
    {
        View.close(WINDOW_ID.RUNEEQUIP);
        fillRelic(slot);
    }

    void fillRelic(RELIC_SLOT slot)
    {
        if (!isOwn) return;
        if (View.isOpen(WINDOW_ID.RELICEQUIP)) sys.dispatch(RelicEvent.SELECT_SLOT, slot);
        else View.open(WINDOW_ID.RELICEQUIP, slot);
        if (relicPanel.visible) relicPanel.hide();
    }

    public void updateRelic(Relic relic)
    {
        if (relicPanel.visible) relicPanel.refresh();
    }

    public void removeRelic(int relicId)
    {
        if (!relicPanel.isShowing(relicId)) return;
        relicPanel.clear();
        relicPanel.hide();
    }

    public void relicUnequiped() => relicPanel.hide();
    public void relicEquiped() => closeRelics();
}
