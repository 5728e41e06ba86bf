using module.service;

namespace module.handler;

/// <summary>Asks for what the guild has done to a boss.</summary>
public sealed class GbossHandler : HandlerBase
{
    [Inject] readonly GbossService service = null!;

    public override void start() => sys.listen(GbossEvent.QUERY_SUMMARY, onQuerySummary);

    void onQuerySummary(int bossId) => service.querySummary(bossId);
}
