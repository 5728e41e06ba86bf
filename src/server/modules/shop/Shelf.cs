/*
 * Keeps count of what a player has bought in each shop and refuses what goes beyond a limit. The
 * counts lie in the player's S_INIT; a Shelf holds only the functions that read one of its lists,
 * write it back and make the client's update. A purchase goes through count, which adds to the old
 * record and hands the new one to put, and put stores the list before it tells the client. A
 * record past its refresh time counts as zero at once, and renew writes that down afterwards.
 */
using commdef;
using pb_shop;
using protocol;
using server.game;
using static pb_shop.S_DIAMONDSHOP_BUY.Types.ERROR_CODE;

namespace server.modules.shop;

/// <summary>One of the shops: how often somebody has bought each of its goods, and how his client hears of it.</summary>
sealed record Shelf(Func<S_INIT, IReadOnlyList<BuyRecord>> read, Func<S_INIT.Builder, IEnumerable<BuyRecord>, S_INIT.Builder> write, Func<BuyRecord, Message> tell)
{
    /// <summary>
    /// The second function must clear before it adds, as AddRange appends and the old records would
    /// stay beside the new. The other shelves follow this pattern with lists and updates of their
    /// own.
    /// </summary>
    public static readonly Shelf diamond = new(static shops => shops.DiamondshopBuyRecordList,
        static (shops, records) => shops.ClearDiamondshopBuyRecord().AddRangeDiamondshopBuyRecord(records),
        static record => S_DIAMONDSHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
    public static readonly Shelf glory = new(static shops => shops.ArenashopBuyRecordList,
        static (shops, records) => shops.ClearArenashopBuyRecord().AddRangeArenashopBuyRecord(records),
        static record => S_ARENASHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
    public static readonly Shelf guild = new(static shops => shops.GuildshopBuyRecordList,
        static (shops, records) => shops.ClearGuildshopBuyRecord().AddRangeGuildshopBuyRecord(records),
        static record => S_GUILDSHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
    public static readonly Shelf duel = new(static shops => shops.RtashopBuyRecordList,
        static (shops, records) => shops.ClearRtashopBuyRecord().AddRangeRtashopBuyRecord(records),
        static record => S_RTASHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
    public static readonly Shelf token = new(static shops => shops.TokenshopBuyRecordList,
        static (shops, records) => shops.ClearTokenshopBuyRecord().AddRangeTokenshopBuyRecord(records),
        static record => S_TOKENSHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
    public static readonly Shelf essence = new(static shops => shops.EssenceshopBuyRecordList,
        static (shops, records) => shops.ClearEssenceshopBuyRecord().AddRangeEssenceshopBuyRecord(records),
        static record => S_ESSENCESHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
    public static readonly Shelf supply = new(static shops => shops.EventshopBuyRecordList,
        static (shops, records) => shops.ClearEventshopBuyRecord().AddRangeEventshopBuyRecord(records),
        static record => S_EVENTSHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
    public static readonly Shelf point = new(static shops => shops.PointshopBuyRecordList,
        static (shops, records) => shops.ClearPointshopBuyRecord().AddRangePointshopBuyRecord(records),
        static record => S_POINTSHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
    public static readonly Shelf flash = new(static shops => shops.FlashshopBuyRecordList,
        static (shops, records) => shops.ClearFlashshopBuyRecord().AddRangeFlashshopBuyRecord(records),
        static record => S_FLASHSHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());
    public static readonly Shelf festival = new(static shops => shops.FestivalBuyRecordList,
        static (shops, records) => shops.ClearFestivalBuyRecord().AddRangeFestivalBuyRecord(records),
        static record => S_FESTIVALSHOP_UPDATE.CreateBuilder().AddBuyRecord(record).Build());

    /// <summary>
    /// Static fields are set from top to bottom, so this has to stay below the shelves or it would
    /// hold nulls. A shelf missing here would be passed over by renew.
    /// </summary>
    static readonly Shelf[] all = [diamond, glory, guild, duel, token, essence, supply, point, flash, festival];

    /// <summary>Refuses it if the player has had all that he may have for now.</summary>
    /// <param name="most">0 if there is no limit.</param>
    public void count(Player player, int id, SHOP_BUY_LIMIT limit, int most, int times = 1)
    {
        var shops = player.get<S_INIT>();
        var known = read(shops).FirstOrDefault(record => record.Id == id);
        // A record whose time is over counts as none. With a limit of 3 and 2 bought, one more
        // makes 3 and passes, while two more make 4 and are refused before anything is stored.
        int bought = times + (known == null || isOver(known) ? 0 : known.BuyCount);
        if (most > 0 && bought > most) throw new Refused(COUNT_LIMIT);
        var counted = BuyRecord.CreateBuilder().SetId(id).SetBuyCount(bought);
        // Without a next renewal the record has no refresh time, so renew passes it by and it
        // takes forget to set it back.
        if (Now.renewal(limit) is { } next) counted.SetRefreshUtc(next);
        put(player, shops, known, counted.Build());
    }

    public int bought(Player player, int id) => read(player.get<S_INIT>()).FirstOrDefault(record => record.Id == id && !isOver(record))?.BuyCount ?? 0;

    /// <summary>Of several pieces, where each one makes the next dearer.</summary>
    public static long price(int first, int more, int bought, int count) => count * (first + (long)bought * more) + (long)count * (count - 1) / 2 * more;

    /// <summary>An event has ended. Only what has days of its own to be counted anew goes on.</summary>
    /// <param name="isOver">The goods of that event, if others stand on the same shelf.</param>
    public void forget(Player player, Func<int, bool>? isOver = null)
    {
        // Without a function the comparison is null != false, so the goods are not narrowed down.
        // The S_INIT is fetched again for each put, as an older one would bring back the counts
        // just cleared.
        foreach (var record in read(player.get<S_INIT>()).Where(record => !record.HasRefreshUtc && record.BuyCount > 0 && isOver?.Invoke(record.Id) != false).ToList())
            put(player, player.get<S_INIT>(), record, BuyRecord.CreateBuilder().SetId(record.Id).SetBuyCount(0).Build());
    }

    void put(Player player, S_INIT shops, BuyRecord? before, BuyRecord after)
    {
        // Leaving out the old record keeps one for each id; before is null on a first purchase.
        // The whole S_INIT is stored, so shops has to be the current one.
        player.set(write(shops.ToBuilder(), read(shops).Where(record => record != before).Append(after)).Build());
        player.tell(tell(after));
    }

    static bool isOver(BuyRecord record) => record.HasRefreshUtc && record.RefreshUtc <= Now.seconds;

    /// <summary>Clients never count anew by themselves, so they are told as soon as the time has come.</summary>
    public static void renew(Player player)
    {
        // The new record has no refresh time, so isOver no longer holds for it and the next call
        // does not tell the client again.
        foreach (var shelf in all)
            foreach (var record in shelf.read(player.get<S_INIT>()).Where(isOver).ToList())
                shelf.put(player, player.get<S_INIT>(), record, BuyRecord.CreateBuilder().SetId(record.Id).SetBuyCount(0).Build());
    }
}
