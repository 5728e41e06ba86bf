/*
 * Lets the player order a rune, reroll its extra attributes for points, and take it once. The
 * RuneCustom state keeps the steps in order: an empty ExtraAttr means that nothing is ordered, and
 * a filled ExtraAttrNew that a roll waits for a decision. create starts an order, roll puts a new
 * set beside the old one, choose keeps one of the two, and take builds the rune and sets Getted.
 * After that no step changes the order any more.
 */
using commdef;
using pb_common;
using pb_loopevent;
using runtime.loopevent;
using server.game;
using server.modules.gear;

namespace server.modules.events;

/// <summary>A rune whose kind, slot and main attribute the player orders. The others are rolled, as often as he pays for it.</summary>
sealed class RuneOrder(Random random) : IFairGame
{
    const LOOPEVENT_TYPE game = LOOPEVENT_TYPE.LET_CUSTOM_RUNE;
    /// <summary>
    /// Used both for rolling the attributes and for the finished rune, which have to agree.
    /// </summary>
    const int star = 5;

    public void register(Router router)
    {
        // Both sets of attributes are sent even if they are empty, so the client also learns that
        // a pending roll is gone.
        router.tell<RuneCustom>(static (_, _, after) => after == null ? null
            : S_RC_UPDATE.CreateBuilder().SetType(after.Type).SetPosition(after.Position).SetMainAttr(after.MainAttr).SetGetted(after.Getted)
                .SetExtraAttr(RuneCustomAttrUpdate.CreateBuilder().AddRangeAttr(after.ExtraAttrList))
                .SetExtraAttrNew(RuneCustomAttrUpdate.CreateBuilder().AddRangeAttr(after.ExtraAttrNewList)).Build());
        router.on<C_RC_CREATE>(create);
        router.on<C_RC_RANDOM_ATTR>(roll);
        router.on<C_RC_CONFIRM_ATTR>(choose);
        router.on<C_RC_GET>(take);
    }

    /// <summary>
    /// create and roll both draw from here, so a new set follows the same rules as the first.
    /// </summary>
    List<RuneBaseAttr> born(RUNE_ATTR main) => RuneRules.born(random, star, RUNE_QUALITY.RQ_LEGEND, main);

    S_RC_CREATE create(Player player, C_RC_CREATE request)
    {
        var now = Fair.enter(player, game);
        if (player.get<RuneCustom>().Getted) throw new Refused(S_RC_CREATE.Types.ERROR_CODE.ALREADY_SELECTED);
        // The school of the running event decides which types can be ordered. Type 0 is refused
        // whatever the table says.
        if (request.Type == 0 || !DBC.runeSchools[now.school].types.Contains(request.Type)) throw new Refused(S_RC_CREATE.Types.ERROR_CODE.WRONG_TYPE);
        if (!DBC.runeMainAttrs.ContainsKey(request.Position)) throw new Refused(S_RC_CREATE.Types.ERROR_CODE.INVALID_SLOT);
        if (!RunecustomSet.attrsOf(request.Position).Contains(request.MainAttr)) throw new Refused(S_RC_CREATE.Types.ERROR_CODE.INVALID_ATTR);
        if (!Fair.pay(player, DBC.loopeventRuneCustomConstants.createCost)) throw new Refused(S_RC_CREATE.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        // Begins from an empty builder: an earlier order that was not taken is overwritten, along
        // with its pending roll.
        player.set(RuneCustom.CreateBuilder().SetType(request.Type).SetPosition(request.Position).SetMainAttr(request.MainAttr)
            .AddRangeExtraAttr(born(request.MainAttr)).Build());
        return S_RC_CREATE.DefaultInstance;
    }

    S_RC_RANDOM_ATTR roll(Player player, C_RC_RANDOM_ATTR request)
    {
        Fair.enter(player, game);
        var order = player.get<RuneCustom>();
        if (order.ExtraAttrCount == 0 || order.Getted) throw new Refused(S_RC_RANDOM_ATTR.Types.ERROR_CODE.CANT_YET);
        // The new set is appended below, so a roll still undecided would end up mixed with the
        // next one.
        if (order.ExtraAttrNewCount > 0) throw new Refused(S_RC_RANDOM_ATTR.Types.ERROR_CODE.NEED_CONFIRM);
        if (!Fair.pay(player, DBC.loopeventRuneCustomConstants.randomSubattrCost)) throw new Refused(S_RC_RANDOM_ATTR.Types.ERROR_CODE.NOT_ENOUGH_POINT);
        var rolled = born(order.MainAttr);
        // ExtraAttr is left as it is, so that choose can still keep the old set.
        player.set(order.ToBuilder().AddRangeExtraAttrNew(rolled).Build());
        return S_RC_RANDOM_ATTR.CreateBuilder().AddRangeNewAttr(rolled).Build();
    }

    static S_RC_CONFIRM_ATTR choose(Player player, C_RC_CONFIRM_ATTR request)
    {
        change(player, order =>
        {
            if (order.ExtraAttrCount == 0) throw new Refused(S_RC_CONFIRM_ATTR.Types.ERROR_CODE.CANT_YET);
            // This also stops an order already taken: take demands that no roll is pending, and
            // roll refuses once Getted is set.
            if (order.ExtraAttrNewCount == 0) throw new Refused(S_RC_CONFIRM_ATTR.Types.ERROR_CODE.NO_NEW_ATTR);
            // The pending set goes either way. It is read from order below, which clearing the
            // builder does not touch.
            var chosen = order.ToBuilder().ClearExtraAttrNew();
            if (request.UseNewAttr) chosen.ClearExtraAttr().AddRangeExtraAttr(order.ExtraAttrNewList);
            return chosen.Build();
        });
        return S_RC_CONFIRM_ATTR.CreateBuilder().SetUseNewAttr(request.UseNewAttr).Build();
    }

    static S_RC_GET take(Player player, C_RC_GET request)
    {
        change(player, order =>
        {
            if (order.Getted) throw new Refused(S_RC_GET.Types.ERROR_CODE.ALREADY_GETTED);
            if (order.ExtraAttrCount == 0) throw new Refused(S_RC_GET.Types.ERROR_CODE.CANT_YET);
            if (order.ExtraAttrNewCount > 0) throw new Refused(S_RC_GET.Types.ERROR_CODE.NEED_CONFIRM);
            player.obtain(made(order));
            return order.ToBuilder().SetGetted(true).Build();
        });
        return S_RC_GET.DefaultInstance;
    }

    /// <summary>
    /// Tells Fair.change how to read and write this game's state, for choose and take alike.
    /// </summary>
    static void change(Player player, Func<RuneCustom, RuneCustom> change) =>
        Fair.change(player, game, static ended => ended.RuneCustom, static (ended, order) => ended.SetRuneCustom(order), change);

    /// <summary>
    /// Needs nothing but the order and rolls nothing. A pending ExtraAttrNew is ignored, which is
    /// why take has it settled first.
    /// </summary>
    public static RuneData made(RuneCustom order) =>
        RuneRules.withBorn(RuneData.CreateBuilder().SetType(order.Type).SetPosition(order.Position).SetStar(star).SetLevel(0).SetMainAttr(order.MainAttr),
            order.ExtraAttrList).Build();
}
