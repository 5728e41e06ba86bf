/*
 * Handles the relic side of the window: what curMonster wears, what is planned in newRelics, and
 * the relics to choose from. tempEquipRelic and tempRemoveRelic change the plan and keep the
 * tempEquiped marks, the cells and the cost in step with it; what the player does on a card
 * reaches them through onEquipTmpRelic and onUnequipTmpRelic, which redraw the rest. The left
 * panel shows a worn or planned relic, the right one a relic from the bag.
 */
using commdef;
using runtime.relic;

/// <summary>The same for relics, of which a monster wears two.</summary>
public partial class WindowManage
{
    [Part] DataListVirtual beforeRelicList, afterRelicList, relicList;
    [Part] Text relicEmptyLabel;
    [Part] DataList affixList;
    [Part] ScrollView relicScroller;
    [Part] Node relicEnableObj, relicDisableObj, relicEmpty;

    /// <summary>
    /// Null while there is no plan, as after one has been applied. A key with a null value means
    /// that the slot is planned to be empty.
    /// </summary>
    OrderedDictionary<RELIC_SLOT, Relic?>? newRelics;
    PanelRelic leftRelicPanel, rightRelicPanel;

    void bindRelics()
    {
        (leftRelicPanel, rightRelicPanel) = (PanelBase.create<PanelRelic>("panel_relic", leftPlace), PanelBase.create<PanelRelic>("panel_relic", rightPlace));
        (leftRelicPanel.onPanelHide, rightRelicPanel.onPanelHide) = (unselectEquipedRelic, unselectBagRelic);
        beforeRelicList.type = afterRelicList.type = relicList.type = LIST_SELECT_TYPE.ONE_CHECK;
        (beforeRelicList.onSelect, beforeRelicList.onUnselect) = (onBeforeRelicSelect, onEquipedRelicUnselect);
        (afterRelicList.onSelect, afterRelicList.onUnselect) = (onAfterRelicSelect, onEquipedRelicUnselect);
        (relicList.onSelect, relicList.onUnselect) = (onRelicSelect, onRelicUnselect);
    }

    /// <summary>
    /// Runs when the left panel hides. The selection is cleared mutely, so that the unselect
    /// handler does not try to hide the panel again.
    /// </summary>
    void unselectEquipedRelic()
    {
        beforeRelicList.setSelectIndexMute(-1);
        afterRelicList.setSelectIndexMute(-1);
    }

    void unselectBagRelic() => relicList.setSelectIndexMute(-1);

    public void refreshRelics() => soon(recollectRelics);

    void recollectRelics()
    {
        relicFilters.recollect();
        updateRelics();
        updateCurrency();
    }

    void updateRelics()
    {
        relicFilters.updateRelics(relicList);
        // The last argument tells whether there are relics at all, so an empty bag can be told
        // from a filter that lets nothing through.
        relicList.explainEmpty(relicEmptyLabel, RelicHelper.allRelics.Count > 0);
        // The new filling may no longer hold the chosen relic. Without a chosen row the card on
        // the right has nothing to stand for.
        if (relicList.selectedIndex < 0 && rightRelicPanel.visible) rightRelicPanel.hide();
    }

    void onRelicSelect(int row) => showCard(rightRelicPanel, RUNE_LOCATION.MANAGE_GRID, relicList.datas![row]);
    void onRelicUnselect(int row) => hideUnless(relicList, rightRelicPanel);
    void onBeforeRelicSelect(int row) => showWornRelic(afterRelicList, RUNE_LOCATION.MANAGE_BEFORE, beforeRelicList.datas![row]);
    void onAfterRelicSelect(int row) => showWornRelic(beforeRelicList, RUNE_LOCATION.MANAGE_AFTER, afterRelicList.datas![row]);
    void onEquipedRelicUnselect(int row) => hideUnless(beforeRelicList, leftRelicPanel, afterRelicList);

    void showWornRelic(DataListVirtual other, RUNE_LOCATION from, object? gear)
    {
        // Both worn lists share the left panel, so a choice in one has to clear the other. Done
        // mutely, or the unselect handler would run in the middle of the change.
        other.setSelectIndexMute(-1);
        showCard(leftRelicPanel, from, gear);
    }

    void showCard(PanelRelic panel, RUNE_LOCATION from, object? gear)
    {
        // An empty slot is a null row; choosing it leaves the panel as it was.
        if (gear is not Relic relic) return;
        if (!panel.visible) panel.popup();
        panel.fromLocation = from;
        panel.setTargetMonster(curMonster);
        panel.showRelic(relic);
    }

    void tempEquipRelic(Relic relic)
    {
        // Frees the slot first, so that the relic being replaced loses its mark. A plan must
        // exist: tempRemoveRelic puts up with a null newRelics, the next line does not.
        tempRemoveRelic(relic.slot);
        newRelics![relic.slot] = relic;
        relic.tempEquiped = true;
        relicList.update(relic);
        refreshRemovalCost();
    }

    void tempRemoveRelic(RELIC_SLOT slot)
    {
        if (newRelics == null) return;
        var planned = newRelics.GetValueOrDefault(slot);
        // Written even if the slot held nothing, because differ goes by the keys of the plan.
        // Without the key, a worn relic that is to come off would not count as a change.
        newRelics[slot] = null;
        if (planned == null) return;
        planned.tempEquiped = false;
        relicList.update(planned);
        refreshRemovalCost();
    }

    void removeAllTempRelics()
    {
        foreach (var slot in RelicEquipslot.places) tempRemoveRelic(slot);
    }

    void reapplyNewRelics()
    {
        newRelics ??= [];
        // Clears old marks and gives each place a key. Planning what the monster wears then makes
        // before and after equal, so the plan starts without a change. Needs curMonster to be set.
        removeAllTempRelics();
        foreach (var relic in curMonster!.relics.Values)
            if (relic != null) tempEquipRelic(relic);
    }

    /// <summary>
    /// Both lists take their rows from RelicEquipslot.places, with null for an empty slot, so the
    /// same row means the same place in each.
    /// </summary>
    void refreshBeforeRelic() => show(beforeRelicList, [.. RelicEquipslot.places.Select(slot => curMonster?.relics.GetValueOrDefault(slot))]);
    void refreshAfterRelic() => show(afterRelicList, [.. RelicEquipslot.places.Select(slot => newRelics?.GetValueOrDefault(slot))]);

    void refreshAffix()
    {
        if (newRelics == null) return;
        affixList.fill(RelicHelper.mergeAffixes(newRelics, true));
        relicEmpty.active = affixList.datas.Count == 0;
    }

    void onEquipTmpRelic(Relic relic)
    {
        tempEquipRelic(relic);
        afterRelicPlan();
    }

    void onUnequipTmpRelic(Relic relic)
    {
        tempRemoveRelic(relic.slot);
        afterRelicPlan();
    }

    void afterRelicPlan()
    {
        leftRelicPanel.hide();
        rightRelicPanel.hide();
        refreshAfterRelic();
        refreshAttr();
        refreshAffix();
    }

    public void updateRelic(Relic relic)
    {
        beforeRelicList.update(relic);
        afterRelicList.update(relic);
        // The relic's new values can change its place in the order and whether it passes the
        // filter, so sorting comes before the list is filled.
        relicFilters.sort();
        updateRelics();
        if (leftRelicPanel.visible) leftRelicPanel.refresh();
        if (rightRelicPanel.visible) rightRelicPanel.refresh();
        refreshAttr();
        refreshAffix();
    }

    public void onRelicRemove(int removeId)
    {
        if (rightRelicPanel.isShowing(removeId)) rightRelicPanel.hide();
        if (leftRelicPanel.isShowing(removeId)) leftRelicPanel.hide();
        // A relic outside the plan has nothing to take back, so the lists of the monster stay as
        // they are.
        if (newRelics?.Values.FirstOrDefault(relic => relic?.id == removeId) is not { } gone) return;
        tempRemoveRelic(gone.slot);
        refreshBeforeRelic();
        refreshAfterRelic();
    }

    public void onRelicEquiped()
    {
        updateCurrency();
        refreshBeforeRelic();
        refreshAfterRelic();
        refreshAttr();
        refreshAffix();
    }
}
