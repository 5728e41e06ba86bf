using commdef;
using dbc;

namespace tests.state;

/// <summary>A game of a few rows whose numbers are easy to reckon with.</summary>
static class SmallGame
{
    public const int material = 1, fighter = 2;

    public static void open()
    {
        Sheets.load();
        Sheets.restore();
        DBC.families = new() { [1] = new() { id = 1, name = "Food", prefab = "food" }, [2] = new() { id = 2, name = "Fighter", prefab = "fighter" } };
        DBC.monsters = new()
        {
            [material] = new() { id = material, familyId = 1, family = DBC.families[1], school = SCHOOL.SCH_WATER, defaultStar = 1 },
            [fighter] = new()
            {
                id = fighter,
                familyId = 2,
                family = DBC.families[2],
                school = SCHOOL.SCH_FIRE,
                defaultStar = 3,
                baseAttr = new() { hp = 1000, attack = 333, defense = 200, speed = 100, critPct = 15, critDamagePct = 50, accuracyPct = 0, resistPct = 15 },
                awakenEffect = AWAKEN_EFFECT.AE_ADD_SPEED
            }
        };
        DBC.awakenEffects = new() { [AWAKEN_EFFECT.AE_ADD_SPEED] = new() { type = AWAKEN_EFFECT.AE_ADD_SPEED, param = 15 } };
        DBC.monsterConstants = new() { rainbowmonFamily = 1, soulLevelMax = 10 };
        DBC.constants = new() { expBottleCapacity = 100 };
        DBC.talentConstants = new() { talentPointPerStar = 5 };
        // Ten levels for each star; each takes 30 points, and each level adds a tenth of the attributes of birth.
        DBC.monsterStars = Enumerable.Range(0, 7)
            .ToDictionary(static star => star, static star => new MonsterStar { star = star, baseLevel = 1, maxLevel = 10, evolvePrice = star * 100 });
        DBC.monsterExps = Enumerable.Range(1, 10).ToDictionary(static level => level, static level => new MonsterExp { level = level, expToNext = 30 });
        DBC.monsterLevelStats = Enumerable.Range(0, 7).ToDictionary(static star => star,
            static star => Enumerable.Range(1, 10).ToDictionary(static level => level,
                level => new MonsterLevelStat { star = star, level = level, hpRate = 9000 + 1000 * level, attackRate = 10000 + 5000 * (level - 1), defenseRate = 10000 }));
        DBC.runes = new()
        {
            [1] = new() { type = 1, name = "Ember", school = SCHOOL.SCH_FIRE, setCount = 4, priceFactor = 100, setAttr = new() { type = RUNE_SET_ATTR.RSA_ATTACK_RATE100, value1 = 30 } },
            [2] = new() { type = 2, name = "Stone", school = SCHOOL.SCH_FIRE, setCount = 2, priceFactor = 100, setAttr = new() { type = RUNE_SET_ATTR.RSA_SPEED, value1 = 7 } },
            [3] = new() { type = 3, name = "Prism", school = SCHOOL.SCH_FIRE, setCount = 4, priceFactor = 100, isAlmighty = true },
            [4] = new() { type = 4, name = "Tide", school = SCHOOL.SCH_WATER, setCount = 2, priceFactor = 100, setAttr = new() }
        };
        DBC.runeToSchoolMap = DBC.runes.ToDictionary(static kind => kind.Key, static kind => kind.Value.school);
        (Runtime.user, Runtime.time, Runtime.tech) = (new(), new(), new());
        Runtime.rune = new() { all = new(), bag = new() };
        Runtime.relic = new() { all = new(), bag = new() };
        Runtime.monster = new() { bag = new(100) };
        (Runtime.stone, Runtime.loot) = (new(), new());
    }

    /// <summary>Puts a monster into the player's bag.</summary>
    public static runtime.monster.Monster own(int id, int template, int star, int level)
    {
        var monster = new runtime.monster.Monster(template, level, star) { id = id };
        Runtime.monster.bag.add(monster);
        return monster;
    }

    public static runtime.rune.Rune rune(int id, int type, RUNE_SLOT slot, params (RUNE_ATTR type, int value)[] subs) => new()
    {
        id = id,
        type = type,
        template = DBC.runes[type],
        school = DBC.runes[type].school,
        slot = slot,
        star = 5,
        mainAttr = new(RUNE_ATTR.RA_ATTACK_VALUE) { value = 10 },
        subAttrs = [.. subs.Select(static sub => new runtime.rune.RuneAttr(sub.type) { value = sub.value })],
        originAttrs = [.. subs.Select(static sub => new runtime.rune.RuneAttr(sub.type) { value = sub.value })]
    };
}
