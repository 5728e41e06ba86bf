using module.service;

namespace module.listener;

public sealed class WindowPreriftListener : HuntListener
{
    [Inject] readonly WindowPrerift view = null!;
    [Inject] readonly RiftService service = null!;

    public override void start()
    {
        follow(view);
        sys.listen(PrepareEvent.ENTER_RIFT, enterRift);
        sys.listen(PrepareEvent.REPEAT_RIFT, repeatRift);
    }

    void enterRift(int bossId, bool useCharm) => service.enter(bossId, useCharm);
    void repeatRift(int bossId, bool useCharm) => service.continuousStart(bossId, useCharm, false);
}
