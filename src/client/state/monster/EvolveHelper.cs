using runtime.monster;

/// <summary>Plans materials for evolutions that the player does not have but could make from lesser ones.</summary>
public static class EvolveHelper
{
    const int stars = 6, nearlyGrown = 5;

    /// <summary>Monsters that the window uses already.</summary>
    public static readonly List<int> inuseList = [];
    /// <summary>What is left to plan with, by star. Planning takes from both.</summary>
    public static Dictionary<int, int> remainCards = [];
    public static Dictionary<int, List<Monster>> foodsByStar = [];

    public static void setInuse(List<int> monsterIds)
    {
        inuseList.Clear();
        inuseList.AddRange(monsterIds);
    }

    public static void setRemainCard(Dictionary<int, int> cards) => remainCards = cards;

    /// <summary>Before each plan: one that failed has taken materials too.</summary>
    public static void arrangeAllFood()
    {
        foodsByStar = Enumerable.Range(0, stars + 1).ToDictionary(static star => star, static _ => new List<Monster>());
        foreach (var monster in Runtime.monster.bag)
            if (isFree(monster) && !monster.hasGear) foodsByStar.GetValueOrDefault(monster.star)?.Add(monster);
        foreach (var foods in foodsByStar.Values) foods.Sort(materialExpSortDescend);
    }

    static bool isFree(Monster monster) =>
        monster.template.familyId == DBC.monsterConstants.rainbowmonFamily
        && MonsterDuties.checkCanConsume(monster) == null && !inuseList.Contains(monster.id);

    /// <summary>The farthest first.</summary>
    public static int materialExpSortDescend(Monster m1, Monster m2) =>
        m1.level != m2.level ? m2.level - m1.level : m1.exp != m2.exp ? m2.exp.CompareTo(m1.exp) : m1.id.CompareTo(m2.id);

    /// <summary>Takes a material out of the store. What is to evolve should be far already; what is used up should not.</summary>
    public static RealMaterial? getMonsterInStar(int star, bool isEvolveTarget)
    {
        if (!isEvolveTarget && remainCards.GetValueOrDefault(star) > 0)
        {
            remainCards[star]--;
            return new(star);
        }
        var foods = foodsByStar[star];
        if (foods.Count == 0) return null;
        var monster = isEvolveTarget ? foods[0] : foods[^1];
        if (!isEvolveTarget && monster.level >= monster.maxLevel - nearlyGrown) return null;
        foods.Remove(monster);
        return new(monster);
    }

    /// <summary>A plan for one material, or for something that is to evolve further. Null if there is not enough.</summary>
    public static EvolveMonster? getEvolveMonster(int findStar, bool isEvolveTarget)
    {
        if (!foodsByStar.ContainsKey(findStar)) return null;
        var plan = new EvolveMonster(findStar) { target = getMonsterInStar(findStar, isEvolveTarget) };
        if (plan.target != null) return plan;
        if ((plan.fakeTarget = getEvolveMonster(findStar - 1, true)) == null) return null;
        for (int i = 1; i < findStar; i++)
        {
            if (getEvolveMonster(findStar - 1, false) is not { } food) return null;
            plan.foods.Add(food);
        }
        return plan;
    }

    /// <summary>The best one in the bag to be raised; null for none.</summary>
    public static Monster? getMaxLevelMaterial(int star) =>
        Runtime.monster.bag.Where(monster => monster.star == star && isFree(monster)).MaxBy(static monster => monster.level);
}
