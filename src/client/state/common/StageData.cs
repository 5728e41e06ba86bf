using runtime.battle;
using runtime.monster;

namespace runtime.common;

/// <summary>How far the player has come in a mode whose stages have floors.</summary>
/// <typeparam name="K">What names a stage.</typeparam>
public abstract class StageData<K> where K : notnull
{
    /// <summary>The lent monster for the next battle.</summary>
    public AidInfo? aidInfo;
    /// <summary>The last floor cleared.</summary>
    public readonly Dictionary<K, int> progresses = [];
    /// <summary>Best times in milliseconds by floor.</summary>
    public readonly Dictionary<K, Dictionary<int, int>> records = [];
    readonly Dictionary<K, AutoTactic> tactics = [];
    readonly ProgressMark mark = new();

    public int getFloor(K key) => progresses.GetValueOrDefault(key);

    /// <returns>The largest number for a floor that was never cleared.</returns>
    public int getRecord(K key, int floor) =>
        records.GetValueOrDefault(key) is { } floors && floors.TryGetValue(floor, out int ms) ? ms : int.MaxValue;

    /// <summary>A slower time changes nothing.</summary>
    public void setRecord(K key, int floor, int ms)
    {
        if (!records.TryGetValue(key, out var floors)) records[key] = floors = [];
        floors[floor] = Math.Min(ms, floors.GetValueOrDefault(floor, int.MaxValue));
    }

    /// <summary>Whom automatic play attacks and protects there.</summary>
    public AutoTactic getTactic(K key) => tactics.GetValueOrDefault(key) ?? (tactics[key] = new());

    public void setProgressUpdated(protocol.Message progress) => mark.set(progress);
    /// <summary>True once after the player has come further.</summary>
    public bool isProgressUpdated() => mark.take();
}

/// <summary>The news that the player has come further, for whoever asks first.</summary>
public sealed class ProgressMark
{
    protocol.Message? news;

    public void set(protocol.Message progress) => news = progress;

    public bool take()
    {
        bool isNew = news != null;
        news = null;
        return isNew;
    }
}
