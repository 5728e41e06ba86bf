using commdef;
using runtime.monster;
using static commdef.RUNE_ATTR;

namespace tests.state;

public sealed class MonsterRulesTest
{
    public MonsterRulesTest() => SmallGame.open();

    [Fact]
    public void attributes_follow_level_physique_awakening_and_gear()
    {
        var monster = new Monster(SmallGame.fighter, 2, 5);
        // 333 x 1.5 is 499.5, which is cut.
        Assert.Equal((1100, 499, 200, 100), (monster.baseAttr.hp, monster.baseAttr.attack, monster.baseAttr.defense, monster.baseAttr.speed));
        Assert.Equal(115, new Monster(SmallGame.fighter, 2, 6).baseAttr.speed);
        monster.stat.physique = new(10, 0, -10);
        monster.stat.setDirty();
        Assert.Equal((1210, 449), (monster.baseAttr.hp, monster.baseAttr.attack));

        monster = new Monster(SmallGame.fighter, 1, 5);
        for (int slot = 1; slot <= 4; slot++) monster.runes[(RUNE_SLOT)slot] = SmallGame.rune(slot, 1, (RUNE_SLOT)slot, (RA_ATTACK_RATE100, 10), (RA_SPEED_VALUE, 3));
        monster.runes[RUNE_SLOT.RS_5] = SmallGame.rune(5, 2, RUNE_SLOT.RS_5);
        monster.runes[RUNE_SLOT.RS_6] = SmallGame.rune(6, 2, RUNE_SLOT.RS_6, (RA_CRIT_RATE100, 90));
        // Attack: six times 10, four times a tenth of 333, and 30 percent for the set: 60 + 133.2 + 99.9. Speed: 12, and 7 for the other set.
        Assert.Equal((333, 293, 19), (monster.baseAttr.attack, monster.extraAttr!.attack, monster.extraAttr.speed));

        var crit = MonsterHelper.getSub1Attrs(monster, true, null, null)[0];
        Assert.Equal((100, true, 105), (crit.value, crit.valueMaxed, MonsterHelper.getSub1Attrs(monster, false, null, null)[0].value));
        Assert.Equal([293, 19], [MonsterHelper.getMainAttrs(monster, null, null)[1].extraValue, MonsterHelper.getMainAttrs(monster, null, null)[3].extraValue]);
    }

    [Fact]
    public void rows_show_what_an_upgrade_brings()
    {
        var monster = new Monster(SmallGame.fighter, 3, 4) { talentStar = 1 };
        Assert.Equal([(DISPLAY_TYPE.MAX_LEVEL, 10, 10), (DISPLAY_TYPE.ATTR, 1200, 1000), (DISPLAY_TYPE.ATTR, 666, 333), (DISPLAY_TYPE.ATTR, 200, 200),
            (DISPLAY_TYPE.TALENT_POINT, 5, 15)],
            MonsterHelper.getUpgradeAttrs(monster, 5, 1, 99).Select(static row => (row.type, row.value, row.upgradeValue)));
        // Nothing has changed, and nobody asked for talents.
        Assert.Equal([0, 0, 0, 0], MonsterHelper.getPowerupAttrs(monster, 4, 3, 1, 0, 4, 3, 1, 0, false).Select(static row => row.upgradeValue));
        Assert.Equal(115, MonsterHelper.getPowerupAttrs(monster, 5, 10, 1, 0, 6, 10, 1, 0, false)[3].upgradeValue);
    }

    [Fact]
    public void a_missing_material_is_made_from_lesser_ones()
    {
        var second = SmallGame.own(5, SmallGame.material, 2, 4);
        Monster[] first = [.. Enumerable.Range(1, 4).Select(static id => SmallGame.own(id, SmallGame.material, 1, 6 - id))];
        SmallGame.own(6, SmallGame.material, 2, 1).mark = 1;
        EvolveHelper.setInuse([]);
        EvolveHelper.setRemainCard([]);
        EvolveHelper.arrangeAllFood();
        var plan = EvolveHelper.getEvolveMonster(3, false)!;
        Assert.Equal((second, first[0], first[1]), (plan.fakeTarget!.target!.monster, plan.foods[0].fakeTarget!.target!.monster, plan.foods[1].fakeTarget!.target!.monster));
        Assert.Equal([first[3], first[2]], plan.foods.Select(static food => food.foods[0].target!.monster));
        // Levels 4, 5 and 4 up to 10 take 180, 150 and 180 points of experience, and bottles hold 100.
        Assert.Equal((2, 6, 400), (plan.needBottleCur(), plan.needBottleTotal(), plan.evolveCostTotal()));

        Runtime.monster.bag.remove(4);
        EvolveHelper.arrangeAllFood();
        Assert.Null(EvolveHelper.getEvolveMonster(3, false));
        EvolveHelper.setRemainCard(new() { [2] = 2 });
        EvolveHelper.arrangeAllFood();
        Assert.Equal([2, 2], EvolveHelper.getEvolveMonster(3, false)!.foods.Select(static food => food.target!.card));
    }

    /// <summary>Each step of a plan opens bottles of its own, also those of a target that is itself made.</summary>
    [Fact]
    public void a_plan_counts_the_bottles_of_all_its_steps()
    {
        foreach (int id in Enumerable.Range(1, 2)) SmallGame.own(id, SmallGame.material, 1, 1);
        EvolveHelper.setInuse([]);
        EvolveHelper.setRemainCard(new() { [2] = 2 });
        EvolveHelper.arrangeAllFood();
        var plan = EvolveHelper.getEvolveMonster(3, false)!;
        Assert.Null(plan.fakeTarget!.target);
        Assert.Equal((3, 3, 6), (plan.needBottleCur(), plan.fakeTarget.needBottleCur(), plan.needBottleTotal()));
    }
}
