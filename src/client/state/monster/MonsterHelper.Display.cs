/*
 * Turns attributes into rows for display without changing the monster. Rows about the present
 * state read its finished baseAttr and extraAttr, and add the team's share if there is a team.
 * Rows about a change of star, level or physique compute the values before and after anew through
 * calcGrown, which leaves gear out. Talents count at their confirmed levels throughout.
 */
using commdef;
using module.support;
using runtime.monster;

/// <summary>Rows of attributes for the windows that show a monster or what a change would make of it.</summary>
public static partial class MonsterHelper
{
    /// <summary>
    /// What star, level and physique raise, in the order of the rows. calcGrown knows these three
    /// only, which is why speed is always handled apart.
    /// </summary>
    static readonly RUNE_ATTR[] grown = [RUNE_ATTR.RA_HP_VALUE, RUNE_ATTR.RA_ATTACK_VALUE, RUNE_ATTR.RA_DEFENSE_VALUE];

    /// <summary>HP, attack, defense and speed, with everything that is added apart.</summary>
    /// <param name="team">Its leader and auras count if it is given.</param>
    /// <param name="changeAttr">What gear would add after a change.</param>
    public static DisplayAttr[] getMainAttrs(Monster monster, TeamBuilder? team, MonsterAttr? changeAttr)
    {
        // extraAttr must be there by now; the rows cannot be built from null.
        var (basis, extra) = (monster.baseAttr, monster.extraAttr!);
        var battle = team?.getTeamAttr(monster);
        return [.. grown.Append(RUNE_ATTR.RA_SPEED_VALUE).Select(attr =>
        {
            int added = get(extra, attr);
            var row = createRow(attr, get(basis, attr));
            row.extraValue = added;
            if (battle != null) row.battleValue = get(battle, attr);
            // changeAttr is the whole addition after the change, so the present one is taken off:
            // 150 instead of 120 shows as 30.
            if (changeAttr != null) row.changeValue = get(changeAttr, attr) - added;
            return row;
        })];
    }

    /// <summary>Critical hits and drops, as a single number each.</summary>
    /// <param name="boundLimit">Values that would bring nothing are cut.</param>
    public static DisplayAttr[] getSub1Attrs(Monster monster, bool boundLimit, TeamBuilder? team, MonsterAttr? changeAttr) =>
        getSubAttrs(monster, boundLimit, team, changeAttr, RUNE_ATTR.RA_CRIT_RATE100, RUNE_ATTR.RA_CRIT_DAMAGE_RATE100, RUNE_ATTR.RA_DISCOVER_RATE100);

    /// <summary>
    /// Accuracy and resistance, under the same rules as getSub1Attrs.
    /// </summary>
    public static DisplayAttr[] getSub2Attrs(Monster monster, bool boundLimit, TeamBuilder? team, MonsterAttr? changeAttr) =>
        getSubAttrs(monster, boundLimit, team, changeAttr, RUNE_ATTR.RA_ACCURACY_RATE100, RUNE_ATTR.RA_RESISTANCE_RATE100);

    /// <summary>
    /// Here base and gear are merged into one value, while getMainAttrs keeps them apart.
    /// </summary>
    static DisplayAttr[] getSubAttrs(Monster monster, bool boundLimit, TeamBuilder? team, MonsterAttr? changeAttr, params RUNE_ATTR[] attrs)
    {
        var (basis, extra) = (monster.baseAttr, monster.extraAttr!);
        var battle = team?.getTeamAttr(monster);
        return Array.ConvertAll(attrs, attr =>
        {
            var row = createRow(attr, get(basis, attr) + get(extra, attr));
            if (battle != null)
            {
                // The team's share goes in before the limit is checked, so that the limit applies
                // to the total. A share below zero lowers the value but does not mark it as
                // improved.
                row.value += get(battle, attr);
                row.valueImproved = get(battle, attr) > 0;
            }
            // Gear against gear, without the team, and not cut by the limit below: a value shown
            // as 100 can still carry a change of 5.
            if (changeAttr != null) row.changeValue = get(changeAttr, attr) - get(extra, attr);
            if (!boundLimit) return row;
            // Has to see the value before it is cut. After that a maxed value shows as 100, and
            // one below zero as 0.
            row.valueMaxed = runtime.rune.RuneAttr.isMaxed(attr, row.value);
            row.value = row.valueMaxed ? 100 : Math.Max(0, row.value);
            return row;
        });
    }

    /// <summary>Before more levels, or another star.</summary>
    public static DisplayAttr[] getUpgradeAttrs(Monster monster, int newStar, int newLevel, int newSoulLevel)
    {
        // With the same star the first row compares levels; with another star it compares the
        // highest levels that the two stars allow.
        List<DisplayAttr> rows = [newStar == monster.star
            ? new(DISPLAY_TYPE.LEVEL) { value = monster.level, upgradeValue = newLevel }
            : new(DISPLAY_TYPE.MAX_LEVEL) { value = monster.maxLevel, upgradeValue = DBC.monsterStars[newStar].maxLevel }];
        // Both sides are cut to whole numbers only here, after growth and talents are added up, as
        // in calcBaseAttr.
        rows.AddRange(grown.Select(attr => createRow(attr,
            (int)calcGrown(monster, attr, monster.star, monster.level, monster.physique), (int)calcGrown(monster, attr, newStar, newLevel, monster.physique))));
        // With a limit of 20, a new soul level of 23 counts as 20. For a monster at 18 with 6
        // points from its stars, the row goes from 24 to 26. At the limit already, it gets no such
        // row.
        int capped = Math.Min(newSoulLevel, DBC.monsterConstants.soulLevelMax), points = monster.talentStar * DBC.talentConstants.talentPointPerStar;
        if (capped != monster.soulLevel) rows.Add(new(DISPLAY_TYPE.TALENT_POINT) { value = monster.soulLevel + points, upgradeValue = capped + points });
        return [.. rows];
    }

    /// <summary>After it. Rows that have not changed have no new value.</summary>
    public static DisplayAttr[] getPowerupAttrs(Monster monster, int oldStar, int oldLevel, int oldTalentStar, int oldSoul,
        int newStar, int newLevel, int newTalentStar, int newSoul, bool alwaysShowTalent)
    {
        List<DisplayAttr> rows = [.. grown.Select(attr => change(
            calcGrown(monster, attr, oldStar, oldLevel, monster.physique), calcGrown(monster, attr, newStar, newLevel, monster.physique), createRow(attr, 0)))];
        rows.Add(change(calcSpeed(monster, oldStar), calcSpeed(monster, newStar), createRow(RUNE_ATTR.RA_SPEED_VALUE, 0)));
        // Two zeros mean that the caller has no soul levels to compare. The present one then
        // stands on both sides, so the points are right and the soul level alone does not bring up
        // the row.
        if (oldSoul == 0 && newSoul == 0) oldSoul = newSoul = monster.soulLevel;
        if (newTalentStar != oldTalentStar || alwaysShowTalent || oldSoul != newSoul)
            rows.Add(change(calcTalentPoint(oldSoul, oldTalentStar), calcTalentPoint(newSoul, newTalentStar), new(DISPLAY_TYPE.TALENT_POINT)));
        return [.. rows];

        // Compares before the cut: 100.2 and 100.7 count as a change, although both show as 100.
        static DisplayAttr change(float before, float after, DisplayAttr row)
        {
            row.value = (int)before;
            if (after != before) row.upgradeValue = (int)after;
            return row;
        }
    }

    /// <summary>
    /// Only the talent stars differ; the soul level is the present one on both sides.
    /// </summary>
    public static DisplayAttr[] getTalentAttrs(Monster monster, int oldStar, int newStar) =>
        [new(DISPLAY_TYPE.TALENT_POINT) { value = calcTalentPoint(monster.soulLevel, oldStar), upgradeValue = calcTalentPoint(monster.soulLevel, newStar) }];

    /// <summary>With the physique of another monster.</summary>
    public static DisplayAttr[] getInheritAttrs(Monster srcMonster, Physique dstPhysique) =>
        Array.ConvertAll(grown, attr => createRow(attr, get(srcMonster.baseAttr, attr),
            (int)calcGrown(srcMonster, attr, srcMonster.star, srcMonster.level, dstPhysique)));

    /// <summary>
    /// Physique has no part in speed, so that row carries the present value and no new one.
    /// </summary>
    public static DisplayAttr[] getPhysiqueAttrs(Monster monster, Physique oldPhysique, Physique newPhysique) =>
    [
        .. grown.Select(attr => createRow(attr,
            (int)calcGrown(monster, attr, monster.star, monster.level, oldPhysique), (int)calcGrown(monster, attr, monster.star, monster.level, newPhysique))),
        createRow(RUNE_ATTR.RA_SPEED_VALUE, monster.baseAttr.speed)
    ];

    /// <summary>
    /// An upgradeValue of 0 is what rows without a new value carry.
    /// </summary>
    static DisplayAttr createRow(RUNE_ATTR attr, int value, int upgradeValue = 0) => new(DISPLAY_TYPE.ATTR) { attr = attr, value = value, upgradeValue = upgradeValue };

    /// <summary>What the monster would have without gear.</summary>
    static float calcGrown(Monster monster, RUNE_ATTR attr, int star, int level, Physique physique)
    {
        // Star and level may be ones that the monster has not reached, but the table must have a
        // row for them.
        var (born, growth) = (monster.template.baseAttr, DBC.monsterLevelStats[star][level]);
        float value = attr switch
        {
            RUNE_ATTR.RA_HP_VALUE => grow(physique.hpRate, born.hp, growth.hpRate),
            RUNE_ATTR.RA_ATTACK_VALUE => grow(physique.attackRate, born.attack, growth.attackRate),
            _ => grow(physique.defenseRate, born.defense, growth.defenseRate)
        };
        // Flat talent amounts come after the growth and are not scaled by physique or level.
        return value + sumTalents(monster, attr);
    }

    /// <summary>
    /// Level plays no part here. Born with 100, with 3 from talents and an awakening worth 15, a
    /// monster has 103 up to five stars and 118 at six.
    /// </summary>
    static int calcSpeed(Monster monster, int star) => monster.template.baseAttr.speed + sumTalents(monster, RUNE_ATTR.RA_SPEED_VALUE)
        + (star == topStar && monster.template.awakenEffect == AWAKEN_EFFECT.AE_ADD_SPEED ? DBC.awakenEffects[AWAKEN_EFFECT.AE_ADD_SPEED].param : 0);

    /// <summary>
    /// effectParam1 names the attribute and effectParam2 the amount. Without a matching talent the
    /// sum is 0.
    /// </summary>
    static int sumTalents(Monster monster, RUNE_ATTR attr) =>
        getTalents(monster.talentLevelMap, TALENT_EFFECT_TYPE.TET_BASE_ATTR).Where(talent => talent.effectParam1 == (int)attr).Sum(static talent => talent.effectParam2);

    /// <summary>
    /// Soul level 12 and 2 talent stars at 3 points each give 18. Monster.allPoints uses the same
    /// formula, so the two must change together.
    /// </summary>
    static int calcTalentPoint(int soulLevel, int talentStar) => soulLevel + talentStar * DBC.talentConstants.talentPointPerStar;

    /// <summary>
    /// The flat types stand for the whole attribute here. Types that are not listed, such as the
    /// percentages of attack, defense and HP, give 0.
    /// </summary>
    static int get(MonsterAttr attrs, RUNE_ATTR attr) => attr switch
    {
        RUNE_ATTR.RA_HP_VALUE => attrs.hp,
        RUNE_ATTR.RA_ATTACK_VALUE => attrs.attack,
        RUNE_ATTR.RA_DEFENSE_VALUE => attrs.defense,
        RUNE_ATTR.RA_SPEED_VALUE => attrs.speed,
        RUNE_ATTR.RA_CRIT_RATE100 => attrs.critRate,
        RUNE_ATTR.RA_CRIT_DAMAGE_RATE100 => attrs.critDamage,
        RUNE_ATTR.RA_DISCOVER_RATE100 => attrs.mfRate,
        RUNE_ATTR.RA_ACCURACY_RATE100 => attrs.accuracy,
        RUNE_ATTR.RA_RESISTANCE_RATE100 => attrs.resistance,
        _ => 0
    };
}
