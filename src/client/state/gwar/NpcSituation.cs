/*
 * Holds the player's progress in a war against computer-played guilds: the keeps by id, and the
 * ids already attacked. A new KeepNpc has empty positions and 0 hp; refreshMonster fills both
 * rounds from its template for a user level, and reset restores every keep's hp together with the
 * attack chances. Neither does the other's work.
 */
using dbc;
using runtime.monster;

namespace runtime.gwar;

/// <summary>The war against guilds that the computer plays.</summary>
public sealed class NpcSituation
{
    public readonly Dictionary<int, KeepNpc> keeps = [];
    /// <summary>Those that the player has attacked.</summary>
    public readonly HashSet<int> attackedKeeps = [];

    public KeepNpc? getNpc(int id) => keeps.GetValueOrDefault(id);
    /// <summary>
    /// Counts different keeps, not attacks, since the set holds an id once: with a maximum of 3,
    /// attacking one keep twice leaves 2.
    /// </summary>
    public int remainChance => DBC.gwarConstants.attackChanceMax - attackedKeeps.Count;

    public void reset()
    {
        attackedKeeps.Clear();
        foreach (var keep in keeps.Values) keep.hp = DBC.gwarConstants.keepMaxHp;
    }
}

public sealed class KeepNpc(int id)
{
    public int id = id;
    public GwarNpc template = DBC.gwarNpcs[id];
    /// <summary>By position; null where nobody stands.</summary>
    public Monster?[] monsters1 = new Monster?[DBC.gwarConstants.battleMonsterMax], monsters2 = new Monster?[DBC.gwarConstants.battleMonsterMax];
    public int hp;

    public void refreshMonster(int userLevel)
    {
        // Round 2 is cut to the length of round 1: with 3 and 5 enemies, only the first 3 of the
        // second are placed.
        var enemies = template.getEnemies(userLevel);
        (monsters1, monsters2) = (create(enemies.round1), create(enemies.round2.Take(enemies.round1.Length)));
    }

    static Monster?[] create(IEnumerable<Enemy> enemies)
    {
        var monsters = new Monster?[DBC.gwarConstants.battleMonsterMax];
        // The index is taken before empty templates are skipped, so a template of 0 leaves a gap
        // and later enemies keep their positions.
        foreach (var (i, enemy) in enemies.Take(monsters.Length).Index())
            if (enemy.template != 0) monsters[i] = new(enemy.template, enemy.level, enemy.star);
        return monsters;
    }
}
