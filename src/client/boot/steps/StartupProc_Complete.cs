/// <summary>Everything is there: the player may sign in.</summary>
public sealed class StartupProc_Complete : StartupProc
{
    public override void start()
    {
        FMODBankLoader.loadAllBanks();
        MonsterHelper.init();
        screen.show(LOADING_SCREEN_TYPE.ONLY_TEXT, true);
        screen.setText("");
        View.open(WINDOW_ID.LOGIN);
        setComplete(null);
    }
}
