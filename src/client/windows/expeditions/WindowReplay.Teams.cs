/*
 * Puts the monsters of a replay on the screen, one slot for each position of the formation. The
 * two placeTeams methods and placeBoss choose containers and monsters, and put takes a slot from
 * PrefabUtil, fills it and notes it in usingSlots. The window's onClose calls releaseSlots, which
 * gives those slots back.
 */
using runtime.chat;
using runtime.rtawatch;

/// <summary>Both sides as they stood.</summary>
public sealed partial class WindowReplay
{
    const float bossScale = 1.3f;

    static readonly Vector2[] siegePositions = [new(-90, 0), default, new(90, 0)],
        gwarPositions = [new(-90, 45), new(0, 45), new(90, 45), new(-90, -60), new(0, -60), new(90, -60)],
        arenaPositions = [new(0, 45), new(-90, 0), new(90, 0), new(0, -45)],
        dungeonPositions = [new(-90, 45), new(0, 45), new(90, 45), new(-45, -45), new(45, -45)],
        raidPositions = [new(-90, 45), new(0, 45), new(90, 45), new(-90, -45), new(0, -45), new(90, -45)],
        riftPositions = [new(-135, 45), new(-45, 45), new(45, 45), new(135, 45), new(-135, -45), new(-45, -45), new(45, -45), new(135, -45)],
        rtaPositions = raidPositions;

    [Part] Box allyNormalContainer, allyBossContainer, enemyNormalContainer, enemyBossContainer;

    /// <summary>
    /// Holds the slots taken by put until releaseSlots returns them; a slot left out of it would
    /// not be released.
    /// </summary>
    readonly List<MonslotRecord> usingSlots = [];

    void placeTeams(SharedReplay replay, Vector2[] positions)
    {
        place(allyNormalContainer, positions, replay.player1?.monsters ?? [], 0);
        // In a raid the player has two teams, and nobody stands against them.
        if (replay.player2 != null) place(enemyNormalContainer, positions, replay.player2.monsters, 0);
        else place(enemyNormalContainer, positions, replay.player1?.monsters ?? [], 2 * DBC.raidConstants.lineMonsterMax);
    }

    /// <summary>
    /// The player's side may be empty, but the boss stands alone at the centre, enlarged by
    /// bossScale.
    /// </summary>
    void placeBoss(SharedReplay replay, Vector2[] positions, int boss)
    {
        place(allyBossContainer, positions, replay.player1?.monsters ?? [], 0);
        put(enemyBossContainer, default, boss, bossScale);
    }

    void placeTeams(RTAReplay duel)
    {
        for (int i = 0; i < rtaPositions.Length; i++)
        {
            // A missing fighter becomes 0, which put shows as an empty slot.
            put(allyNormalContainer, rtaPositions[i], duel.camp1.formation.ElementAtOrDefault(i) ?? (object)0);
            put(enemyNormalContainer, rtaPositions[i], duel.camp2.formation.ElementAtOrDefault(i) ?? (object)0);
        }
    }

    /// <param name="first">Where this team begins among the monsters.</param>
    void place(Box container, Vector2[] positions, int[] monsters, int first)
    {
        // Positions past the end of the array get 0: three monsters with first 0 and six positions
        // give three filled slots and three empty ones.
        for (int i = 0; i < positions.Length; i++) put(container, positions[i], monsters.ElementAtOrDefault(first + i));
    }

    void put(Box container, Vector2 at, object monster, float scale = 1)
    {
        PrefabUtil.register<MonslotRecord>("renderer", "monslot_record");
        if (PrefabUtil.get<MonslotRecord>() is not { } slot) return;
        usingSlots.Add(slot);
        slot.node.setParent(container);
        // Set for each slot, so that a reused one does not keep the boss's 1.3.
        slot.node.localScale = new(scale);
        ((Box)slot.node).anchored = at;
        slot.data = monster;
        slot.refresh();
        // The monster is either a template id or an RTA fighter. An id of 0 yields no name, and so
        // a disabled button without a tooltip.
        string? name = monster switch { int and > 0 and var id => DBC.monsters[id].name, RTAReplayMonster fighter => fighter.template.name, _ => null };
        slot.button!.disabled = name == null;
        slot.button.tooltip = name == null ? null : new() { position = TOOLTIP_POSITION.TOP, text = name };
    }

    void releaseSlots()
    {
        foreach (var slot in usingSlots) PrefabUtil.release(slot);
        usingSlots.Clear();
    }
}
