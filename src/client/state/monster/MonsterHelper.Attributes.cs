/*
 * Computes attributes in two layers that must run in order. The base comes from template,
 * physique, star, level and talents, with the awakening last. The addon comes from runes, rune
 * sets, relics and other talents, and takes its percentages from the finished base, already cut to
 * whole numbers. Both layers add up in a TempAttr of floats and leave it through finish. The
 * results are new objects, and the monster itself is not changed.
 */
using commdef;
using dbc;
using runtime.monster;
using runtime.relic;
using runtime.rune;

/// <summary>
/// The server never sends attributes: they are computed here. All steps run in single precision and in this order, and only
/// the end result is cut to whole numbers, or the client would show other values than the server fights with.
/// </summary>
public static partial class MonsterHelper
{
    /// <summary>The best are born with five stars, and all can grow up to six.</summary>
    public const int bestBornStar = 5, topStar = 6;

    /// <summary>What is being added up.</summary>
    sealed class TempAttr
    {
        /// <summary>
        /// Fractions survive here until the end. Two runes of 5% on an attack of 110 add 5.5 each
        /// and give 11; cut one by one they would give 10.
        /// </summary>
        public float hp, attack, defense, speed, critRate, critDamage, resistance, accuracy, mfRate;

        /// <summary>
        /// The casts cut towards zero: 105.9 becomes 105, and -0.5 becomes 0. Totals below zero are
        /// kept, as relics can lower an attribute.
        /// </summary>
        public MonsterAttr finish() => new()
        {
            hp = (int)hp,
            attack = (int)attack,
            defense = (int)defense,
            speed = (int)speed,
            critRate = (int)critRate,
            critDamage = (int)critDamage,
            resistance = (int)resistance,
            accuracy = (int)accuracy,
            mfRate = (int)mfRate
        };

        /// <summary>Rates of attack, defense and HP are those of the base.</summary>
        public void add(RUNE_ATTR type, int value, MonsterAttr basis)
        {
            // A type without a case adds nothing. getAttr relies on this when it returns RA_NONE
            // for a set that raises no attribute.
            switch (type)
            {
                case RUNE_ATTR.RA_ATTACK_VALUE: attack += value; break;
                // With a base attack of 850, a value of 15 adds 127.5. The running sum is not the
                // basis, so the order of runes does not compound anything.
                case RUNE_ATTR.RA_ATTACK_RATE100: attack += part(basis.attack, value); break;
                case RUNE_ATTR.RA_DEFENSE_VALUE: defense += value; break;
                case RUNE_ATTR.RA_DEFENSE_RATE100: defense += part(basis.defense, value); break;
                case RUNE_ATTR.RA_HP_VALUE: hp += value; break;
                case RUNE_ATTR.RA_HP_RATE100: hp += part(basis.hp, value); break;
                case RUNE_ATTR.RA_SPEED_VALUE: speed += value; break;
                // From here on the rates are added as points, not as a share of what is there: 15
                // and 12 make 27.
                case RUNE_ATTR.RA_CRIT_RATE100: critRate += value; break;
                case RUNE_ATTR.RA_CRIT_DAMAGE_RATE100: critDamage += value; break;
                case RUNE_ATTR.RA_ACCURACY_RATE100: accuracy += value; break;
                case RUNE_ATTR.RA_RESISTANCE_RATE100: resistance += value; break;
                case RUNE_ATTR.RA_DISCOVER_RATE100: mfRate += value; break;
            }
        }

        /// <summary>
        /// The product is made in whole numbers, and dividing by 100f keeps the fraction: 333 and 5
        /// give 1665, then 16.65.
        /// </summary>
        static float part(int whole, int percent) => whole * percent / 100f;
    }

    /// <summary>
    /// Reads the confirmed levels in talentLevelMap, so talents that are only being tried out do
    /// not count.
    /// </summary>
    public static MonsterAttr calcBaseAttr(Monster monster) =>
        calcBaseAttr(monster.template, monster.physique, monster.star, monster.level, monster.talentLevelMap);

    /// <summary>What a monster is without any gear.</summary>
    public static MonsterAttr calcBaseAttr(MonsterTemplate template, Physique physique, int star, int level, IReadOnlyDictionary<int, int> talentLevels)
    {
        // The table is read by star first and then by level, and the pair must exist in it.
        var (born, growth) = (template.baseAttr, DBC.monsterLevelStats[star][level]);
        var sum = new TempAttr
        {
            hp = grow(physique.hpRate, born.hp, growth.hpRate),
            attack = grow(physique.attackRate, born.attack, growth.attackRate),
            defense = grow(physique.defenseRate, born.defense, growth.defenseRate),
            speed = born.speed,
            critRate = born.critPct,
            critDamage = born.critDamagePct,
            resistance = born.resistPct,
            accuracy = born.accuracyPct
        };
        // Only types that count as main properties are taken. The basis is all zeros here because
        // the base is not finished yet, so a percentage of attack, defense or HP would add 0.
        foreach (var talent in getTalents(talentLevels, TALENT_EFFECT_TYPE.TET_BASE_ATTR))
            if (RuneAttr.isMainProperty((RUNE_ATTR)talent.effectParam1)) sum.add((RUNE_ATTR)talent.effectParam1, talent.effectParam2, none);
        // Below six stars the template's awakening effect is ignored.
        if (star == topStar) awaken(sum, template.awakenEffect);
        return sum.finish();
    }

    /// <summary>
    /// Shared by the calls that have no base to take a share of, so nobody may write to it.
    /// </summary>
    static readonly MonsterAttr none = new();

    /// <summary>
    /// levelRate counts in ten-thousandths: a physiqueRate of 1.2, a born value of 100 and a
    /// levelRate of 25000 give 300. The cast comes first so that the product cannot overflow an
    /// int, and the brackets fix the order of rounding.
    /// </summary>
    static float grow(float physiqueRate, int born, int levelRate) => physiqueRate * ((float)born * levelRate) / 10000f;

    static void awaken(TempAttr sum, AWAKEN_EFFECT effect)
    {
        // The parameter is added as it stands, never as a percentage. Effects without a case
        // change no attribute, and their row is not even looked up.
        switch (effect)
        {
            case AWAKEN_EFFECT.AE_ADD_CRIT: sum.critRate += DBC.awakenEffects[effect].param; break;
            case AWAKEN_EFFECT.AE_ADD_SPEED: sum.speed += DBC.awakenEffects[effect].param; break;
            case AWAKEN_EFFECT.AE_ADD_RESISTANCE: sum.resistance += DBC.awakenEffects[effect].param; break;
            case AWAKEN_EFFECT.AE_ADD_ACCURACY: sum.accuracy += DBC.awakenEffects[effect].param; break;
        }
    }

    /// <summary>
    /// Only the row of the level reached counts, so level 3 brings what its own row says and not
    /// the sum of rows 1 to 3. Ids or levels without a row are skipped. The rows are produced while
    /// the caller loops, so the map must not change meanwhile.
    /// </summary>
    public static IEnumerable<TalentLevel> getTalents(IReadOnlyDictionary<int, int> talentLevels, TALENT_EFFECT_TYPE effect)
    {
        foreach (var (id, level) in talentLevels)
            if (DBC.talentLevels.GetValueOrDefault(id)?.GetValueOrDefault(level) is { } row && row.effectType == effect) yield return row;
    }

    /// <summary>
    /// The gear is passed in and not read from the monster, so that a set it does not wear can be
    /// reckoned too. Base and talents are the monster's own.
    /// </summary>
    public static MonsterAttr calcAddonAttr(Monster monster, IReadOnlyDictionary<RUNE_SLOT, Rune?> runes, IReadOnlyDictionary<RELIC_SLOT, Relic?> relics) =>
        calcAddonAttrByBase(monster.baseAttr, runes, relics, monster.talentLevelMap);

    /// <summary>What gear and talents add to the base.</summary>
    public static MonsterAttr calcAddonAttrByBase(
        MonsterAttr basis, IReadOnlyDictionary<RUNE_SLOT, Rune?> runes, IReadOnlyDictionary<RELIC_SLOT, Relic?> relics, IReadOnlyDictionary<int, int> talentLevels)
    {
        // Starts from zero: the result holds the addition alone, and the base still has to be
        // added to it.
        var sum = new TempAttr();
        foreach (var rune in runes.Values)
        {
            // A slot may be in the map with no rune in it.
            if (rune == null) continue;
            sum.add(rune.mainAttr.type, rune.mainAttr.finalValue, basis);
            if (rune.prefixAttr != null) sum.add(rune.prefixAttr.type, rune.prefixAttr.finalValue, basis);
            foreach (var attr in rune.subAttrs) sum.add(attr.type, attr.finalValue, basis);
        }
        // Each set that getRuneSets returns is added once more on top of its runes. Sets that act
        // in battle map to RA_NONE and pass without effect.
        foreach (var set in RuneHelper.getRuneSets(runes)) sum.add(getAttr(set.setAttr.type), set.setAttr.value1, basis);
        foreach (var relic in relics.Values)
            if (relic != null) add(sum, relic);
        // Unlike the talents of the base, these can use percentages, as the base is known by now.
        foreach (var talent in getTalents(talentLevels, TALENT_EFFECT_TYPE.TET_EXTRA_ATTR))
            sum.add((RUNE_ATTR)talent.effectParam1, talent.effectParam2, basis);
        // Percentages add up and do not multiply: on a base attack of 1000, 20% and 35% bring 550,
        // not 620.
        return sum.finish();
    }

    /// <summary>The attribute that a set raises; none for one that acts in battle.</summary>
    static RUNE_ATTR getAttr(RUNE_SET_ATTR type) => type switch
    {
        RUNE_SET_ATTR.RSA_ATTACK_RATE100 => RUNE_ATTR.RA_ATTACK_RATE100,
        RUNE_SET_ATTR.RSA_DEFENSE_RATE100 => RUNE_ATTR.RA_DEFENSE_RATE100,
        RUNE_SET_ATTR.RSA_HP_RATE100 => RUNE_ATTR.RA_HP_RATE100,
        RUNE_SET_ATTR.RSA_CRIT_RATE100 => RUNE_ATTR.RA_CRIT_RATE100,
        RUNE_SET_ATTR.RSA_CRIT_DAMAGE_RATE100 => RUNE_ATTR.RA_CRIT_DAMAGE_RATE100,
        RUNE_SET_ATTR.RSA_ACCURACY_RATE100 => RUNE_ATTR.RA_ACCURACY_RATE100,
        RUNE_SET_ATTR.RSA_RESISTANCE_RATE100 => RUNE_ATTR.RA_RESISTANCE_RATE100,
        RUNE_SET_ATTR.RSA_MF_RATE100 => RUNE_ATTR.RA_DISCOVER_RATE100,
        RUNE_SET_ATTR.RSA_SPEED => RUNE_ATTR.RA_SPEED_VALUE,
        _ => RUNE_ATTR.RA_NONE
    };

    /// <summary>The attribute that a set of one monster raises for the whole team.</summary>
    static RUNE_ATTR getTeamAttr(RUNE_SET_ATTR type) => type switch
    {
        RUNE_SET_ATTR.RSA_TEAM_ATTACK_RATE100 => RUNE_ATTR.RA_ATTACK_RATE100,
        RUNE_SET_ATTR.RSA_TEAM_DEFENSE_RATE100 => RUNE_ATTR.RA_DEFENSE_RATE100,
        RUNE_SET_ATTR.RSA_TEAM_HP_RATE100 => RUNE_ATTR.RA_HP_RATE100,
        RUNE_SET_ATTR.RSA_TEAM_SPEED => RUNE_ATTR.RA_SPEED_VALUE,
        RUNE_SET_ATTR.RSA_TEAM_ACCURACY_RATE100 => RUNE_ATTR.RA_ACCURACY_RATE100,
        RUNE_SET_ATTR.RSA_TEAM_RESISTANCE_RATE100 => RUNE_ATTR.RA_RESISTANCE_RATE100,
        _ => RUNE_ATTR.RA_NONE
    };

    /// <summary>
    /// The affixes go straight into the sum, except for those that enhance the main value.
    /// </summary>
    static void add(TempAttr sum, Relic relic)
    {
        // Held apart until all affixes are read, as an enhancement may stand anywhere among them.
        // From 110, two enhancements of 5 give 115 and then 120; without the cut in between it
        // would be 121.
        int main = relic.attr.value;
        foreach (var affix in relic.affixes)
            switch (affix.type)
            {
                // Each is cut to a whole number before the next.
                case RELIC_AFFIX_TYPE.RAT_MAIN_ATTR_ENHANCE_RATE100: main = main * (affix.value + 100) / 100; break;
                case RELIC_AFFIX_TYPE.RAT_ATTR_HP: sum.hp += affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTR_ATTACK: sum.attack += affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTR_DEFENSE: sum.defense += affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTR_SPEED: sum.speed += affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTR_CRIT_RATE: sum.critRate += affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTR_CRIT_DMG: sum.critDamage += affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTR_ACCURACY: sum.accuracy += affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTR_RESISTANCE: sum.resistance += affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTR_MF: sum.mfRate += affix.value; break;
                // These are subtracted, so a positive value lowers the attribute, even below zero.
                case RELIC_AFFIX_TYPE.RAT_ATTRDOWN_HP: sum.hp -= affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTRDOWN_ATTACK: sum.attack -= affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTRDOWN_DEFENSE: sum.defense -= affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTRDOWN_SPEED: sum.speed -= affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTRDOWN_CRIT_RATE: sum.critRate -= affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTRDOWN_CRIT_DMG: sum.critDamage -= affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTRDOWN_ACCURACY: sum.accuracy -= affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTRDOWN_RESISTANCE: sum.resistance -= affix.value; break;
                case RELIC_AFFIX_TYPE.RAT_ATTRDOWN_MF: sum.mfRate -= affix.value; break;
            }
        // A main attribute of any other type is left out. The three accepted types are flat
        // amounts, so the empty basis is never used.
        if (relic.attr.type is RUNE_ATTR.RA_ATTACK_VALUE or RUNE_ATTR.RA_DEFENSE_VALUE or RUNE_ATTR.RA_HP_VALUE) sum.add(relic.attr.type, main, none);
    }
}
