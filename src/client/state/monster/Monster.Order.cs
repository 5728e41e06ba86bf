/*
 * Comparison functions for sorting lists of monsters, where a negative result puts the first
 * argument ahead. Each chain deals with null first, so the later arms can read both monsters, and
 * then goes on to the next key only on a tie. Ending in the id matters because List.Sort does not
 * keep equal elements in their old order.
 */
namespace runtime.monster;

/// <summary>The orders of monster lists. Places without a monster come last.</summary>
public sealed partial class Monster
{
    /// <summary>
    /// Stars fall: with 6 against 5, b.star - a.star is -1 and the six-star monster leads.
    /// Data.getBest takes the first element of this order.
    /// </summary>
    public static int gradeSort(Monster? a, Monster? b) =>
        a == null || b == null ? absentLast(a, b)
        : a.star != b.star ? b.star - a.star
        : a.template.school != b.template.school ? a.template.school - b.template.school
        : byLevel(a, b);

    public static int schoolSort(Monster? a, Monster? b) =>
        a == null || b == null ? absentLast(a, b)
        : a.template.school != b.template.school ? a.template.school - b.template.school
        : a.star != b.star ? b.star - a.star
        : byLevel(a, b);

    public static int familySort(Monster? a, Monster? b) =>
        a == null || b == null ? absentLast(a, b)
        : a.template.familyId != b.template.familyId ? b.template.familyId - a.template.familyId
        : a.templateId != b.templateId ? b.templateId - a.templateId
        : a.star != b.star ? b.star - a.star
        : byLevel(a, b);

    /// <summary>By the time of arrival, where monsters of a kind stay together. Lent ones have an order of their own.</summary>
    public static int comparer(Monster? a, Monster? b) =>
        a == null || b == null ? absentLast(a, b)
        : a.aidData != null && b.aidData != null ? compareAids(a, a.aidData, b, b.aidData)
        : a.isRep != b.isRep ? (a.isRep ? -1 : 1)
        : a.star != b.star ? b.star - a.star
        : a.level != b.level ? b.level - a.level
        : a.template.school != b.template.school ? a.template.school - b.template.school
        : a.sort != null && b.sort != null && a.sort.index != b.sort.index ? a.sort.index.CompareTo(b.sort.index)
        : a.id.CompareTo(b.id);

    /// <summary>
    /// The shared end of three orders: higher level, then higher template id, then lower monster
    /// id.
    /// </summary>
    static int byLevel(Monster a, Monster b) =>
        a.level != b.level ? b.level - a.level
        : a.templateId != b.templateId ? b.templateId - a.templateId
        : a.id.CompareTo(b.id);

    /// <summary>
    /// False sorts before true, so a missing monster gives 1 against a present one, and two missing
    /// ones give 0.
    /// </summary>
    static int absentLast(Monster? a, Monster? b) => (a == null).CompareTo(b == null);

    /// <summary>
    /// Two with an NPC id are settled by that id alone; the keys below count only if at least one
    /// has none. There, unused ones lead.
    /// </summary>
    static int compareAids(Monster a, AidData aidA, Monster b, AidData aidB) =>
        aidA.type != aidB.type ? aidA.type - aidB.type
        : aidA.npcId != 0 && aidB.npcId != 0 ? aidA.npcId - aidB.npcId
        : aidA.used != aidB.used ? (aidA.used ? 1 : -1)
        : a.star != b.star ? b.star - a.star
        : a.level != b.level ? b.level - a.level
        : a.template.school != b.template.school ? a.template.school - b.template.school
        : a.templateId != b.templateId ? a.templateId - b.templateId
        : aidA.userId.CompareTo(aidB.userId);
}
