using tests.ui;

namespace module.listener;

/// <summary>Hears what everybody is asked.</summary>
public sealed class WindowHeardListener : ListenerBase
{
    [Inject] readonly WindowsTest.WindowHeard view = null!;

    public override void start() => sys.listen(WindowsTest.question, answer);
    void answer() => WindowsTest.heard.Add($"asked {view.initParam}");
}
