/// <summary>Settings that stay on this device.</summary>
public abstract class LocalData : StoredSetting
{
    /// <summary>Holds something that nobody else may read.</summary>
    protected virtual bool secret => false;

    public virtual void save()
    {
        Prefs.set(entry, Json.write(this), secret);
        Prefs.save();
    }

    public virtual void load() => read(Prefs.text(entry));

    /// <summary>Deletes the stored text; the settings in memory stay.</summary>
    public void clear()
    {
        Prefs.remove(entry);
        Prefs.save();
    }
}
