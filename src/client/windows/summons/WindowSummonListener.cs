using commdef;
using module.service;

namespace module.listener;

public sealed class WindowSummonListener : ListenerBase
{
    [Inject] readonly WindowSummon view = null!;
    [Inject] readonly SummonService service = null!;

    public override void start()
    {
        sys.listen(SummonEvent.SUMMON_SCROLL, summon);
        sys.listen(SummonEvent.FUSE_PIECE, fuse);
        sys.listen(UserNotification.UPDATE, view.refreshCurrency);
        sys.listen(MonsterNotification.REFRESH, view.refreshCurrency);
        sys.listen(MonsterNotification.BAG_EXTEND, view.refreshCurrency);
        sys.listen(SummonNotification.SCROLL_UPDATE, onScrollUpdate);
        sys.listen(SummonNotification.PIECE_UPDATE, onPieceUpdate);
        sys.listen(SummonNotification.EXCLUSIVE_UPDATE, view.refreshExclusive);
        sys.listen(AddictionNotification.SUMMON_TIMES_CHANGE, view.updateSummonTimes);
        sys.listen(SummonNotification.WISHLIST_UPDATE, view.refreshWish);
        sys.listen(SummonNotification.BOOST_UPDATE, view.refreshBoost);
    }

    void fuse(int piece) => service.fusePiece(piece);
    void onScrollUpdate(int scroll) => view.refreshScrolls();
    void onPieceUpdate(int piece) => view.refreshPieces();

    void summon(int scroll, SCHOOL school) => service.summon(scroll, (int)school, isBoosted(scroll));

    /// <summary>Only the event that the player has switched on, and only while some of its boosts are left.</summary>
    static bool isBoosted(int scroll)
    {
        if (DBC.scrolls[scroll] is { isSpecial: true } or { poolId: >= 1 }) return false;
        return Runtime.flashevent?.getActiveEvent(Setting.user.boostFEId) is { } running && DBC.summonBoosts.TryGetValue(running.template.boostId, out var boost)
            && (boost.maxTimes == 0 || Runtime.summon.boostTimes < boost.maxTimes);
    }
}
