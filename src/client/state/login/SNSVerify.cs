namespace runtime.login;

/// <summary>Who the player is to another service, as JSON with these names.</summary>
public sealed class SNSVerifyData { public string id = "", nickname = "", token = "", device_id = "", method = "", mac_key = ""; }

/// <summary>What the game's own sign-in says to it.</summary>
public sealed class SNSVerifyResult
{
    public bool success;
    public string reason = "", account = "", token = "", nickname = "", channel = "";
    public long utc;
}
