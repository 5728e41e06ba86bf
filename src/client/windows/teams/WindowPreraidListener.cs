using commdef;
using module.service;

namespace module.listener;

public sealed class WindowPreraidListener : HuntListener
{
    [Inject] readonly WindowPreraid view = null!;
    [Inject] readonly RaidService service = null!;

    public override void start()
    {
        follow(view);
        sys.listen(PrepareEvent.ENTER_RAID, enterRaid);
        sys.listen(PrepareEvent.REPEAT_RAID, repeatRaid);
    }

    void enterRaid(SCHOOL school, DIFFICULTY difficulty, bool useCharm) => service.enter(school, difficulty, useCharm);
    void repeatRaid(SCHOOL school, DIFFICULTY difficulty, bool useCharm) => service.continuousStart(school, difficulty, useCharm, false);
}
