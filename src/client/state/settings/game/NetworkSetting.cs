namespace setting.game;

public sealed class NetworkSetting : LocalData
{
    /// <summary>The chosen game server; 0 for none.</summary>
    public int serverId;

    public void reset()
    {
        serverId = 0;
        save();
    }
}
