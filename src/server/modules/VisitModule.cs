using pb_reward;
using protocol;
using server.game;
using server.modules.quests;
using static pb_reward.S_CHECKIN_COLLECT.Types.ERROR_CODE;

namespace server.modules;

/// <summary>Rewards for coming back: one for each day, by itself, and those of the guest books, which the player takes.</summary>
sealed class VisitModule : IServerModule
{
    public void register(Router router)
    {
        router.tell<Punchin>(static (_, _, after) => after == null ? null : S_PUNCHIN.CreateBuilder().SetPunchin(after).Build());
        router.tell<Checkin>(static (_, _, after) => after == null ? null : S_CHECKIN.CreateBuilder().AddCheckin(after).Build());
        router.on<C_CHECKIN_COLLECT>(collect);
    }

    /// <summary>Guest books lie open twice as long as they have days, for those who miss one.</summary>
    public void welcome(Player player)
    {
        foreach (var book in DBC.checkins.Values)
            player.all<Checkin>().put(book.id, Checkin.CreateBuilder().SetId(book.id).SetDay(0).SetEndUtc(Now.at(Now.today.AddDays(2 * book.durationDay))).Build());
    }

    public IEnumerable<Message> initial(Player player)
    {
        yield return player.get<S_INIT>().ToBuilder().SetPunchin(player.get<Punchin>())
            .AddRangeCheckin(player.all<Checkin>().Select(static book => book.Value).Where(isOpen)).Build();
    }

    static bool isOpen(Checkin book) => Now.seconds < book.EndUtc;

    public void arrive(Player player) => tick(player);

    /// <summary>On each day once.</summary>
    public void tick(Player player)
    {
        var visits = player.get<Punchin>();
        if (Now.seconds < visits.ResetUtc) return;
        int day = visits.Day % DBC.punchins.Count + 1;
        player.set(Punchin.CreateBuilder().SetDay(day).SetResetUtc(Now.tomorrow).SetPunchinNow(true).Build());
        var reward = DBC.punchins[day];
        Goods.give(player, reward.rewardType, reward.rewardParam, reward.rewardCount);
        foreach (var (id, book) in player.all<Checkin>().ToList())
            if (!isOpen(book)) close(player, book);
            else if (book.Day < DBC.checkins[id].durationDay) player.all<Checkin>().put(id, book.ToBuilder().SetDay(book.Day + 1).Build());
    }

    /// <summary>The client has shown the present of the day.</summary>
    public static void seen(Player player) => player.all<Punchin>().put(0, player.get<Punchin>().ToBuilder().SetPunchinNow(false).Build(), silent: true);

    /// <summary>What he has not taken comes by mail.</summary>
    static void close(Player player, Checkin book)
    {
        int[] left = [.. Enumerable.Range(1, book.Day).Except(book.CollectedDayList)];
        if (left.Length == 0 || !DBC.checkins.TryGetValue(book.Id, out var row) || player.user.Level < row.requireLevel) return;
        player.all<Checkin>().put(book.Id, book.ToBuilder().AddRangeCollectedDay(left).Build(), silent: true);
        Prizes.forward(player, row.rewards!.Where(reward => left.Contains(reward.day)));
    }

    static S_CHECKIN_COLLECT collect(Player player, C_CHECKIN_COLLECT request)
    {
        var book = player.all<Checkin>().find(request.Id);
        if (book == null || !isOpen(book)) throw new Refused(INVALID_ID);
        if (request.Day < 1 || request.Day > book.Day) throw new Refused(INVALID_DAY);
        if (book.CollectedDayList.Contains(request.Day)) throw new Refused(ALREADY_COLLECTED);
        if (player.user.Level < DBC.checkins[book.Id].requireLevel) throw new Refused(NOT_ENOUGH_LEVEL);
        player.all<Checkin>().put(book.Id, book.ToBuilder().AddCollectedDay(request.Day).Build(), silent: true);
        var reward = DBC.checkins[book.Id].rewards!.Find(reward => reward.day == request.Day) ?? throw new Refused(INVALID_DAY);
        Goods.give(player, reward.rewardType, reward.rewardParam, reward.rewardCount);
        return S_CHECKIN_COLLECT.CreateBuilder().SetId(book.Id).SetDay(request.Day).Build();
    }
}
