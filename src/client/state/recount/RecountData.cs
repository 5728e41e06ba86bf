/*
 * Keeps the running sums of one unit, or of a whole clip when no unit is set. RecountClip adds to
 * the fields and sets the two percentages when it builds its ranking; support and disrupt are
 * computed from the points on each read.
 */
using runtime.battle;

namespace runtime.recount;

/// <summary>What one fighter has done, or all together.</summary>
public sealed class RecountData
{
    public int unitId, templateId, stageId;
    public int damage, heal;
    /// <summary>Points for what helps friends and harms enemies besides.</summary>
    public int debuffApply, debuffRemove, buffApply, buffRemove, atbIncrease, atbDecrease, cdIncrease, cdDecrease, revive;
    /// <summary>Of all damage, and of the highest.</summary>
    public float percentage, percentageOfHighest;

    /// <summary>
    /// What is good for friends: debuffs taken off, buffs given, turns sped up, cooldowns
    /// shortened, revives. Healing has its own number.
    /// </summary>
    public int support => debuffRemove + buffApply + atbIncrease + cdDecrease + revive;
    public int disrupt => debuffApply + buffRemove + atbDecrease + cdIncrease;

    public RecountData() { }
    public RecountData(int unitId) => this.unitId = unitId;
    public RecountData(Unit unit) => follow(unit);
    /// <summary>
    /// Copies the identity only; the sums stay at 0 for append to fill.
    /// </summary>
    public RecountData(RecountData other)
    {
        unitId = other.unitId;
        templateId = other.templateId;
        stageId = other.stageId;
    }

    /// <summary>
    /// Overwrites the identity and leaves the sums alone, so it can be called in the middle of a
    /// battle.
    /// </summary>
    public void follow(Unit unit)
    {
        unitId = unit.id;
        templateId = unit.templateId;
        stageId = unit.stageId;
    }

    public void addDamage(int value) => damage += value;

    /// <summary>
    /// Adds every sum but not the percentages, since shares of different totals can't be added.
    /// </summary>
    public void append(RecountData other)
    {
        damage = damage + other.damage;
        heal = heal + other.heal;
        revive = revive + other.revive;
        (debuffApply, debuffRemove) = (debuffApply + other.debuffApply, debuffRemove + other.debuffRemove);
        (buffApply, buffRemove) = (buffApply + other.buffApply, buffRemove + other.buffRemove);
        (atbIncrease, atbDecrease) = (atbIncrease + other.atbIncrease, atbDecrease + other.atbDecrease);
        (cdIncrease, cdDecrease) = (cdIncrease + other.cdIncrease, cdDecrease + other.cdDecrease);
    }

    /// <summary>
    /// Comparing b with a puts the highest first: for 300 and 500 it returns a positive number, so
    /// the 500 moves ahead.
    /// </summary>
    public static int compareDamage(RecountData a, RecountData b) => b.damage.CompareTo(a.damage);
}
