using module.service;

namespace module.handler;

/// <summary>Asks who defends for somebody, whatever window wants to know it.</summary>
public sealed class ArenaHandler : HandlerBase
{
    [Inject] readonly ArenaService service = null!;

    public override void start() => sys.listen(ArenaEvent.QUERY_FORMATION, onQueryFormation);

    void onQueryFormation(long userId) => service.query(userId);
}
