/// <summary>What one build of the program differs in from another.</summary>
public sealed class BuildConfig
{
    public string configName = "";
    /// <summary>Where the program asks for the list of game servers; the first that answers is taken.</summary>
    public List<string> configURLs = [];
    public bool useAssetBundle = true, fullAssetBuild;
    /// <summary>Goes on with the content that is there, without asking for newer.</summary>
    public bool skipAssetsCheck;
    public bool enableLog;
    public PUBLISH_TYPE publishType;
    public bool testPayment;
    public string userName = "";
    /// <summary>Shows on the screen that this build speaks with the real servers.</summary>
    public bool connectExternal;
    /// <summary>Takes the server with this id, whatever the others say; 0 for none.</summary>
    public int fixedServerId;
}
