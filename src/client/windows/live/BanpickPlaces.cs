/// <summary>Where the slots of a line-up stand, from slot 1 on. It depends on who picks first.</summary>
static class BanpickPlaces
{
    static readonly Vector2[] firstPickPositions = [new(-190, 100), new(0, 100), new(170, 100), new(-150, -100), new(40, -100), new(210, -100)];
    static readonly Vector2[] secondPickPositions = [new(-170, 100), new(0, 100), new(190, 100), new(-210, -100), new(-40, -100), new(150, -100)];

    public static Vector2 of(int slot, bool picksFirst) => (picksFirst ? firstPickPositions : secondPickPositions)[slot - 1];

    /// <summary>Empty slots by their numbers, all in the middle of their container.</summary>
    public static SortedDictionary<int, PrepareSlotRTA> create(Box container, bool isRival)
    {
        var slots = new SortedDictionary<int, PrepareSlotRTA>();
        for (int slot = 1; slot <= DBC.rtaConstants.pickCount; slot++)
        {
            if (PrefabHelper.inst("renderer", "prepare_slot_rta", container)?.get<PrepareSlotRTA>() is not { } made) continue;
            ((Box)made.node).anchored = default;
            made.slot = slot;
            made.setRival(isRival);
            made.refresh();
            slots[slot] = made;
        }
        return slots;
    }
}
