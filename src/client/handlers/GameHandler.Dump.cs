using runtime.common;

namespace module.handler;

/// <summary>Writes what the player owns into a file, for tools of his own.</summary>
public sealed partial class GameHandler
{
    static void dumpData()
    {
        string path = Path.Combine(Device.dataFolder, $"gfdata_{Runtime.time.utc}.json");
        try
        {
            SafeFile.replace(path, System.Text.Encoding.UTF8.GetBytes(Json.write(GameDataDump.collect())));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            alert(e.Message, null);
            return;
        }
        alert(strutil.param(DBC.text.dump_data_saved_path, path), null);
    }
}
