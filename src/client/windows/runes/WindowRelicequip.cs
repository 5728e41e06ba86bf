/*
 * Lets the player pick a relic for the monster that was current in the monsters' window when this
 * one opened. The slot comes from initParam or, while the window is open, from SELECT_SLOT events;
 * both ways end in update, which stores it and calls offer.
 */
using commdef;
using runtime.common;
using runtime.monster;
using runtime.relic;

/// <summary>Chooses a relic for the monster in the monsters' window.</summary>
public sealed class WindowRelicequip : GearChoice
{
    Monster? curMonster;
    RELIC_SLOT curSlot;

    protected override void onOpen()
    {
        base.onOpen();
        // Without an open monsters' window the id is 0. If the lookup gives null, update returns
        // early and nothing is offered.
        curMonster = Runtime.monster.get((View.getOpenedWindow(WINDOW_ID.MONSTER) as WindowMonster)?.getCurMonster() ?? 0);
        sys.listen(RelicEvent.SELECT_SLOT, updateRelicSlot);
        // A relic brings its own slot and counts as the worn piece; a bare slot has none.
        if (initParam is Relic relic) update(relic.slot, relic);
        else if (initParam is RELIC_SLOT slot) updateRelicSlot(slot);
    }

    protected override void onClose()
    {
        base.onClose();
        curMonster = null;
    }

    void updateRelicSlot(RELIC_SLOT slot) => update(slot, null);

    void update(RELIC_SLOT slot, Relic? worn)
    {
        if (curMonster == null) return;
        // Stored before the offer, because candidates reads it.
        curSlot = slot;
        offer(worn);
    }

    /// <summary>
    /// The school slot takes relics by the monster's school, other slots by its tags. Needs
    /// curMonster, which update has checked.
    /// </summary>
    protected override IReadOnlyList<Gear> candidates() => curSlot == RELIC_SLOT.RLS_SCHOOL
        ? Runtime.relic.bag.getList(curMonster!.template.school) : Runtime.relic.bag.getList(curMonster!.template.tags);

    protected override void equip() => sys.dispatch(RelicEvent.EQUIP, (Relic)curGear!, curMonster!.id);
}
