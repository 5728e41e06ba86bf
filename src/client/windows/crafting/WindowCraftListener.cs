using module.service;
using runtime.common;

namespace module.listener;

public sealed class WindowCraftListener : ListenerBase
{
    [Inject] readonly WindowCraft view = null!;
    [Inject] readonly CraftService service = null!;

    public override void start()
    {
        sys.listen(CraftEvent.CRAFT, make);
        sys.listen(CraftEvent.DECOMPOSE_MONSTER, decompose);
        sys.listen(CraftEvent.FUSE_ESSENCE, fuse);
        sys.listen(CraftNotification.DECOMPOSE_MONSTER_RESULT, view.showDecomposeResult);
        sys.listen(CraftNotification.FUSE_ESSENCE_RESULT, view.showFuseResult);
        sys.listen(ShopNotification.REFRESH, view.refreshShopList);
        sys.listen(UserNotification.UPDATE, view.updateCurrency);
    }

    void make(int recipe, int count) => service.makeRune(recipe, count);
    void decompose(int recipe, List<SelectedMonster> monsters) => service.decomposeMonster(recipe, monsters);

    /// <summary>The workshop, which may lie above, does it for itself.</summary>
    void fuse(int recipe, int count)
    {
        if (view.isFront()) service.fuseEssence(recipe, count);
    }
}
