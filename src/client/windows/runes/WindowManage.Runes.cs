/*
 * Handles the rune side of the window: the runes curMonster wears, the plan in newRunes, and the
 * bag. A plan starts from what the monster wears, or takes over the runes of another monster
 * through setAfterMonster. Both use tempEquipRune and tempRemoveRune, which keep the plan, the
 * tempEquiped marks, the cells and the cost together. Changes from elsewhere come in through
 * updateRune, onRuneRemove and onRuneEquiped, which bring the lists, open cards and attributes up
 * to date as needed.
 */
using commdef;
using runtime.monster;
using runtime.rune;

/// <summary>The runes: what the monster wears, what it would wear, and all that the player has.</summary>
public partial class WindowManage
{
    /// <summary>
    /// Leaves out the first entry of slotOrders. The order counts: it sets the rows of beforeList
    /// and afterList, and the slot filter turns its row numbers back into slots through it.
    /// </summary>
    static readonly RUNE_SLOT[] slots = [.. RuneHelper.slotOrders.Skip(1)];

    [Part] DataListVirtual beforeList, afterList, runeList;
    [Part] Text runeEmptyLabel;
    [Part] ScrollView runeScroller;
    [Part] Text beforeSetLabel, afterSetLabel;
    [Part] Button beforeSetButton, afterSetButton;

    /// <summary>
    /// Null while there is no plan. Once there is one, a null value marks a slot that is planned to
    /// be empty.
    /// </summary>
    OrderedDictionary<RUNE_SLOT, Rune?>? newRunes;
    PanelRune leftRunePanel, rightRunePanel;

    void bindRunes()
    {
        (leftRunePanel, rightRunePanel) = (PanelBase.create<PanelRune>("panel_rune", leftPlace), PanelBase.create<PanelRune>("panel_rune", rightPlace));
        (leftRunePanel.onPanelHide, rightRunePanel.onPanelHide) = (unselectEquiped, unselectBag);
        beforeList.type = afterList.type = runeList.type = LIST_SELECT_TYPE.ONE_CHECK;
        (beforeList.onSelect, beforeList.onUnselect) = (onBeforeSelect, onWornUnselect);
        (afterList.onSelect, afterList.onUnselect) = (onAfterSelect, onWornUnselect);
        (runeList.onSelect, runeList.onUnselect) = (onBagSelect, onBagUnselect);
    }

    /// <summary>
    /// Called when the left panel hides, by whatever way, so that no row stays chosen without its
    /// card.
    /// </summary>
    void unselectEquiped()
    {
        beforeList.setSelectIndexMute(-1);
        afterList.setSelectIndexMute(-1);
    }

    void unselectBag() => runeList.setSelectIndexMute(-1);

    // The bag.

    public void refreshRunes() => soon(recollectRunes);

    /// <summary>
    /// Collects the runes again and then filters them. Where the runes are the same and just the
    /// filter or the order has changed, updateRunes alone is enough.
    /// </summary>
    void recollectRunes()
    {
        runeFilters.recollect();
        updateRunes();
        updateCurrency();
    }

    void updateRunes()
    {
        runeFilters.updateRunes(runeList);
        runeList.explainEmpty(runeEmptyLabel, RuneHelper.allRunes.Count > 0);
        if (runeList.selectedIndex < 0 && rightRunePanel.visible) rightRunePanel.hide();
    }

    void onBagSelect(int row) => showCard(rightRunePanel, RUNE_LOCATION.MANAGE_GRID, runeList.datas![row]);
    void onBagUnselect(int row) => hideUnless(runeList, rightRunePanel);
    void onBeforeSelect(int row) => showWorn(afterList, RUNE_LOCATION.MANAGE_BEFORE, beforeList.datas![row]);
    void onAfterSelect(int row) => showWorn(beforeList, RUNE_LOCATION.MANAGE_AFTER, afterList.datas![row]);
    /// <summary>
    /// Serves both worn lists, so the panel may hide only when neither of them has a chosen row.
    /// </summary>
    void onWornUnselect(int row) => hideUnless(beforeList, leftRunePanel, afterList);

    /// <summary>A list tells what was chosen before only after the next choice is made.</summary>
    static void hideUnless(DataListVirtual list, GearPanel panel, DataListVirtual? other = null)
    {
        // Going from row 2 to row 4, the call for row 2 comes when selectedIndex is already 4, and
        // the panel stays. A plain unselect leaves -1 and hides it. Without another list the
        // second test passes.
        if (list.selectedIndex < 0 && !(other?.selectedIndex >= 0)) panel.hide();
    }

    void showWorn(DataListVirtual other, RUNE_LOCATION from, object? gear)
    {
        other.setSelectIndexMute(-1);
        showCard(leftRunePanel, from, gear);
    }

    void showCard(PanelRune panel, RUNE_LOCATION from, object? gear)
    {
        if (gear is not Rune rune) return;
        if (!panel.visible) panel.popup();
        // Location and monster are set before showRune, so that the card is filled with them in
        // place.
        panel.fromLocation = from;
        panel.setTargetMonster(curMonster);
        panel.showRune(rune);
    }

    // The plan.

    void tempEquipRune(Rune rune)
    {
        // The slot is freed first, or the rune planned there before would keep its tempEquiped
        // mark though it is no longer in the plan.
        tempRemoveRune(rune.slot);
        newRunes![rune.slot] = rune;
        rune.tempEquiped = true;
        runeList.update(rune);
        refreshRemovalCost();
    }

    void tempRemoveRune(RUNE_SLOT slot)
    {
        if (newRunes == null) return;
        var planned = newRunes.GetValueOrDefault(slot);
        // Stored even where nothing was planned: differ looks at the keys of the plan, and a
        // missing one would hide that a worn rune is to come off.
        newRunes[slot] = null;
        if (planned == null) return;
        // The mark changes before the cell is updated, so that the cell is drawn with the new
        // state.
        planned.tempEquiped = false;
        runeList.update(planned);
        refreshRemovalCost();
    }

    void removeAllTempRunes()
    {
        foreach (var slot in slots) tempRemoveRune(slot);
    }

    void reapplyNewRunes()
    {
        newRunes ??= [];
        // Empties the plan left from before, marks included, before the worn runes go in. The loop
        // needs curMonster to be set.
        removeAllTempRunes();
        foreach (var rune in curMonster!.runes.Values)
            if (rune != null) tempEquipRune(rune);
    }

    /// <summary>The same runes as another monster has; they stay there until all is done.</summary>
    void setAfterMonster(Monster monster)
    {
        // Goes through all slots and not just the runes of the other monster. If that one has
        // nothing in a slot, the slot is emptied here too instead of keeping the rune planned
        // before.
        foreach (var slot in slots)
            if (monster.runes.GetValueOrDefault(slot) is { } rune) tempEquipRune(rune);
            else tempRemoveRune(slot);
        refreshMonster();
        updateRunes();
    }

    void refreshBeforeRune() => show(beforeList, [.. slots.Select(slot => curMonster?.runes.GetValueOrDefault(slot))]);
    void refreshAfterRune() => show(afterList, [.. slots.Select(slot => newRunes?.GetValueOrDefault(slot))]);

    void onEquipTmp(Rune rune)
    {
        tempEquipRune(rune);
        afterPlan();
    }

    void onUnequipTmp(Rune rune)
    {
        tempRemoveRune(rune.slot);
        afterPlan();
    }

    /// <summary>
    /// Leaves beforeList alone, as planning does not change what the monster wears.
    /// </summary>
    void afterPlan()
    {
        leftRunePanel.hide();
        rightRunePanel.hide();
        refreshAfterRune();
        refreshAttr();
    }

    static void applySetEffects(IReadOnlyDictionary<RUNE_SLOT, Rune?> runes, Text label, Button button)
    {
        // Without an active set the label says so, and the button is disabled and has no tooltip.
        // Otherwise the label joins the names, and the tooltip gives each set a line with its two
        // values put into the description.
        var sets = RuneHelper.getRuneSets(runes);
        label.text = sets.Length == 0 ? DBC.text.no_active_set : string.Join("  ", sets.Select(static set => set.name));
        button.disabled = sets.Length == 0;
        button.tooltip = sets.Length == 0 ? null : new()
        {
            position = TOOLTIP_POSITION.TOP,
            text = string.Join("\n", sets.Select(static set => $"{set.name} : {strutil.param(set.description, set.setAttr.value1, set.setAttr.value2)}")),
        };
    }

    // What happens to runes meanwhile.

    public void updateRune(Rune rune)
    {
        beforeList.update(rune);
        afterList.update(rune);
        // A changed rune may belong elsewhere in the order, so the sorting is done before the list
        // is filled again.
        runeFilters.sort();
        updateRunes();
        if (leftRunePanel.visible) leftRunePanel.refresh();
        if (rightRunePanel.visible) rightRunePanel.refresh();
        refreshAttr();
    }

    public void onRuneRemove(int removeId)
    {
        if (rightRunePanel.isShowing(removeId)) rightRunePanel.hide();
        if (leftRunePanel.isShowing(removeId)) leftRunePanel.hide();
        // Stops here if the rune was not planned. Otherwise its slot is emptied in the plan, which
        // also reckons the cost anew.
        if (newRunes?.Values.FirstOrDefault(rune => rune?.id == removeId) is not { } gone) return;
        tempRemoveRune(gone.slot);
        refreshBeforeRune();
        refreshAfterRune();
    }

    public void onRuneEquiped()
    {
        updateCurrency();
        refreshBeforeRune();
        refreshAfterRune();
        refreshAttr();
    }
}
