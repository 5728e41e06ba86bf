using module.service;

namespace module.handler;

/// <summary>Starts a battle to try a monster.</summary>
public sealed class DemoHandler : HandlerBase
{
    [Inject] readonly DemoService service;

    public override void start() => sys.listen(PrepareEvent.ENTER_DEMO, onEnterDemo);

    void onEnterDemo(int templateId) => service.start(templateId);
}
