using System.Diagnostics;

/// <summary>Reads all tables in the player's language.</summary>
public sealed class StartupProc_LoadDBC : StartupProc
{
    public override void start()
    {
        screen.setText(DBC.getBootText("reading_data"));
        var clock = Stopwatch.StartNew();
        try
        {
            DBC.init(Setting.device.lang);
            DBC.initSensitive();
            DBC.initNames();
            if (Config.server.is_china) DBC.addSensitiveCN();
        }
        catch (Exception e)
        {
            engine.Log.error("The tables cannot be read", e);
            ask("reading_data_failed", e.Message, onRetry);
            return;
        }
        Log.print("dbc cost:" + clock.ElapsedMilliseconds);
        Setting.initRoaming();
        Network.preprocess();
        setComplete(new StartupProc_ReadAssetbundle());
    }

    /// <summary>The files may be damaged, so the folder is filled again from the start.</summary>
    void onRetry()
    {
        StartupProc_InitAssetsFolder.forget();
        AssetBundleLoader.release("dbc");
        setComplete(new StartupProc_InitAssetsFolder());
    }
}
