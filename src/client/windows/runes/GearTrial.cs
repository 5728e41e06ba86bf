using runtime.common;
using runtime.monster;

/// <summary>
/// Runes or relics on trial: what the monster wears, what it would wear, and all that the player has. A touch shows the card of a
/// piece, whose buttons ask the window to try it on or to take it off again.
/// </summary>
/// <param name="wornBy">What a monster wears, place by place.</param>
/// <param name="wornCard">For what the monster wears or would wear.</param>
/// <param name="bagCard">For what the player has.</param>
sealed class GearTrial(Func<Monster, IEnumerable<Gear?>> wornBy, GearFilters filters, DataListVirtual before, DataListVirtual after, DataListVirtual bag, Text emptyLabel,
    GearPanel wornCard, GearPanel bagCard)
{
    Monster? monster;

    /// <summary>What the monster would wear, place by place.</summary>
    public Gear?[] planned { get; private set; } = [];

    public void bind()
    {
        before.type = after.type = bag.type = LIST_SELECT_TYPE.ONE_CHECK;
        (before.onSelect, before.onUnselect) = (onBeforeSelect, onWornUnselect);
        (after.onSelect, after.onUnselect) = (onAfterSelect, onWornUnselect);
        (bag.onSelect, bag.onUnselect) = (onBagSelect, onBagUnselect);
        (wornCard.onPanelHide, bagCard.onPanelHide) = (unselectWorn, unselectBag);
        filters.onSearch = bagCard.hide;
    }

    // The plan.

    /// <summary>Begins anew with what the monster wears.</summary>
    public void begin(Monster monster)
    {
        this.monster = monster;
        copyFrom(monster);
    }

    public void end()
    {
        hideCards();
        planAll([]);
        monster = null;
    }

    /// <summary>The same as another monster has; it stays there until all is done.</summary>
    public void copyFrom(Monster other) => planAll([.. wornBy(other)]);

    void planAll(Gear?[] pieces)
    {
        foreach (var piece in planned) mark(piece, false);
        planned = pieces;
        foreach (var piece in planned) mark(piece, true);
    }

    /// <param name="piece">Null leaves the place empty.</param>
    public void plan(int place, Gear? piece)
    {
        mark(planned[place], false);
        planned[place] = piece;
        mark(piece, true);
    }

    void mark(Gear? piece, bool isPlanned)
    {
        if (piece == null) return;
        piece.tempEquiped = isPlanned;
        bag.update(piece);
    }

    public bool isChanged => monster != null && !wornBy(monster).SequenceEqual(planned);

    /// <summary>All that the monster is to have; null if it has that already.</summary>
    public int[]? changedIds => isChanged ? [.. planned.OfType<Gear>().Select(static piece => piece.id)] : null;

    /// <summary>Whatever has to come off costs gold: what this monster wears now, and what others wear that it is to have.</summary>
    public int cost => monster == null ? 0 : wornBy(monster).Except(planned)
        .Concat(planned.Where(piece => piece is { equipMonster: > 0 } && piece.equipMonster != monster.id)).Sum(static piece => piece?.unequipPrice ?? 0);

    // What is shown.

    /// <summary>Shows what the monster wears and would wear. A card stays open as long as its piece is there.</summary>
    public void refresh()
    {
        if (monster == null) return;
        Gear?[] worn = [.. wornBy(monster)];
        before.fill(worn);
        after.fill([.. planned]);
        if (wornCard.visible && !(wornCard.fromLocation == RUNE_LOCATION.MANAGE_BEFORE ? worn : planned).Contains(wornCard.gear)) wornCard.hide();
        // What a card offers depends on who would wear the piece, and on the plan.
        foreach (var card in openCards)
        {
            card.setTargetMonster(monster);
            card.refresh();
        }
    }

    public void recollect()
    {
        filters.recollect();
        refreshBag();
    }

    public void refreshBag()
    {
        filters.fill(bag);
        bag.explainEmpty(emptyLabel, filters.hasAny);
        if (bag.selectedIndex < 0 && bagCard.visible) bagCard.hide();
    }

    /// <summary>Something about the piece has changed.</summary>
    public void update(Gear piece)
    {
        before.update(piece);
        after.update(piece);
        filters.sort();
        refreshBag();
        foreach (var card in openCards) card.refresh();
    }

    /// <summary>The player does not have it any more.</summary>
    /// <returns>Whether it belonged to the plan.</returns>
    public bool remove(int id)
    {
        foreach (var card in openCards)
            if (card.isShowing(id)) card.hide();
        if (Array.Find(planned, piece => piece?.id == id) is not { } gone) return false;
        plan(gone.place, null);
        refresh();
        return true;
    }

    // The cards.

    IEnumerable<GearPanel> openCards => ((GearPanel[])[wornCard, bagCard]).Where(static card => card.visible);

    public bool showsCard => openCards.Any();

    public void hideCards()
    {
        foreach (var card in openCards) card.hide();
    }

    void onBagSelect(int row) => show(bagCard, RUNE_LOCATION.MANAGE_GRID, bag.datas![row]);
    void onBeforeSelect(int row) => showWorn(after, RUNE_LOCATION.MANAGE_BEFORE, before.datas![row]);
    void onAfterSelect(int row) => showWorn(before, RUNE_LOCATION.MANAGE_AFTER, after.datas![row]);

    void showWorn(DataListVirtual other, RUNE_LOCATION from, object? piece)
    {
        other.setSelectIndexMute(-1);
        show(wornCard, from, piece);
    }

    void show(GearPanel card, RUNE_LOCATION from, object? piece)
    {
        if (piece is not Gear gear) return;
        if (!card.visible) card.popup();
        card.fromLocation = from;
        card.setTargetMonster(monster);
        card.show(gear);
    }

    // A list tells what was chosen before only after the next choice is made.

    void onBagUnselect(int row)
    {
        if (bag.selectedIndex < 0) bagCard.hide();
    }

    void onWornUnselect(int row)
    {
        if (before.selectedIndex < 0 && after.selectedIndex < 0) wornCard.hide();
    }

    void unselectBag() => bag.setSelectIndexMute(-1);

    void unselectWorn()
    {
        before.setSelectIndexMute(-1);
        after.setSelectIndexMute(-1);
    }
}
