/*
 * Keeps the player's own defences, found by id, each with an array of monster ids that an update
 * replaces as a whole.
 */
using pb_common;

namespace runtime.siege;

/// <summary>The player's own defences.</summary>
public sealed class SelfFormationList
{
    public readonly List<SelfFormation> list = [];

    public void init(IReadOnlyList<pb_siege.FormationInit> formations)
    {
        foreach (var formation in formations) add(formation.Id, formation.MonsterList);
    }

    /// <summary>
    /// Does not check for an equal id, and get returns the first match, so add an id only once.
    /// Later changes go through update, which ignores an unknown id.
    /// </summary>
    public void add(int id, IReadOnlyList<FormationMonster> monsters) => list.Add(new(id, monsters));
    public void update(int id, IReadOnlyList<FormationMonster> monsters) => get(id)?.update(monsters);
    public SelfFormation? get(int formationId) => list.Find(formation => formation.id == formationId);

    public void remove(int formationId)
    {
        if (get(formationId) is { } formation) list.Remove(formation);
    }
}

public sealed class SelfFormation
{
    public int id;
    /// <summary>By position; 0 where nobody stands.</summary>
    public int[] monsterIds;

    public SelfFormation(int id, IReadOnlyList<FormationMonster> monsters)
    {
        this.id = id;
        update(monsters);
    }

    /// <summary>
    /// The index comes from each monster's Position, not from its order in the message.
    /// </summary>
    public void update(IReadOnlyList<FormationMonster> monsters) => monsterIds = Received.place(
        monsters, DBC.siegeConstants.battleMonsterMax, static monster => monster.Position, static monster => monster.MonsterId);
}
