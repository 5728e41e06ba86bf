/// <summary>The program of the service in which players write to the support team.</summary>
public interface ISupportDesk
{
    bool logging { set; }

    /// <summary>Some countries have an office of their own, which must be asked for before the start.</summary>
    void addCountry(string code);

    /// <param name="ready">Hears whether it has started, and what there is to say about that.</param>
    void start(string key, string domain, string appId, string language, Callback<bool, string> ready);

    void setUserInfo(string userId, string userName, string serverId);
    void ResetUserInfo();
    void UpdateSDKLanguage(string language);

    /// <param name="arrived">Hears how many answers the player has not read yet.</param>
    void countReplies(Callback<int> arrived);

    void open(string entrance);
}
