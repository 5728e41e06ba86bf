using runtime.login;

/// <summary>Signs a player in with his Apple account and hands on what proves it.</summary>
public static class AppleSignIn
{
    /// <summary>Put in by machines that have the program; there is none for other desktops.</summary>
    public static IAppleLogin? service;

    public static void LoginToApple() => service!.login(onSignIn, onFailed);

    static void onSignIn(AppleAccount account)
    {
        Log.print("Sign-in with Apple successfully done.");
        sys.dispatch(LoginEvent.APPLE_SIGN_IN, Json.write(new SNSVerifyData { id = account.id, nickname = getNickname(account), token = account.authorizationCode }));
    }

    /// <summary>The player decides there what he tells of his name.</summary>
    static string getNickname(AppleAccount account) => account.nickname != "" ? account.nickname : account.givenName != "" ? account.givenName : account.familyName;

    static void onFailed(string reason) => Log.printWarning("Sign-in with Apple error. Message: " + reason);
}
