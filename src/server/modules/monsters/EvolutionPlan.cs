using pb_common;
using pb_monster;
using server.game;
using static pb_monster.S_EVOLVE.Types.ERROR_CODE;

namespace server.modules.monsters;

/// <summary>
/// What an evolution uses up. A material may itself have to be made from others first, and these too: then its whole tree
/// is paid for and eaten.
/// </summary>
/// <param name="eater">The monster that it is for, which cannot be a part of it.</param>
/// <param name="named">Finds the names that the answer has for a refusal.</param>
sealed class EvolutionPlan(Player player, int eater, Func<S_EVOLVE.Types.ERROR_CODE, Enum> named)
{
    readonly int[] cards = new int[7];
    int gold, bottles;

    public Food food { get; } = new(player, eater);

    public void add(StorageKey key, int star)
    {
        if (DBC.monsters.GetValueOrDefault(key.TemplateId)?.defaultStar != star) throw new Refused(named(STORAGE_MONSTER_WRONG_STAR));
        food.add(key, named(NOT_ENOUGH_STORAGE_MONSTER));
    }

    /// <summary>Gives the monster if there is one already.</summary>
    public RawMonster? add(EvolveMonster node, int star)
    {
        if (node.TargetStar != star) throw new Refused(named(MATERIAL_NEED_SAME_STAR));
        if (node.HasTargetMonsterId)
        {
            var monster = food.add(node.TargetMonsterId, named(MATERIAL_NOT_EXIST), named(MATERIAL_ERROR));
            return monster.Star == star ? monster : throw new Refused(named(MATERIAL_NEED_SAME_STAR));
        }
        if (node.HasTargetEvolvemon)
        {
            if (node.TargetEvolvemon != star) throw new Refused(named(EVOLVEMON_NOT_MATCH));
            cards[star]++;
            return null;
        }
        make(node, star);
        return null;
    }

    void make(EvolveMonster node, int star)
    {
        if (!node.HasVirtualTarget || node.VirtualTarget.HasTargetEvolvemon) throw new Refused(named(EMPTY_VIRTUAL_TARGET));
        if (star < 2 || node.VirtualTarget.TargetStar != star - 1) throw new Refused(named(VIRTUAL_WRONG_STAR));
        if (node.FoodCount != star - 1) throw new Refused(named(MATERIAL_COUNT_NOT_MATCH));
        var target = add(node.VirtualTarget, star - 1);
        if (node.Expbottle != bottlesFor(target, star - 1)) throw new Refused(named(EXPBOTTLE_NOT_MATCH));
        bottles += node.Expbottle;
        gold += DBC.monsterStars[star - 1].evolvePrice;
        foreach (var eaten in node.FoodList) add(eaten, star - 1);
    }

    /// <summary>Only a monster at the highest level of its star can evolve.</summary>
    static int bottlesFor(RawMonster? target, int star)
    {
        int need = -(target?.Exp ?? 0);
        for (int level = target?.Level ?? DBC.monsterStars[star].baseLevel; level < DBC.monsterStars[star].maxLevel; level++) need += DBC.monsterExps[level].expToNext;
        return need <= 0 ? 0 : (need - 1) / DBC.constants.expBottleCapacity + 1;
    }

    /// <param name="price">What the player pays besides the plan itself.</param>
    public void carryOut(int price)
    {
        if (bottles > player.user.Bottle.Count) throw new Refused(named(EXPBOTTLE_NOT_MATCH));
        for (int star = 0; star < cards.Length; star++)
            if (cards[star] > 0 && !player.payCards(star, cards[star])) throw new Refused(named(NOT_ENOUGH_EVOLVEMON));
        if (!player.pay(gold: price + gold + bottles * DBC.monsterConstants.monsterPowerupCost)) throw new Refused(named(NOT_ENOUGH_GOLD));
        if (bottles > 0) player.change(user => user.SetBottle(user.Bottle.ToBuilder().SetCount(user.Bottle.Count - bottles)));
        food.eat();
    }
}
