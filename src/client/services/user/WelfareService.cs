using op;
using pb_welfare;

namespace module.service;

/// <summary>Gifts that can be had once in each period. The server says when one begins.</summary>
public sealed class WelfareService : ServiceBase
{
    public override void start()
    {
        recv<S_INIT>(initHandler);
        recv<S_UPDATE>(updateHandler);
        recv<S_GET>(getHandler);
    }

    public void get(int id) => send(OPCODE.WELFARE_C_GET, C_GET.CreateBuilder().SetId(id).Build());

    void initHandler(S_INIT message)
    {
        Runtime.welfare = new();
        count(message.RefreshTimeList);
        foreach (var row in DBC.welfares.Values) Runtime.welfare.items[row.id] = new(row) { isGetted = message.GettedItemList.Contains(row.id) };
    }

    static void count(IReadOnlyList<RefreshTime> times)
    {
        foreach (var time in times) Runtime.welfare.countdowns[time.Type] = Runtime.time.until(time.RefreshUtc);
    }

    void updateHandler(S_UPDATE message)
    {
        if (Runtime.welfare == null) return;
        count(message.RefreshTimeList);
        foreach (var item in Runtime.welfare.items.Values)
            if (message.RefreshTimeList.Any(time => time.Type == item.template.refreshType)) item.isGetted = false;
        sys.dispatch(WelfareNotification.TIME_UPDATE);
        sys.dispatch(WelfareNotification.UPDATE_COUNT);
    }

    void getHandler(S_GET message)
    {
        if (!succeeded(message, message.Result) || !Runtime.welfare.items.TryGetValue(message.Id, out var item)) return;
        item.isGetted = true;
        sys.dispatch(WelfareNotification.GETTED, item);
        sys.dispatch(GetItemNotification.WELFARE, item);
        sys.dispatch(WelfareNotification.UPDATE_COUNT);
    }
}
