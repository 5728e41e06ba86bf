/*
 * Credits damage, healing and other help or harm to the player's units, and keeps one record per
 * unit beside a total. The add and analysis methods first check which side caster and target are
 * on, then pass through count, which writes the same amount to both records. Sides and current
 * values come from the running battle, so methods that compare old with new must be called before
 * the update is applied. Clips can be added to one another with append, and getDamageList turns
 * the records into a ranking.
 */
using commdef;
using pb_battle;
using Unit = runtime.battle.Unit;

namespace runtime.recount;

/// <summary>The deeds of the player's side over some time.</summary>
public sealed class RecountClip
{
    /// <summary>
    /// Can be more than the units together, because addGameplayDamage writes only here.
    /// </summary>
    public RecountData total = new();
    public readonly Dictionary<int, RecountData> units = [];

    /// <summary>
    /// Null without a running battle as well as for an unknown id. Healing, revives and the
    /// analysis methods then count nothing.
    /// </summary>
    static Unit? unitOf(int id) => Runtime.battle?.getUnit(id);
    static bool isOwn(Unit unit) => unit.camp == BATTLE_CAMP.ALLY;

    /// <summary>
    /// Asking for a unit that isn't there yet adds it. If the battle doesn't know it, the record
    /// has only its id until validateUnits fills in the rest.
    /// </summary>
    public RecountData getData(int id) => units.TryGetValue(id, out var known) ? known : units[id] = unitOf(id) is { } unit ? new(unit) : new(id);

    /// <summary>To the one who did it and to the total.</summary>
    void count(int unitId, Action<RecountData> add)
    {
        // Both calls run the same action, so it must only add to the record it is given and not
        // replace values.
        add(getData(unitId));
        add(total);
    }

    /// <param name="targetId">0 if the server only tells the sum.</param>
    public void addDamage(int unitId, int targetId, int damage)
    {
        // With a target named, only damage to a known enemy counts. For any other target it stops
        // here, without an event.
        if (targetId != 0 && (unitOf(targetId) is not { } target || isOwn(target))) return;
        // An attacker that the battle doesn't know still gets the credit; only one known to be an
        // enemy is left out. The event below goes out in either case.
        if (unitId >= 1 && (unitOf(unitId) is not { } unit || isOwn(unit))) count(unitId, data => data.addDamage(damage));
        sys.dispatch(BattleEvent.RECOUNT_DAMAGE_UPDATE);
    }

    /// <summary>Nobody's doing.</summary>
    public void addGameplayDamage(int damage)
    {
        // No unit gets it, so the shares in getDamageList may add up to less than 1.
        total.addDamage(damage);
        sys.dispatch(BattleEvent.RECOUNT_DAMAGE_UPDATE);
    }

    /// <summary>Call it before the new points are applied.</summary>
    public void addHeal(int targetId, Unit caster, UnitUpdate1 update)
    {
        if (!isOwn(caster) || unitOf(targetId) is not { } target || !isOwn(target) || !update.HasCurHp) return;
        // CurHp is the new state, not the gain: from 700 to 900 gives 200. Once the update is
        // applied both would be equal and nothing would count.
        int gained = update.CurHp - target.hp.cur;
        if (gained >= 1) count(caster.id, data => data.heal += gained);
    }

    /// <summary>
    /// Both must be known and on the player's side. The score is fixed and doesn't depend on the
    /// hit points given back.
    /// </summary>
    public void addRevive(int unitId, int targetId)
    {
        if (unitOf(unitId) is { } unit && unitOf(targetId) is { } target && isOwn(unit) && isOwn(target))
            count(unitId, static data => data.revive += RECOUNT_SCORE.REVIVE);
    }

    public void analysisATB(int targetId, Unit caster, IReadOnlyList<bool> isIncreaseList)
    {
        if (!isOwn(caster) || unitOf(targetId) is not { } target) return;
        // Each entry stands for one change, true for a rise and false for a fall. Of true, true,
        // false a friend as target brings two rises, an enemy one fall; the other direction earns
        // nothing.
        int raised = isIncreaseList.Count(static rises => rises), lowered = isIncreaseList.Count - raised;
        if (isOwn(target)) count(caster.id, data => data.atbIncrease += raised * RECOUNT_SCORE.ATB_INCREASE);
        else count(caster.id, data => data.atbDecrease += lowered * RECOUNT_SCORE.ATB_DECREASE);
    }

    public void analysisCD(int targetId, Unit caster, bool isIncrease)
    {
        // Goes on only for a longer cooldown on an enemy or a shorter one on a friend. The other
        // two pairs leave here.
        if (!isOwn(caster) || unitOf(targetId) is not { } target || isOwn(target) == isIncrease) return;
        if (isIncrease) count(caster.id, static data => data.cdIncrease += RECOUNT_SCORE.CD_INCREASE);
        else count(caster.id, static data => data.cdDecrease += RECOUNT_SCORE.CD_DECREASE);
    }

    /// <summary>Call it before the buffs change: it looks at those that are there.</summary>
    public void analysisBuffs(int targetId, Unit caster, UnitUpdate2 update)
    {
        if (!isOwn(caster) || unitOf(targetId) is not { } target) return;
        // A removal or an update names only the id of the buff, so its category must come from the
        // buffs the target still has. An unknown id becomes BFC_NONE, which score ignores.
        BUFF_CATEGORY held(int id) => target.buff.dict.GetValueOrDefault(id)?.template.category ?? BUFF_CATEGORY.BFC_NONE;
        foreach (var change in update.BuffUpdateList)
        {
            // Each change is scored once, and a removal goes before a new buff, a new buff before
            // an update.
            if (change.HasRemoveId) score(caster, isOwn(target), held(change.RemoveId), removed: true, added: false);
            else if (change.HasNewBuff)
                score(caster, isOwn(target), DBC.buffs.GetValueOrDefault(change.NewBuff.Type)?.category ?? BUFF_CATEGORY.BFC_NONE, removed: false, added: true);
            else if (change.HasUpdateId) score(caster, isOwn(target), held(change.UpdateId), removed: false, added: false);
        }
    }

    void score(Unit caster, bool onFriend, BUFF_CATEGORY category, bool removed, bool added)
    {
        bool good = category == BUFF_CATEGORY.BFC_BUFF;
        if (!good && category != BUFF_CATEGORY.BFC_DEBUFF) return;
        // Null marks what deserves no points: taking a buff from a friend or giving him a debuff,
        // giving an enemy a buff or freeing him of a debuff. Neither removed nor added means an
        // update, which counts as extending a friend's buff or an enemy's debuff, and as
        // shortening the other two.
        Action<RecountData>? add = (onFriend, good) switch
        {
            (true, true) => removed ? null : added ? static data => data.buffApply += RECOUNT_SCORE.ADD_BUFF : static data => data.buffApply += RECOUNT_SCORE.BUFF_EXTEND,
            (true, false) => added ? null : removed ? static data => data.debuffRemove += RECOUNT_SCORE.REMOVE_DEBUFF
                : static data => data.debuffRemove += RECOUNT_SCORE.DEBUFF_SHORTEN,
            (false, true) => added ? null : removed ? static data => data.buffRemove += RECOUNT_SCORE.REMOVE_BUFF
                : static data => data.buffRemove += RECOUNT_SCORE.BUFF_SHORTEN,
            _ => removed ? null : added ? static data => data.debuffApply += RECOUNT_SCORE.ADD_DEBUFF : static data => data.debuffApply += RECOUNT_SCORE.DEBUFF_EXTEND,
        };
        if (add != null) count(caster.id, add);
    }

    public List<RecountData> getDamageList()
    {
        var list = new List<RecountData>();
        getDamageList(list);
        return list;
    }

    /// <summary>The highest first.</summary>
    public void getDamageList(List<RecountData> list)
    {
        // The caller's list is reused, so whatever it held is gone.
        list.Clear();
        // Leaves out units that only healed or helped, and makes sure that the highest damage, a
        // divisor below, is at least 1.
        list.AddRange(units.Values.Where(static data => data.damage >= 1));
        list.Sort(RecountData.compareDamage);
        // Written into the records themselves, which the list shares with units, so they stay as
        // they are until the next call. With 300 and 100 from units and 100 from nobody, the
        // shares are 0.6 and 0.2, and beside the highest 1 and about 0.33.
        foreach (var data in list) (data.percentage, data.percentageOfHighest) = ((float)data.damage / total.damage, (float)data.damage / list[0].damage);
    }

    public void append(RecountClip clip)
    {
        total.append(clip.total);
        foreach (var (id, data) in clip.units)
        {
            // The copy takes over only who the unit is and starts at zero. If it took the numbers
            // too, the append that follows would count them twice.
            if (!units.TryGetValue(id, out var own)) units[id] = own = new(data);
            own.append(data);
        }
    }

    public void clear()
    {
        // A new object, so whoever still holds the old total keeps the old numbers.
        total = new();
        units.Clear();
    }

    public void validateUnits()
    {
        // Completes records that were made from a bare id. Units that the battle doesn't know keep
        // what they have.
        foreach (var (id, data) in units)
            if (unitOf(id) is { } unit) data.follow(unit);
    }
}
