using commdef;
using pb_reward;
using pb_welfare;
using protocol;
using server.game;
using S_INIT = pb_welfare.S_INIT;

namespace server.modules;

/// <summary>Gifts without a reason: once in a day, a week or a month, for a code, and for reading a page.</summary>
sealed class WelfareModule : IServerModule
{
    /// <summary>The notice board tells it. Players write it in capital letters.</summary>
    public const string code = "LAMPLIGHT";

    const int codeText = 5, gold = 30000, cells = 3;
    const string zone = "local";

    public void register(Router router)
    {
        router.tell<S_INIT>(static (_, before, after) => after!.RefreshTimeList.Except(before?.RefreshTimeList ?? []).ToList() is { Count: > 0 } renewed
            ? S_UPDATE.CreateBuilder().AddRangeRefreshTime(renewed).Build() : null);
        router.on<C_GET>(take);
        router.on<C_COUPON_REDEEM>(redeem);
        router.on<C_GET_URL_REWARD>(thankReader);
    }

    public void arrive(Player player) => tick(player);

    public IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>();
    }

    /// <summary>When a period is over, all its gifts can be taken again.</summary>
    public void tick(Player player)
    {
        var state = player.get<S_INIT>();
        var running = state.RefreshTimeList.Where(static time => time.RefreshUtc > Now.seconds).ToList();
        if (running.Count == ends.Count) return;
        bool isRunning(WELFARE_REFRESH_TYPE type) => running.Exists(time => time.Type == type);
        player.set(S_INIT.CreateBuilder().AddRangeRefreshTime(running)
            .AddRangeRefreshTime(ends.Where(end => !isRunning(end.Key))
                .Select(static end => RefreshTime.CreateBuilder().SetType(end.Key).SetRefreshUtc(end.Value()).Build()))
            .AddRangeGettedItem(state.GettedItemList.Where(id => DBC.welfares.TryGetValue(id, out var gift) && isRunning(gift.refreshType))).Build());
    }

    static readonly Dictionary<WELFARE_REFRESH_TYPE, Func<long>> ends = new()
    {
        [WELFARE_REFRESH_TYPE.WRT_DAILY] = static () => Now.tomorrow,
        [WELFARE_REFRESH_TYPE.WRT_WEEKLY] = static () => Now.nextWeek,
        [WELFARE_REFRESH_TYPE.WRT_MONTHLY] = static () => Now.nextMonth,
    };

    static S_GET take(Player player, C_GET request)
    {
        var state = player.get<S_INIT>();
        var gift = DBC.welfares.GetValueOrDefault(request.Id) ?? throw new Refused(S_GET.Types.ERROR_CODE.INVALID_ID);
        if (state.GettedItemList.Contains(gift.id)) throw new Refused(S_GET.Types.ERROR_CODE.ALREADY_GETTED);
        player.set(state.ToBuilder().AddGettedItem(gift.id).Build());
        Goods.give(player, gift.rewardType, gift.rewardParam, gift.rewardCount);
        return S_GET.CreateBuilder().SetId(gift.id).Build();
    }

    static S_COUPON_REDEEM redeem(Player player, C_COUPON_REDEEM request)
    {
        if (request.Code != code) throw new Refused(S_COUPON_REDEEM.Types.ERROR_CODE.COUPON_NOT_EXISTS);
        var used = player.all<C_COUPON_REDEEM>();
        if (used.Any(known => known.Value.Equals(request))) throw new Refused(S_COUPON_REDEEM.Types.ERROR_CODE.COUPON_USED);
        used.put(player.newId(), request);
        MailModule.send(player, codeText, MailModule.item(MAIL_ITEM_TYPE.MI_SCROLL, DBC.constants.accountBindRewardScroll, 1),
            MailModule.item(MAIL_ITEM_TYPE.MI_GOLD, 0, gold), MailModule.item(MAIL_ITEM_TYPE.MI_BATTERY, 0, cells));
        return S_COUPON_REDEEM.DefaultInstance;
    }

    /// <summary>Whether the page was read is up to the reader.</summary>
    static S_GET_URL_REWARD thankReader(Player player, C_GET_URL_REWARD request)
    {
        if (DBC.urlRewards.GetValueOrDefault(request.Id) is not { server: zone } page) throw new Refused(S_GET_URL_REWARD.Types.ERROR_CODE.INVALID_ID);
        var claims = player.get<pb_reward.S_INIT>();
        if (claims.UrlRewardClaimedList.Contains(page.id)) throw new Refused(S_GET_URL_REWARD.Types.ERROR_CODE.ALREADY_CLAIMED);
        player.set(claims.ToBuilder().AddUrlRewardClaimed(page.id).Build());
        Goods.give(player, page.rewardType, page.rewardParam, page.rewardCount);
        return S_GET_URL_REWARD.CreateBuilder().SetId(page.id).Build();
    }
}
