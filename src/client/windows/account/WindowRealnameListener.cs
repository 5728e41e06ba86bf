using module.service;

namespace module.listener;

public sealed class WindowRealnameListener : ListenerBase
{
    [Inject] readonly WindowRealname view = null!;
    [Inject] readonly AddictionService service = null!;

    public override void start()
    {
        sys.listen(AddictionEvent.BIND_INFO, onBindInfo);
        sys.listen(AddictionNotification.BIND_SUCCESS, bindSuccessHandler);
    }

    void onBindInfo(string name, string cardNum) => service.bind(name, cardNum);
    void bindSuccessHandler() => view.onBindSuccess();
}
