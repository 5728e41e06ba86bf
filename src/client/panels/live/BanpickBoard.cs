/*
 * Shows one player's picks in numbered slots, with a label for the leader. createSlots builds the
 * slots once, called directly or through setFirstPick, and has to come before picks and marks,
 * which work on the slots that exist. It reads isRival, so that must be set earlier.
 */
using runtime.rta;

/// <summary>The line-up of one player, for those who watch two choose against each other.</summary>
[Templated]
public sealed class BanpickBoard : Component
{
    [Part] LeaderLabel leaderLabel;
    [Part] Box container;

    /// <summary>They look to the other side.</summary>
    public bool isRival;

    SortedDictionary<int, PrepareSlotRTA> slots = [];

    public void createSlots()
    {
        if (slots.Count > 0) return;
        leaderLabel.setScene(BATTLE_SCENE.ARENA);
        slots = BanpickPlaces.create(container, isRival);
    }

    public void reset()
    {
        leaderLabel.setEmpty();
        foreach (var slot in slots.Values)
        {
            slot.data = null;
            slot.refresh();
        }
    }

    public void setFirstPick(bool first)
    {
        createSlots();
        foreach (var (number, slot) in slots) ((Box)slot.node).anchored = BanpickPlaces.of(number, first);
    }

    public void setPick(int number, BanpickMonster? monster)
    {
        if (!slots.TryGetValue(number, out var slot)) return;
        slot.data = monster;
        slot.refresh();
    }

    /// <summary>
    /// Other slots go on blinking until disableBink stops them all.
    /// </summary>
    public void setBlink(int number)
    {
        if (slots.TryGetValue(number, out var slot)) slot.backBlink(true);
    }

    public void disableBink()
    {
        foreach (var slot in slots.Values) slot.backBlink(false);
    }

    /// <summary>
    /// Adds one ban with its animation and leaves the other slots alone, whereas setIsBanned clears
    /// their marks.
    /// </summary>
    public void setBan(int number)
    {
        if (!slots.TryGetValue(number, out var slot)) return;
        slot.isBanned(true);
        slot.animateBan();
    }

    public void setIsBanned(int number) => mark(number, static (slot, isIt) => slot.isBanned(isIt));
    public void setReserve(int number) => mark(number, static (slot, isIt) => slot.setReserve(isIt));

    public void setLeader(int number)
    {
        mark(number, static (slot, isIt) => slot.setLeader(isIt));
        // A number without a slot hands null to the label.
        leaderLabel.setRTALeader(slots.GetValueOrDefault(number)?.bpMonster);
    }

    /// <summary>
    /// Keeps a mark on one slot at most: with slots 1 to 5 and number 3, slot 3 gets true and the
    /// rest false. A number without a slot clears them all.
    /// </summary>
    void mark(int number, Action<PrepareSlotRTA, bool> mark)
    {
        foreach (var (other, slot) in slots) mark(slot, other == number);
    }
}
