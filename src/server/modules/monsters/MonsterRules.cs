using pb_common;
using pb_monster;

namespace server.modules.monsters;

/// <summary>How monsters grow.</summary>
static class MonsterRules
{
    public static int maxLevel(RawMonster monster) => DBC.monsterStars[monster.Star].maxLevel;

    /// <summary>The experience that a monster gives when another one eats it.</summary>
    public static int worth(RawMonster monster)
    {
        int total = monster.Exp;
        for (int level = 1; level < monster.Level; level++) total += DBC.monsterExps[level].expToNext;
        return total * DBC.monsterConstants.monsterPowerupMaterialExpPct / 100 + DBC.monsterStars[DBC.monsters[monster.Base.Template].defaultStar].bornExp;
    }

    /// <returns>The monster as it is then, and the experience that it has no use for: whoever feeds it decides what becomes of that.</returns>
    public static (RawMonster monster, long rest) feed(RawMonster monster, long exp)
    {
        var (level, most) = (monster.Level, maxLevel(monster));
        if (level >= most) return (monster, exp);
        long left = monster.Exp + exp;
        while (level < most && left >= DBC.monsterExps[level].expToNext) left -= DBC.monsterExps[level++].expToNext;
        var fed = monster.ToBuilder().SetLevel(level);
        return level == most ? (fed.SetExp(0).Build(), left) : (fed.SetExp((int)left).Build(), 0);
    }

    /// <summary>Each lesson raises one skill that can still rise.</summary>
    public static (RawMonster monster, List<SpellUpgrade> upgrades) teach(Random random, RawMonster monster, int lessons)
    {
        var skills = DBC.monsters[monster.Base.Template].skills;
        var spells = monster.SpellList.ToList();
        var upgrades = new List<SpellUpgrade>();
        for (; lessons > 0; lessons--)
        {
            int[] open = [.. Enumerable.Range(0, spells.Count).Where(i => spells[i].Level < DBC.skills[skills[spells[i].Index]].maxLevel)];
            if (open.Length == 0) break;
            int place = open[random.Next(open.Length)];
            spells[place] = spells[place].ToBuilder().SetLevel(spells[place].Level + 1).Build();
            upgrades.Add(SpellUpgrade.CreateBuilder().SetIndex(spells[place].Index).SetLevel(spells[place].Level).Build());
        }
        return (monster.ToBuilder().ClearSpell().AddRangeSpell(spells).Build(), upgrades);
    }

    public static RawMonster inspire(RawMonster monster, int souls) =>
        monster.ToBuilder().SetSoulLevel(Math.Min(DBC.monsterConstants.soulLevelMax, monster.SoulLevel + souls)).Build();

    const int worstPhysique = -5, bestPhysique = 10;

    /// <summary>In percent of the usual HP, defence and attack.</summary>
    public static MonsterPhysique rollPhysique(Random random) => MonsterPhysique.CreateBuilder()
        .SetHp(random.Next(worstPhysique, bestPhysique + 1)).SetDefense(random.Next(worstPhysique, bestPhysique + 1))
        .SetAttack(random.Next(worstPhysique, bestPhysique + 1)).Build();

    public static MonsterPhysique physique(MonsterBase body) =>
        MonsterPhysique.CreateBuilder().SetHp(body.PhysiqueHp).SetDefense(body.PhysiqueDefense).SetAttack(body.PhysiqueAttack).Build();
}
