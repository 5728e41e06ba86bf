/// <summary>Gives the content folder a list again. Which of its files are right, the comparison with the server's list finds out.</summary>
public sealed class StartupProc_CopyFilelist : StartupProc
{
    public override void start()
    {
        if (attempt(static () => GameFiles.write(GameFiles.readShipped()), onRetry)) setComplete(new StartupProc_RetrieveFlist());
    }

    void onRetry() => setComplete(new StartupProc_CopyFilelist());
}
