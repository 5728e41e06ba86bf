namespace setting.game;

/// <summary>Who signed in on this device.</summary>
public sealed class AccountSetting : LocalData
{
    public LOGIN_METHOD method;
    /// <summary>In lower case; empty if nobody is signed in. Beside it, as it was written.</summary>
    public string? account, displayAccount;
    public string? nickname, channel;
    /// <summary>Opens the session, with the time that came with it.</summary>
    public string? token;
    public long utc;

    /// <summary>The server that the player has named, if any: who signs in there stays signed in at home.</summary>
    public static string? server { get; set; }

    protected override string entry => server == null ? base.entry : $"{base.entry} {server}";
    protected override bool secret => true;

    public void setAccount(string name) => (displayAccount, account) = (name, name.ToLowerInvariant());

    /// <summary>Nobody is signed in any more. Whoever logs the player out saves that.</summary>
    public void reset()
    {
        method = LOGIN_METHOD.NONE;
        channel = LOGIN_CHANNEL.GUEST;
        utc = 0;
        account = displayAccount = nickname = token = null;
    }
}
