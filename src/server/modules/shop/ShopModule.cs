/*
 * Sells goods and techs for the currencies that players earn. Each purchase of goods looks up the
 * row in DBC, takes the price, counts the purchase on its Shelf, gives the goods and answers with
 * their id; the techs have no shelf, but a level that rises by one and is stored in the player's
 * S_INIT. Whatever stands in the way is thrown as Refused with an error code of that shop's
 * answer, except for the limit, which Shelf.count checks itself. Guilds and Ladder are asked only
 * for the office and the tier that some goods require.
 */
using commdef;
using pb_common;
using pb_shop;
using protocol;
using server.game;
using server.modules.events;
using server.modules.live;

namespace server.modules.shop;

/// <summary>The counters that take what players can earn: diamonds, glory, points, tokens and essences. Some teach techs.</summary>
sealed class ShopModule(Guilds guilds, Ladder ladder) : IServerModule
{
    public void register(Router router)
    {
        router.on<C_DIAMONDSHOP_BUY>(buyForDiamonds);
        router.on<C_ARENASHOP_BUY>(buyForGlory);
        router.on<C_GUILDSHOP_BUY>(buyForGuildPoints);
        router.on<C_RTASHOP_BUY>(buyForDuelPoints);
        router.on<C_TOKENSHOP_BUY>(buyForTokens);
        router.on<C_ESSENCESHOP_BUY>(buyForEssences);
        router.on<C_ARENATECH_BUY>(learnForGlory);
        router.on<C_GUILDTECH_BUY>(learnForGuildPoints);
    }

    public IEnumerable<Message> initial(Player player)
    {
        // The day's goods go into the message alone and are not stored with player.set. As this is
        // an iterator, nothing here runs, player.knows included, before somebody enumerates the
        // result.
        var today = FairShop.today();
        player.knows(today);
        yield return player.get<S_INIT>().ToBuilder().AddRangeEventshopGoods(today.EventshopGoodsList).SetEventshopRefreshTime(today.RefreshTime).Build();
    }

    /// <summary>
    /// Counts that ran out are reset by whichever of the two calls comes first; the other then
    /// finds nothing to do.
    /// </summary>
    public void arrive(Player player) => Shelf.renew(player);
    public void tick(Player player) => Shelf.renew(player);

    static S_DIAMONDSHOP_BUY buyForDiamonds(Player player, C_DIAMONDSHOP_BUY request)
    {
        // If goods 3 have a limit of 2 and name goods 7 as their nextId, 7 is refused with the
        // same code as an unknown id until 3 has been bought twice. When the count of 3 is
        // renewed, 7 is hidden again. Goods with a limit of 0 hold nothing back, since no count is
        // below 0.
        var goods = DBC.diamondGoods.GetValueOrDefault(request.Id) ?? throw new Refused(S_DIAMONDSHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        // What takes the place of something else is not there before that is sold out.
        if (DBC.diamondGoods.Values.Any(before => before.nextId == goods.id && Shelf.diamond.bought(player, before.id) < before.limitCount))
            throw new Refused(S_DIAMONDSHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        // The order of the checks decides what the client hears: who lacks the diamonds and has
        // reached the limit too is told of the diamonds. The other counters also ask for the price
        // before the limit.
        if (!player.pay(diamond: goods.price)) throw new Refused(S_DIAMONDSHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_DIAMOND);
        Shelf.diamond.count(player, goods.id, goods.limitType, goods.limitCount);
        if (goods.type == DIAMONDSHOP_GOODS.DSG_ENERGY && player.isFullOfEnergy) throw new Refused(S_DIAMONDSHOP_BUY.Types.ERROR_CODE.ENERGY_FULL);
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_DIAMONDSHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    static S_ARENASHOP_BUY buyForGlory(Player player, C_ARENASHOP_BUY request)
    {
        var goods = DBC.gloryGoods.GetValueOrDefault(request.Id) ?? throw new Refused(S_ARENASHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        if (!player.payGlory(goods.price)) throw new Refused(S_ARENASHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_GLORY);
        Shelf.glory.count(player, goods.id, goods.limitType, goods.limitCount);
        // Goods that exactly fill the room still pass. This has to come before Goods.give, so that
        // nothing is handed out without a place for it.
        if (Goods.monstersIn(goods.type, goods.count) > player.roomForMonsters) throw new Refused(S_ARENASHOP_BUY.Types.ERROR_CODE.MONSTER_BAG_IS_FULL);
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_ARENASHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    /// <summary>What only those with an office may have is not there for others.</summary>
    S_GUILDSHOP_BUY buyForGuildPoints(Player player, C_GUILDSHOP_BUY request)
    {
        var goods = DBC.guildGoods.GetValueOrDefault(request.Id);
        // No guild and no office both come out as GO_NONE, so goods that require just GO_NONE are
        // open to players without a guild. Offices are compared by their enum values, where a
        // higher one includes what the lower ones may have.
        if (goods == null || goods.requireOfficial > (guilds.of(player.id)?.officeOf(player.id) ?? GUILD_OFFICIAL.GO_NONE))
            throw new Refused(S_GUILDSHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        if (!player.payGuildPoints(goods.price)) throw new Refused(S_GUILDSHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        Shelf.guild.count(player, goods.id, goods.limitType, goods.limitCount);
        if (Goods.monstersIn(goods.type, goods.count) > player.roomForMonsters) throw new Refused(S_GUILDSHOP_BUY.Types.ERROR_CODE.MONSTER_BAG_IS_FULL);
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_GUILDSHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    S_RTASHOP_BUY buyForDuelPoints(Player player, C_RTASHOP_BUY request)
    {
        var goods = DBC.rtaGoods.GetValueOrDefault(request.Id) ?? throw new Refused(S_RTASHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        var user = player.user;
        // There is no pay method for these points, so the balance is compared here before it is
        // lowered. Having exactly the price is enough and leaves 0.
        if (user.Rtapoint < goods.price) throw new Refused(S_RTASHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_RTAGLORY);
        player.change(user => user.Rtapoint -= goods.price);
        Shelf.duel.count(player, goods.id, goods.limitType, goods.limitCount);
        // A tier equal to the limit is enough.
        if (ladder.tierOf(player.id) < goods.tierLimit) throw new Refused(S_RTASHOP_BUY.Types.ERROR_CODE.TIER_LIMIT);
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_RTASHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    static S_TOKENSHOP_BUY buyForTokens(Player player, C_TOKENSHOP_BUY request)
    {
        var goods = DBC.tokenGoods.GetValueOrDefault(request.Id) ?? throw new Refused(S_TOKENSHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        var user = player.user;
        // As with duel points, the comparison must come before the change, or the tokens could
        // fall below 0.
        if (user.Token < goods.price) throw new Refused(S_TOKENSHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_TOKEN);
        player.change(user => user.Token -= goods.price);
        Shelf.token.count(player, goods.id, goods.limitType, goods.limitCount);
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_TOKENSHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    static S_ESSENCESHOP_BUY buyForEssences(Player player, C_ESSENCESHOP_BUY request)
    {
        var goods = DBC.essenceGoods.GetValueOrDefault(request.Id) ?? throw new Refused(S_ESSENCESHOP_BUY.Types.ERROR_CODE.INVALID_ID);
        if (!player.payEssences(goods.essences)) throw new Refused(S_ESSENCESHOP_BUY.Types.ERROR_CODE.NOT_ENOUGH_ESSENCE);
        Shelf.essence.count(player, goods.id, goods.limitType, goods.limitCount);
        Goods.give(player, goods.type, goods.param, goods.count);
        return S_ESSENCESHOP_BUY.CreateBuilder().SetId(goods.id).Build();
    }

    static S_ARENATECH_BUY learnForGlory(Player player, C_ARENATECH_BUY request)
    {
        var tech = DBC.gloryTeches.GetValueOrDefault(request.Id) ?? throw new Refused(S_ARENATECH_BUY.Types.ERROR_CODE.INVALID_ID);
        var shops = player.get<S_INIT>();
        // A tech not yet learned has level 0, so its first purchase looks for the row of level 1.
        // If the rows end at 4, a player at level 4 asks for 5, finds none and is told that he is
        // at the top. The tech's effect itself must be a key of the table, or the indexer throws.
        int level = Techs.levelOf(shops.ArenatechList, tech.id) + 1;
        var step = DBC.techLevelGlory[tech.effect].GetValueOrDefault(level) ?? throw new Refused(S_ARENATECH_BUY.Types.ERROR_CODE.MAX_LEVEL_ALREADY);
        if (!player.payGlory(step.cost)) throw new Refused(S_ARENATECH_BUY.Types.ERROR_CODE.NOT_ENOUGH_GLORY);
        player.set(shops.ToBuilder().ClearArenatech().AddRangeArenatech(with(shops.ArenatechList, tech.id, level)).Build());
        player.tell(S_ARENATECH_UPDATE.CreateBuilder().SetId(tech.id).SetLevel(level).Build());
        // Called once the new level is stored, so that what it reads of the player's techs
        // includes it.
        player.fitEnergy();
        return S_ARENATECH_BUY.CreateBuilder().SetId(tech.id).SetNewLevel(level).Build();
    }

    static S_GUILDTECH_BUY learnForGuildPoints(Player player, C_GUILDTECH_BUY request)
    {
        var tech = DBC.guildTeches.GetValueOrDefault(request.Id) ?? throw new Refused(S_GUILDTECH_BUY.Types.ERROR_CODE.INVALID_ID);
        var shops = player.get<S_INIT>();
        // Levels are counted as for glory, but in the list and the table of the guild techs.
        int level = Techs.levelOf(shops.GuildtechList, tech.id) + 1;
        var step = DBC.techLevelGuild[tech.effect].GetValueOrDefault(level) ?? throw new Refused(S_GUILDTECH_BUY.Types.ERROR_CODE.ALREADY_MAX_LEVEL);
        if (!player.payGuildPoints(step.cost)) throw new Refused(S_GUILDTECH_BUY.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        player.set(shops.ToBuilder().ClearGuildtech().AddRangeGuildtech(with(shops.GuildtechList, tech.id, level)).Build());
        player.tell(S_GUILDTECH_UPDATE.CreateBuilder().SetId(tech.id).SetLevel(level).Build());
        player.fitEnergy();
        return S_GUILDTECH_BUY.CreateBuilder().SetId(tech.id).SetNewLevel(level).Build();
    }

    /// <summary>
    /// The old entry has to go, because Techs.levelOf takes the first one with the id: with the old
    /// level still in front, the player would buy the same step again and again.
    /// </summary>
    static IEnumerable<Tech> with(IEnumerable<Tech> learned, int id, int level) =>
        learned.Where(tech => tech.Id != id).Append(Tech.CreateBuilder().SetId(id).SetLevel(level).Build());
}
