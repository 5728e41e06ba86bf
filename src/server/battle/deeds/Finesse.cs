/*
 * Turns the embellishments of a skill's row into switches and percentages that can be asked
 * directly. Each Deed calls of for its row and passes the result to its Blow and to calls on the
 * ground that can be withstood. The public fields are read as they are, while more and extra work
 * out what depends on the fighters at that moment.
 */
using commdef;
using dbc;
using static commdef.SPSUB_EMBELLISH;

namespace server.battle.deeds;

/// <summary>What sets one row of a skill apart from a plain blow or spell.</summary>
sealed class Finesse
{
    const int hundred = 100;

    /// <summary>
    /// Each entry assigns, so if a row names the same kind twice, the last one counts. A kind
    /// without a line here throws in of.
    /// </summary>
    static readonly Dictionary<SPSUB_EMBELLISH, Action<Finesse, int>> all = new()
    {
        [SUBEMB_LEECH] = static (finesse, percent) => finesse.leech = percent,
        [SUBEMB_IGNORE_DEFENSE] = static (finesse, _) => finesse.ignoresDefence = true,
        [SUBEMB_INCREASE_CRIT] = static (finesse, percent) => finesse.crit = percent,
        [SUBEMB_INCREASE_DAMAGE_BY_TARGET_DEBUFF_COUNT] = static (finesse, percent) => finesse.forTroubles = percent,
        [SUBEMB_EXTRA_DAMAGE_BY_CASTER_SPEED] = static (finesse, percent) => finesse.bySpeed = percent,
        [SUBEMB_INCREASE_DAMAGE_VALUE_BY_CUR_HP] = static (finesse, percent) => finesse.byHpLeft = percent,
        [SUBEMB_CANT_MISS] = static (finesse, _) => finesse.neverMisses = true,
        [SUBEMB_CANT_RESIST] = static (finesse, _) => finesse.isIrresistible = true,
        [SUBEMB_IGNORE_FENCE_BUFF] = static (finesse, _) => finesse.ignoresShields = true,
        [SUBEMB_IGNORE_IMMUNE] = static (finesse, _) => finesse.ignoresImmunity = true,
        [SUBEMB_IGNORE_TARGET_PASSIVE_EFFECT] = static (finesse, _) => finesse.ignoresPassives = true,
        [SUBEMB_CANT_REVIVE] = static (finesse, _) => finesse.forGood = true,
    };

    public int leech, crit;
    public bool neverMisses, isIrresistible, ignoresDefence, ignoresShields, ignoresImmunity, ignoresPassives, forGood;
    /// <summary>
    /// Percentages behind more and extra. With forTroubles 10, three harmful effects give 30
    /// percent more; with bySpeed 50, attack 1000 and speed 120 add 600 damage.
    /// </summary>
    int forTroubles, bySpeed, byHpLeft;

    /// <summary>
    /// A row without embellishments gives zeros and false throughout, which is a plain blow.
    /// </summary>
    public static Finesse of(SkillEffect row)
    {
        var finesse = new Finesse();
        foreach (var extra in row.extraEffects)
            if (extra.effect == SPELL_EFFECT.SE_EMBELLISH) all[(SPSUB_EMBELLISH)extra.subEffect](finesse, extra.param1);
        return finesse;
    }

    /// <summary>By how many percent it hits this one harder.</summary>
    public int more(Fighter target) => forTroubles * target.effects.Count(static effect => effect.harms);

    /// <summary>What it adds to the damage, whatever armour says.</summary>
    public int extra(Fighter caster, Fighter target) =>
        (int)(caster.attack * caster.speed * bySpeed / hundred / hundred) + (int)(Math.Min(target.hp, target.body.whole) * (long)byHpLeft / hundred);
}
