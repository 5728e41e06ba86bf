/*
 * Passes the confirmed wishes from the window to SummonService, and closes the window on
 * WISHLIST_UPDATE rather than when the request is sent.
 */
using module.service;

namespace module.listener;

public sealed class WindowWishlistListener : ListenerBase
{
    [Inject] readonly WindowWishlist view = null!;
    [Inject] readonly SummonService service = null!;

    public override void start()
    {
        sys.listen(SummonEvent.SET_WISHLIST, onWish);
        sys.listen(SummonNotification.WISHLIST_UPDATE, view.close);
    }

    void onWish(List<int> templates) => service.setWishlist(templates);
}
