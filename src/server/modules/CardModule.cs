/*
 * Spends cards and turns them into buffs that run for a time, for a number of battles, or both.
 * Each handler checks that a card is there, takes one away, and calls extend, which works out the
 * new end and passes it to put. put stores the buff on the user and tells the client. countBattle
 * uses up counted buffs after a battle, and endBuffs clears out those no longer active.
 */
using commdef;
using pb_user;
using server.game;
using server.modules.battles;

namespace server.modules;

/// <summary>Cards that help the player for some time.</summary>
sealed class CardModule : IServerModule
{
    public void register(Router router)
    {
        router.on<C_USE_CARD>(useCard);
        router.on<C_USE_EXP_CARD>(static (player, _) =>
        {
            if (player.user.DoubleExpCard < 1) throw new Refused(S_USE_EXP_CARD.Types.ERROR_CODE.NOT_ENOUGH_EXP_CARD);
            player.change(user => user.DoubleExpCard--);
            study(player);
            return S_USE_EXP_CARD.DefaultInstance;
        });
        router.on<C_USE_UNEQUIP_CARD>(static (player, _) =>
        {
            if (player.user.FreeUnequipCard < 1) throw new Refused(S_USE_UNEQUIP_CARD.Types.ERROR_CODE.NOT_ENOUGH_UNEQUIP_CARD);
            player.change(user => user.FreeUnequipCard--);
            extend(player, idOf(USERBUFF_TYPE.UBT_FREE_UNEQUIP), DBC.constants.freeUnequipDurationHour * timeutil.HOUR_SECOND);
            return S_USE_UNEQUIP_CARD.DefaultInstance;
        });
    }

    /// <summary>The candle burns from now on.</summary>
    public static void study(Player player) => extend(player, idOf(USERBUFF_TYPE.UBT_DOUBLE_EXP), DBC.constants.doubleExpDurationHour * timeutil.HOUR_SECOND);

    static S_USE_CARD useCard(Player player, C_USE_CARD request)
    {
        if (!DBC.usercards.TryGetValue(request.Id, out var card)) throw new Refused(S_USE_CARD.Types.ERROR_CODE.INVALID_CARD_ID);
        var user = player.user;
        // Looks for a place that still has cards, since a used-up card stays in the list with a
        // count of 0. FindIndex gives -1 when there is none.
        int place = user.CardList.ToList().FindIndex(held => held.Id == request.Id && held.Count > 0);
        if (place < 0) throw new Refused(S_USE_CARD.Types.ERROR_CODE.NO_CARD);
        player.change(user => user.SetCard(place, user.GetCard(place).ToBuilder().SetCount(user.GetCard(place).Count - 1)));
        extend(player, card.buffId, card.durationSecond, card.durationCount);
        return S_USE_CARD.CreateBuilder().SetId(request.Id).Build();
    }

    /// <summary>
    /// Finds the buff's id by its type in the table; First throws if no row has that type.
    /// </summary>
    static int idOf(USERBUFF_TYPE type) => DBC.userbuffs.Values.First(buff => buff.type == type).id;

    /// <summary>A second card of a kind lasts when the first one has ended.</summary>
    static void extend(Player player, int buffId, int seconds, int times = 0)
    {
        // Only a buff that is still active is prolonged. With the time at 900 and an old end at
        // 1000, 3600 seconds more end at 4600; without a running buff they end at 4500. Battles
        // add up likewise: 2 left and 3 new make 5.
        var running = player.user.UserbuffList.FirstOrDefault(buff => buff.Id == buffId && Player.isActive(buff));
        var buff = Userbuff.CreateBuilder().SetId(buffId).SetValue(DBC.userbuffs[buffId].valuePct);
        // A limit of 0 is left unset, so a card without seconds gives a buff without an end time,
        // and one without battles a buff without a count.
        if (seconds > 0) buff.SetEndTime(Math.Max(running?.EndTime ?? 0, Now.seconds) + seconds);
        if (times > 0) buff.SetEndCount((running?.EndCount ?? 0) + times);
        put(player, buff.Build());
    }

    /// <summary>
    /// Drops the old buff of the same id and adds the changed one at the end, so an id is listed
    /// once after this.
    /// </summary>
    static void put(Player player, Userbuff changed)
    {
        player.change(user => user.ClearUserbuff().AddRangeUserbuff(player.user.UserbuffList.Where(old => old.Id != changed.Id)).AddUserbuff(changed));
        player.tell(S_USERBUFF_UPDATE.CreateBuilder().SetUserbuff(changed).Build());
    }

    /// <summary>What has ended promises nothing any more.</summary>
    public static void endBuffs(Player player)
    {
        // The ended buffs are listed before the change, because afterwards the user no longer has
        // them and their ids could not be told to the client.
        var ended = player.user.UserbuffList.Where(static buff => !Player.isActive(buff)).ToList();
        if (ended.Count == 0) return;
        player.change(user => user.ClearUserbuff().AddRangeUserbuff(player.user.UserbuffList.Where(Player.isActive)));
        foreach (var buff in ended) player.tell(S_USERBUFF_REMOVE.CreateBuilder().SetId(buff.Id).Build());
    }

    /// <summary>Some last for a number of battles, and this was one that profited.</summary>
    public static void countBattle(Player player, SCHOOL school, BATTLE_TYPE kind)
    {
        // ToList takes a copy, as put replaces the user's buffs while the loop runs.
        foreach (var buff in player.user.UserbuffList.Where(static buff => buff.EndCount > 0).ToList())
            if (DBC.userbuffs.GetValueOrDefault(buff.Id) is { } row && row.contains(kind) && Terms.bringsLuck(row, school, kind))
                put(player, buff.ToBuilder().SetEndCount(buff.EndCount - 1).Build());
        // Runs after the counting, so that a buff whose last battle this was can be cleared at
        // once.
        endBuffs(player);
    }
}
