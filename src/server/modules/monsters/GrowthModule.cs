/*
 * Lets a player use up monsters and items to strengthen a monster, raise its star, fill the
 * experience bottle or make evolution cards. Each handler gathers its materials in a Food or an
 * EvolutionPlan, which refuses unfit ones as they are added, then takes the payment, and only then
 * eats them. What was eaten is still listed in the Food afterwards, and experience, lessons and
 * souls are worked out from that list. MonsterRules applies these to the monster, whose new record
 * is stored at the end, so the old one can still be shown in the answer.
 */
using pb_monster;
using server.game;
using server.modules.chat;
using server.modules.quests;

namespace server.modules.monsters;

/// <summary>Monsters that grow by what others leave them.</summary>
sealed class GrowthModule(Random random) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_POWERUP>(powerup);
        router.on<C_POWERUP_BOTTLE>(fillBottle);
        router.on<C_EVOLVE>(evolve);
        router.on<C_MAKE_EVOLVEMON>(makeCards);
    }

    S_POWERUP powerup(Player player, C_POWERUP request)
    {
        var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(S_POWERUP.Types.ERROR_CODE.NO_MONSTER);
        // These are kept from before any change: before for the answer and the feats, user for the
        // counts of items.
        var (before, user, template) = (monster, player.user, monster.Base.Template);
        int[] counts = [request.UseDevilmonCount, request.UseDevilmon4Count, request.UseExpbottleCount, request.UseSoulmonCount];
        // A negative count would add to the player's items below instead of taking from them, and
        // would make the upper bound of the clamp for souls lower than its lower bound, which
        // throws.
        if (counts.Any(static count => count < 0)) throw new Refused(S_POWERUP.Types.ERROR_CODE.WRONG_MATERIAL);
        var food = new Food(player, monster.Id);
        foreach (int id in request.MaterialMonsterIdList) food.add(id, S_POWERUP.Types.ERROR_CODE.INVALID_MATERIAL_ID, S_POWERUP.Types.ERROR_CODE.WRONG_MATERIAL);
        // The bank gives up each one as it is added, so a key listed twice needs two of them
        // there.
        foreach (var key in request.StorageList) food.add(key, S_POWERUP.Types.ERROR_CODE.NOT_ENOUGH_STORAGE_MONSTER);

        // Summed as long, since four counts from the client can together exceed an int.
        long units = food.count + counts.Sum(static count => (long)count);
        if (units == 0) throw new Refused(S_POWERUP.Types.ERROR_CODE.NO_MATERIAL);
        if (request.UseDevilmonCount > user.DevilmonCount) throw new Refused(S_POWERUP.Types.ERROR_CODE.NOT_ENOUGH_DEVILMON);
        if (request.UseDevilmon4Count > user.Devilmon4Count) throw new Refused(S_POWERUP.Types.ERROR_CODE.NOT_ENOUGH_DEVILMON4);
        if (request.UseDevilmon4Count > 0 && DBC.monsters[template].defaultStar >= MonsterHelper.bestBornStar) throw new Refused(S_POWERUP.Types.ERROR_CODE.CANT_USE_DEVILMON4);
        if (request.UseExpbottleCount > user.Bottle.Count) throw new Refused(S_POWERUP.Types.ERROR_CODE.NOT_ENOUGH_EXPBOTTLE);
        if (request.UseSoulmonCount > user.SoulmonCount) throw new Refused(S_POWERUP.Types.ERROR_CODE.NOT_ENOUGH_SOULMON);
        // Dividing first keeps the product within an int. At a price of 100, up to 21474836 units
        // pass; with more, the player isn't even asked to pay.
        if (units > int.MaxValue / DBC.monsterConstants.monsterPowerupCost || !player.pay(gold: (int)units * DBC.monsterConstants.monsterPowerupCost))
            throw new Refused(S_POWERUP.Types.ERROR_CODE.NOT_ENOUGH_GOLD);

        // Those that the monster has no use for stay with the player.
        int souls = Math.Clamp(DBC.monsterConstants.soulLevelMax - monster.SoulLevel - food.souls(template), 0, request.UseSoulmonCount);
        // The new counts are set on own, the user as he is after paying, so the gold stays paid.
        // Were the highest soul level 10, a monster at 7 whose food brings 1 would use 2 of 5
        // offered souls, and the other 3 would remain.
        player.change(own => own.SetDevilmonCount(user.DevilmonCount - request.UseDevilmonCount)
            .SetDevilmon4Count(user.Devilmon4Count - request.UseDevilmon4Count)
            .SetSoulmonCount(user.SoulmonCount - souls)
            .SetBottle(user.Bottle.ToBuilder().SetCount(user.Bottle.Count - request.UseExpbottleCount)));
        // This empties the bag of them but not the lists in food, which the next steps still read.
        food.eat();
        (monster, long rest) = MonsterRules.feed(monster, food.exp + (long)request.UseExpbottleCount * DBC.constants.expBottleCapacity);
        (monster, var upgrades) = MonsterRules.teach(random, monster, food.lessons(template) + request.UseDevilmonCount + request.UseDevilmon4Count);
        monster = MonsterRules.inspire(monster, food.souls(template) + souls);
        player.all<RawMonster>().put(monster.Id, monster);
        // Experience that feed hands back as left over goes into the bottle.
        player.fillBottle(rest);
        player.set(player.get<pb_newbie.S_INIT>().ToBuilder().SetMonsterPowerupUsed(true).Build());
        Feats.monsterGrown(player, before, monster, isStrengthened: true);
        return S_POWERUP.CreateBuilder().SetMonsterId(monster.Id).SetBefore(snapshot(before)).SetAfter(snapshot(monster)).AddRangeSpellUpgrade(upgrades).Build();
    }

    static PowerupSnapshot snapshot(RawMonster monster) =>
        PowerupSnapshot.CreateBuilder().SetLevel(monster.Level).SetExp(monster.Exp).SetSoulLevel(monster.SoulLevel).AddRangeSpell(monster.SpellList).Build();

    /// <summary>
    /// Turns monsters into bottled experience at the same gold price for each. No monster is fed
    /// here, so 0 is given as the eater.
    /// </summary>
    static S_POWERUP_BOTTLE fillBottle(Player player, C_POWERUP_BOTTLE request)
    {
        var food = new Food(player, 0);
        foreach (int id in request.MaterialMonsterIdList)
            food.add(id, S_POWERUP_BOTTLE.Types.ERROR_CODE.WRONG_MATERIAL, S_POWERUP_BOTTLE.Types.ERROR_CODE.WRONG_MATERIAL);
        foreach (var key in request.StorageList) food.add(key, S_POWERUP_BOTTLE.Types.ERROR_CODE.NOT_ENOUGH_STORAGE_MONSTER);
        if (food.count == 0) throw new Refused(S_POWERUP_BOTTLE.Types.ERROR_CODE.NO_MATERIAL);
        if (!player.pay(gold: food.count * DBC.monsterConstants.monsterPowerupCost)) throw new Refused(S_POWERUP_BOTTLE.Types.ERROR_CODE.NOT_ENOUGH_GOLD);
        food.eat();
        // Read before the bottle is filled, because the answer shows both states.
        var before = player.user.Bottle;
        player.fillBottle(food.exp);
        return S_POWERUP_BOTTLE.CreateBuilder().SetBefore(before).SetAfter(player.user.Bottle).Build();
    }

    /// <summary>As many foods as the monster has stars, all of that star; then it begins a new star at its first level.</summary>
    S_EVOLVE evolve(Player player, C_EVOLVE request)
    {
        var monster = player.all<RawMonster>().find(request.MonsterId) ?? throw new Refused(S_EVOLVE.Types.ERROR_CODE.NO_MONSTER);
        // A monster below the highest level of its star gets the same refusal as one at the top
        // star.
        if (monster.Star >= MonsterHelper.topStar || monster.Level < MonsterRules.maxLevel(monster)) throw new Refused(S_EVOLVE.Types.ERROR_CODE.ALREADY_MAX_STAR);
        // Only the materials named directly count: a monster with four stars needs four, however
        // many others go into making one of them.
        if (request.MonsterCount + request.StorageCount != monster.Star) throw new Refused(S_EVOLVE.Types.ERROR_CODE.MATERIAL_COUNT_NOT_MATCH);
        var (before, template) = (monster, monster.Base.Template);
        // The plan names its refusals in the codes of S_EVOLVE, which are already the right ones
        // here.
        var plan = new EvolutionPlan(player, monster.Id, static result => result);
        foreach (var node in request.MonsterList) plan.add(node, monster.Star);
        foreach (var key in request.StorageList) plan.add(key, monster.Star);
        // This is the price of the last step alone; the plan adds the gold and bottles for
        // materials that must first be made. It has to run while monster still has its old star.
        plan.carryOut(DBC.monsterStars[monster.Star].evolvePrice);
        monster = monster.ToBuilder().SetStar(monster.Star + 1).SetLevel(DBC.monsterStars[monster.Star + 1].baseLevel).SetExp(0).Build();
        (monster, var upgrades) = MonsterRules.teach(random, monster, plan.food.lessons(template));
        // The plan's food holds the monsters of the whole tree, so equals eaten to make a material
        // lend their soul as well. Cards aren't in it and give nothing.
        monster = MonsterRules.inspire(monster, plan.food.souls(template));
        player.all<RawMonster>().put(monster.Id, monster);
        player.set(player.get<pb_newbie.S_INIT>().ToBuilder().SetMonsterEvolveUsed(true).Build());
        GreatNews.evolved(player, monster.Base, monster.Star);
        Feats.monsterEvolved(player, monster.Star);
        return S_EVOLVE.CreateBuilder().SetMonsterId(monster.Id).SetBefore(evolution(before)).SetAfter(evolution(monster)).AddRangeSpellUpgrade(upgrades).Build();
    }

    /// <summary>
    /// The same fields as snapshot, in the message type that S_EVOLVE needs.
    /// </summary>
    static EvolveSnapshot evolution(RawMonster monster) =>
        EvolveSnapshot.CreateBuilder().SetLevel(monster.Level).SetExp(monster.Exp).SetSoulLevel(monster.SoulLevel).AddRangeSpell(monster.SpellList).Build();

    /// <summary>Cards stand for monsters of a star in later evolutions.</summary>
    static S_MAKE_EVOLVEMON makeCards(Player player, C_MAKE_EVOLVEMON request)
    {
        if (request.Star is < 2 or > 5) throw new Refused(S_MAKE_EVOLVEMON.Types.ERROR_CODE.INVALID_STAR);
        // An unknown id becomes template 0. Where the table has no such template, the comparison
        // with null is false, and the plan refuses the id later with its own code.
        if (request.MonsterList.Any(node => isTooGood(player.all<RawMonster>().find(node.TargetMonsterId)?.Base.Template ?? 0)))
            throw new Refused(S_MAKE_EVOLVEMON.Types.ERROR_CODE.MATERIAL_STAR_NOT_MATCH);
        if (request.StorageList.Any(static key => isTooGood(key.TemplateId))) throw new Refused(S_MAKE_EVOLVEMON.Types.ERROR_CODE.STORAGE_MONSTER_STAR_NOT_MATCH);
        int count = request.MonsterCount + request.StorageCount;
        var plan = new EvolutionPlan(player, 0, forCards);
        foreach (var node in request.MonsterList) plan.add(node, request.Star);
        foreach (var key in request.StorageList) plan.add(key, request.Star);
        // The price is for each card, and each material named directly becomes one: three from the
        // bag and two from the bank make five cards.
        plan.carryOut(DBC.monsterConstants.makeEvolvemonCostGold * count);
        player.gainCards(request.Star, count);
        return S_MAKE_EVOLVEMON.CreateBuilder().SetStar(request.Star).SetCount(count).Build();
    }

    /// <summary>Those born with five stars never become cards.</summary>
    static bool isTooGood(int template) => DBC.monsters.GetValueOrDefault(template)?.defaultStar >= MonsterHelper.bestBornStar;

    /// <summary>
    /// Translates the plan's refusals for this request. A wrong star and a wrong number of foods
    /// have no case of their own and end in the last one. A new refusal in EvolutionPlan would end
    /// there too until it gets a case.
    /// </summary>
    static Enum forCards(S_EVOLVE.Types.ERROR_CODE result) => result switch
    {
        S_EVOLVE.Types.ERROR_CODE.NOT_ENOUGH_GOLD => S_MAKE_EVOLVEMON.Types.ERROR_CODE.NOT_ENOUGH_GOLD,
        S_EVOLVE.Types.ERROR_CODE.MATERIAL_NOT_EXIST => S_MAKE_EVOLVEMON.Types.ERROR_CODE.MATERIAL_NOT_EXIST,
        S_EVOLVE.Types.ERROR_CODE.EVOLVEMON_NOT_MATCH => S_MAKE_EVOLVEMON.Types.ERROR_CODE.EVOLVEMON_NOT_MATCH,
        S_EVOLVE.Types.ERROR_CODE.MATERIAL_ERROR => S_MAKE_EVOLVEMON.Types.ERROR_CODE.MATERIAL_ERROR,
        S_EVOLVE.Types.ERROR_CODE.EMPTY_VIRTUAL_TARGET => S_MAKE_EVOLVEMON.Types.ERROR_CODE.EMPTY_VIRTUAL_TARGET,
        S_EVOLVE.Types.ERROR_CODE.VIRTUAL_WRONG_STAR => S_MAKE_EVOLVEMON.Types.ERROR_CODE.VIRTUAL_WRONG_STAR,
        S_EVOLVE.Types.ERROR_CODE.NOT_ENOUGH_EVOLVEMON => S_MAKE_EVOLVEMON.Types.ERROR_CODE.NOT_ENOUTH_EVOLVEMON,
        S_EVOLVE.Types.ERROR_CODE.EXPBOTTLE_NOT_MATCH => S_MAKE_EVOLVEMON.Types.ERROR_CODE.EXPBOTTLE_NOT_MATCH,
        S_EVOLVE.Types.ERROR_CODE.NOT_ENOUGH_STORAGE_MONSTER => S_MAKE_EVOLVEMON.Types.ERROR_CODE.NOT_ENOUGH_STORAGE_MONSTER,
        S_EVOLVE.Types.ERROR_CODE.STORAGE_MONSTER_WRONG_STAR => S_MAKE_EVOLVEMON.Types.ERROR_CODE.STORAGE_MONSTER_STAR_NOT_MATCH,
        _ => S_MAKE_EVOLVEMON.Types.ERROR_CODE.MATERIAL_STAR_NOT_MATCH
    };
}
