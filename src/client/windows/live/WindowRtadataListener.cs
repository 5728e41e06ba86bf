using module.service;

namespace module.listener;

public sealed class WindowRtadataListener : ListenerBase
{
    [Inject] readonly RTAStatsService statusService = null!;
    [Inject] readonly RTAService service = null!;
    [Inject] readonly WindowRtadata view = null!;

    public override void start()
    {
        sys.listen(RTADataEvent.QUERY_MONSTER_DATA, onQueryMonsterData);
        sys.listen(RTADataEvent.QUERY_PLAYER_RANK, onQueryPlayerData);
        sys.listen(RTANotification.REPLAY_RETRIEVE, view.showMyBattles);
        sys.listen(RTADATANotification.RANK_DATA_RETRIVED, view.showPlayerData);
        sys.listen(RTADATANotification.MONSTER_DATA_RETRIVED, view.showMonsterData);
    }

    void onQueryMonsterData() => statusService.queryMonster();
    void onQueryPlayerData() => service.queryRank();
}
