/// <summary>What Apple tells about a player. The code proves to the game's own sign-in that he is the one.</summary>
public sealed record AppleAccount(string id, string authorizationCode, string nickname = "", string givenName = "", string familyName = "");

/// <summary>The program that signs players in with their Apple account.</summary>
public interface IAppleLogin
{
    void login(Callback<AppleAccount> succeeded, Callback<string> failed);
}
