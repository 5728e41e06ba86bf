namespace module.listener;

public sealed class WindowShopListener : ListenerBase
{
    [Inject] readonly WindowShop view = null!;

    public override void start()
    {
        sys.listen(ShopNotification.REFRESH, view.refreshList);
    }
}
