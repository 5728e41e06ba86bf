using module.service;

namespace module.handler;

/// <summary>Gets what is missing when the player wants to see a monster of somebody's team.</summary>
public sealed class WalkthroughHandler : HandlerBase
{
    [Inject] readonly WalkthroughService service;

    public override void start() => sys.listen(WalkthroughEvent.QUERY_DETAIL, onQueryDetail);

    void onQueryDetail(long recordId) => service.queryDetail(recordId);
}
