namespace runtime.monster;

/// <summary>
/// A material for an evolution: one that exists, or one to be made from others with a star less. Made ones have a target
/// that evolves and foods that are used up by it, all of which may have to be made too.
/// </summary>
public sealed class EvolveMonster(int star)
{
    public int star = star;
    /// <summary>Null for one that has to be made.</summary>
    public RealMaterial? target;
    /// <summary>What evolves into this one.</summary>
    public EvolveMonster? fakeTarget;
    public List<EvolveMonster> foods = [];

    public RealMaterial? getRealTarget() => target ?? fakeTarget?.getRealTarget();

    /// <summary>All that the plan uses up or evolves.</summary>
    public List<RealMaterial> getRealFoods()
    {
        List<RealMaterial> real = target != null ? [target] : fakeTarget?.getRealFoods() ?? [];
        foreach (var food in foods) real.AddRange(food.getRealFoods());
        return real;
    }

    /// <summary>Bottles of experience for the last step: only a monster at its highest level can evolve.</summary>
    public int needBottleCur()
    {
        if (foods.Count == 0 || fakeTarget == null) return 0;
        var start = DBC.monsterStars[star - 1];
        var (level, exp) = fakeTarget.target?.monster is { } monster ? (monster.level, monster.exp) : (start.baseLevel, 0);
        int need = -exp, capacity = DBC.constants.expBottleCapacity;
        for (; level < start.maxLevel; level++) need += DBC.monsterExps[level].expToNext;
        return need <= 0 ? 0 : (need - 1) / capacity + 1;
    }

    /// <summary>Bottles for all steps that its target takes, and for the whole plan. Each step opens its own.</summary>
    public int needBottle() => needBottleCur() + (fakeTarget?.needBottleTotal() ?? 0);
    public int needBottleTotal() => needBottle() + foods.Sum(static food => food.needBottleTotal());

    /// <summary>The gold for the last step, and for all.</summary>
    public int evolveCost() => foods.Count == 0 ? 0 : DBC.monsterStars[foods.Count].evolvePrice;
    public int evolveCostTotal() => evolveCost() + (fakeTarget?.evolveCostTotal() ?? 0) + foods.Sum(static food => food.evolveCostTotal());
}

/// <summary>A monster, or a card that stands for one with so many stars.</summary>
public sealed class RealMaterial
{
    public Monster? monster;
    /// <summary>0 for a monster.</summary>
    public int card;

    public RealMaterial(Monster monster) => this.monster = monster;
    public RealMaterial(int card) => this.card = card;
}

/// <summary>What a request to strengthen or evolve a monster uses up.</summary>
public sealed class PowerupMaterial(POWERUP_MATERIAL type, int param)
{
    public POWERUP_MATERIAL type = type;
    /// <summary>The monster's id, the star of the card, or how many bottles.</summary>
    public int param = param;
    /// <summary>The plan of a material that is to be made.</summary>
    public EvolveMonster? evolveMonster;
}
