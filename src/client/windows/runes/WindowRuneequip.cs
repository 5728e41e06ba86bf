/*
 * Lets the player pick a rune for one slot, given by initParam or later by SELECT_SLOT events.
 * Both ways store the slot before calling offer, since candidates looks up the bag by it.
 */
using commdef;
using runtime.common;
using runtime.rune;

/// <summary>Chooses a rune for the monster in the monsters' window.</summary>
public sealed class WindowRuneequip : GearChoice
{
    RUNE_SLOT curSlot;

    protected override void onOpen()
    {
        base.onOpen();
        Runtime.newbie.runeBoardDisplayed = true;
        sys.listen(RuneEvent.SELECT_SLOT, updateRuneSlot);
        if (initParam is Rune rune) updateRune(rune);
        else if (initParam is RUNE_SLOT slot) updateRuneSlot(slot);
    }

    void updateRune(Rune rune)
    {
        curSlot = rune.slot;
        offer(rune);
    }

    void updateRuneSlot(RUNE_SLOT slot)
    {
        curSlot = slot;
        offer(null);
    }

    protected override IReadOnlyList<Gear> candidates() => Runtime.rune.bag.getBySlot(curSlot);

    protected override void equip()
    {
        // Read at the moment of equipping, not on opening, so the monster that is current now gets
        // the rune. With no monsters' window the id is 0 and nothing is sent.
        int monster = (View.getOpenedWindow(WINDOW_ID.MONSTER) as WindowMonster)?.getCurMonster() ?? 0;
        if (monster != 0) sys.dispatch(RuneEvent.EQUIP, (Rune)curGear!, monster);
    }
}
