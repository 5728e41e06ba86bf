/*
 * Redraws the deck window's slots and list when REFRESH_LIST is dispatched.
 */
namespace module.listener;

public sealed class WindowDeckListener : ListenerBase
{
    [Inject] readonly WindowDeck view = null!;

    public override void start() => sys.listen(PrepareEvent.REFRESH_LIST, view.refreshList);
}
