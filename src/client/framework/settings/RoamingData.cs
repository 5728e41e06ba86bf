/// <summary>Settings that the server keeps for the account, so that they are the same on every device.</summary>
public abstract class RoamingData : StoredSetting
{
    /// <summary>The texts that the server has, by the names of the classes.</summary>
    public static Dictionary<string, string> serverData = [];

    /// <summary>Reaches the server only if something has changed, so it may be called after every change.</summary>
    public virtual void save()
    {
        beforeSave();
        string text = Json.write(this);
        if (serverData.TryGetValue(entry, out string? sent) && sent == text) return;
        serverData[entry] = text;
        sys.dispatch(UserEvent.SETTING_SAVE, entry, text);
        Log.print($"save roaming data {entry} : {text}");
    }

    public virtual void load()
    {
        read(serverData.GetValueOrDefault(entry));
        afterLoad();
    }

    /// <summary>Runs after each load, also if the server had nothing.</summary>
    protected virtual void afterLoad() { }
    protected virtual void beforeSave() { }
}
