/// <summary>Shows the loading screen, on which all further steps tell what they do.</summary>
public sealed class StartupProc_CreateView : StartupProc
{
    const double logo = 1;

    public override void start()
    {
        DBC.isShenhe = Config.bases.publishType == PUBLISH_TYPE.SHENHE;
        View.init();
        AudioManager.init();
        screen.show(LOADING_SCREEN_TYPE.ONLY_TEXT, true);
        screen.setTouchStart();
        UIClock.invoke(logo, onLogoComplete);
    }

    void onLogoComplete() => setComplete(new StartupProc_CheckNetwork());
}
