using op;
using pb_walkthr;
using protocol;
using runtime.walkthrough;

namespace module.service;

/// <summary>How others have cleared a stage. Where lists are long the last one is shown again for a while.</summary>
public sealed partial class WalkthroughService : ServiceBase
{
    static Data kept => Runtime.walkthrough;

    public override void start()
    {
        Runtime.walkthrough = new();
        listenToDungeons();
        listenToBosses();
        recv<S_QUERY_DETAIL>(queryDetailHandler);
    }

    /// <summary>All monsters of a record, with what they wear.</summary>
    public void queryDetail(long id) => send(OPCODE.WALKTHR_C_QUERY_DETAIL, C_QUERY_DETAIL.CreateBuilder().SetId(id).Build());

    static void queryDetailHandler(S_QUERY_DETAIL answer)
    {
        if (succeeded(answer, answer.Result) && answer.HasDetail) kept.getRecord(answer.Detail.Id)?.applyDetail(answer.Detail);
    }

    /// <summary>Asks the server only if nobody has asked for the same a moment ago.</summary>
    void query(WalkthroughList? last, string notification, OPCODE opcode, Message request)
    {
        if (last is { queryCountdown.remainSecond: > 0 }) sys.dispatch(notification, last);
        else send(opcode, request);
    }

    /// <summary>Tells the views what has come. A record that is there already is replaced.</summary>
    static WalkthroughList take<M>(string notification, IReadOnlyList<M> summaries, Func<M, WalkthroughRecord> read) where M : notnull
    {
        var list = new WalkthroughList();
        foreach (var record in Received.read(summaries, read))
        {
            kept.records[record.id] = record;
            list.records.Add(record.id);
        }
        sys.dispatch(notification, list);
        return list;
    }
}
