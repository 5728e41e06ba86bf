/// <summary>From now on the content folder is what the server wants it to be.</summary>
public sealed class StartupProc_RewriteFlist : StartupProc
{
    public override void start()
    {
        GameFiles.write(new(found.newFiles, 0));
        setComplete(new StartupProc_LoadDBC());
    }
}
