/*
 * Keeps each monster in two places: a list in order of arrival, and a dictionary by id for quick
 * lookup. add and remove change both together, while getList hands out the live list, so a change
 * made there would leave the dictionary behind. Sorting is separate: it works in place on the list
 * it is given.
 */
using System.Collections;

namespace runtime.monster;

/// <summary>The bag: monsters in the order of their arrival.</summary>
public sealed class MonsterContainer(int capacity) : IEnumerable<Monster>
{
    public int capacity = capacity;
    readonly List<Monster> array = [];
    readonly Dictionary<int, Monster> dict = [];

    public int Count => array.Count;
    public Monster this[int index] => array[index];

    public Monster? get(int monId) => dict.GetValueOrDefault(monId);
    public List<Monster> getByTemplate(int templateId) => array.FindAll(monster => monster.templateId == templateId);
    /// <summary>A copy, and the list itself, which nobody else may change.</summary>
    public Monster[] getArray() => [.. array];
    public List<Monster> getList() => array;

    public void add(Monster mon)
    {
        // A known id is replaced, not doubled: the old object leaves the list, and the new one
        // goes to the end instead of the old place.
        if (dict.TryGetValue(mon.id, out var old)) array.Remove(old);
        dict[mon.id] = mon;
        array.Add(mon);
    }

    public Monster? remove(int monId)
    {
        if (dict.Remove(monId, out var removed)) array.Remove(removed);
        return removed;
    }

    /// <summary>
    /// With a capacity of 50 and 48 held, 2 more still fit and 3 do not.
    /// </summary>
    public bool isFull(int newCount) => capacity < Count + newCount;

    /// <summary>In the order that the player has chosen.</summary>
    public static void sort(List<Monster> monsters)
    {
        Comparison<Monster>? order = Setting.gameplay.bagSort switch
        {
            MONSTER_SORT.GRADE => Monster.gradeSort,
            MONSTER_SORT.SCHOOL => Monster.schoolSort,
            MONSTER_SORT.MONSTER => Monster.familySort,
            MONSTER_SORT.OBTAIN => Monster.comparer,
            _ => null
        };
        // Any other setting leaves the list as it came.
        if (order != null) monsters.Sort(order);
    }

    public IEnumerator<Monster> GetEnumerator() => array.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
