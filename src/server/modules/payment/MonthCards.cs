using pb_kept;
using pb_payment;
using server.game;

namespace server.modules.payment;

/// <summary>Cards that bring a letter on each day that they last, and some luck.</summary>
static class MonthCards
{
    const int shareText = 4;

    /// <summary>The first share comes at once.</summary>
    public static void begin(Player player, int id)
    {
        var state = player.get<S_INIT>();
        long end = Now.at(Now.today.AddDays(DBC.subscribes[id].durationDays));
        player.set(state.ToBuilder().ClearSubscribe().AddRangeSubscribe(state.SubscribeList.Where(card => card.Id != id))
            .AddSubscribe(Subscribe.CreateBuilder().SetId(id).SetExpireUtc(end)).Build());
        player.all<MonthCard>().put(id, MonthCard.CreateBuilder().SetId(id).SetDay(Now.day - 1).Build());
        share(player);
    }

    /// <summary>What was missed comes together in one letter, and cards end when their time is over.</summary>
    public static void share(Player player)
    {
        var state = player.get<S_INIT>();
        foreach (var card in state.SubscribeList)
        {
            int last = player.all<MonthCard>().find(card.Id)?.Day ?? Now.day;
            int today = Math.Min(Now.day, Now.dayOf(card.ExpireUtc) - 1);
            if (today <= last) continue;
            MailModule.send(player, shareText, DBC.subscribes[card.Id].items.Where(static item => item.count > 0)
                .Select(item => MailModule.item(item.type, item.param, item.count * (today - last))));
            player.all<MonthCard>().put(card.Id, MonthCard.CreateBuilder().SetId(card.Id).SetDay(today).Build());
        }
        if (state.SubscribeList.Any(isOver))
            player.set(state.ToBuilder().ClearSubscribe().AddRangeSubscribe(state.SubscribeList.Where(static card => !isOver(card))).Build());
    }

    static bool isOver(Subscribe card) => card.ExpireUtc <= Now.seconds;

    public static bool isRunning(Player player, int id) => player.get<S_INIT>().SubscribeList.Any(card => card.Id == id && !isOver(card));

    /// <summary>By how many percent more is found.</summary>
    public static int luck(Player player) =>
        player.get<S_INIT>().SubscribeList.Where(static card => !isOver(card)).Sum(static card => DBC.subscribes.GetValueOrDefault(card.Id)?.mfRateUp ?? 0);
}
