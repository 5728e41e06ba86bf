/// <summary>What TapTap tells about a player. The key proves to the game's own sign-in that he is the one.</summary>
public sealed record TapTapAccount(string openId, string name, string keyId, string macKey);

/// <summary>The program that signs players in with their TapTap account.</summary>
public interface ITapTapLogin
{
    void init(string clientId, string clientToken, bool isChina, bool logging);

    /// <param name="failed">Hears why; nothing if the player has turned back.</param>
    void login(string[] scopes, Callback succeeded, Callback<string?> failed);

    void getCurrentAccount(Callback<TapTapAccount> succeeded, Callback<string?> failed);
}
