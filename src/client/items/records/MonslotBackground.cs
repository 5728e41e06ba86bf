/*
 * Shows a monster, or a bottle of experience, as it stands after background battles, working out
 * the level from the experience held and gained.
 */
using runtime.battle;
using runtime.monster;

/// <summary>A monster after battles in the background, with the level that it has reached there.</summary>
public sealed class MonslotBackground : ListItem
{
    [Part] MonsterFace face;

    public override void refresh()
    {
        if (data is Monster monster) face.show(monster);
        if (data is not UsingMonster used) return;
        if (used.isBottle)
        {
            face.show(Config.sprite.iconExpBottle, used.level + (used.exp + used.gainExp) / DBC.constants.expBottleCapacity);
            return;
        }
        var template = DBC.monsters[used.templateId];
        face.show(template.display, template, used.star, used.talentStar, levelAfter(used));
    }

    /// <summary>
    /// With 150 experience at level 3 and needs of 100 and 120, 50 is left at level 4, then -70
    /// ends the loop: 4.
    /// </summary>
    static int levelAfter(UsingMonster used)
    {
        int level = used.level, rest = used.exp + used.gainExp;
        for (; level < DBC.monsterStars[used.star].maxLevel; level++)
        {
            rest -= DBC.monsterExps[level].expToNext;
            if (rest <= 0) break;
        }
        return level;
    }
}
