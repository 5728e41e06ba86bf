using runtime.monster;

/// <summary>What monsters are worth to others that eat them.</summary>
static class Feeding
{
    /// <summary>The experience from the first level to this one.</summary>
    public static int upTo(int level)
    {
        int total = 0;
        for (int at = 1; at < level; at++) total += DBC.monsterExps[at].expToNext;
        return total;
    }

    /// <summary>A Glowmote that nobody needs. Those that have grown far are worth more as something else.</summary>
    public static bool isSpareMote(Monster monster) => monster.template.familyId == DBC.monsterConstants.rainbowmonFamily
        && monster.level <= 10 * (monster.star - 1) && !monster.hasGear && MonsterDuties.checkCanConsume(monster) == null;

    public static int worth(Monster monster) => (int)(DBC.monsterConstants.monsterPowerupMaterialExpPct * (upTo(monster.level) + monster.exp) / 100f + monster.bornExp);

    public static int worth(MonslotMaterial slot) =>
        slot.monster != null ? worth(slot.monster)
        : slot.storedMonster != null ? DBC.monsterStars[slot.storedMonster.template.defaultStar].bornExp
        : slot.expbottleCount * DBC.constants.expBottleCapacity;
}
