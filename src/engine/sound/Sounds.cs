using System.Security.Cryptography;
using System.Text;

namespace engine;

/// <summary>Everything that can be heard. Main thread only.</summary>
public static class Sounds
{
    static readonly Dictionary<Guid, SoundEvent> events = [];
    static readonly Dictionary<Guid, SoundSnapshot> snapshots = [];
    static readonly Dictionary<string, SoundGroup> groups = [];
    static readonly Dictionary<string, float> parameters = [];
    /// <summary>What has begun in this frame: several equal sounds at once would only be loud.</summary>
    static readonly HashSet<SoundEvent> begun = [];
    static readonly Random random = new(1);
    static Mixer mixer = new();
    static IAudioOut? device;

    /// <summary>The number of a path such as "event:/ui/click"; empty if no bank has it.</summary>
    public static Guid find(string path)
    {
        var id = numberOf(path);
        return events.ContainsKey(id) || snapshots.ContainsKey(id) ? id : Guid.Empty;
    }

    /// <summary>The number that a path always has, whether or not its bank is loaded.</summary>
    public static Guid numberOf(string path) => new(MD5.HashData(Encoding.UTF8.GetBytes(path)));

    public static Voice make(Guid id) =>
        events.TryGetValue(id, out var sound) ? new(sound, null)
        : snapshots.TryGetValue(id, out var snapshot) ? new(null, snapshot)
        : Voice.none;

    /// <summary>Plays a sound to its end; nothing for an empty or unknown number.</summary>
    public static void once(Guid id)
    {
        if (events.TryGetValue(id, out var sound) && begun.Add(sound)) play(sound);
    }

    /// <summary>Sets a global number, such as the volume of the music. Some sounds end with one.</summary>
    public static void set(string name, float value)
    {
        parameters[name] = value;
        if (value > 0)
            foreach (var sound in events.Values)
                if (sound.until == name) sound.latest?.stop(fade: true);
        foreach (var group in groups.Values)
            if (group.parameter == name) group.volume = Math.Clamp(value, 0, 1);
    }

    /// <summary>Adds the sounds of a bank, of which this is the text, and gives what is wrong with it, or nothing.</summary>
    public static string? addBank(string text, string name)
    {
        var bank = new BankReader(name, groups);
        try
        {
            bank.read(text);
        }
        catch (FormatException e)
        {
            return e.Message;
        }
        foreach (var sound in bank.events) events[numberOf(sound.path)] = sound;
        foreach (var snapshot in bank.snapshots) snapshots[numberOf(snapshot.path)] = snapshot;
        foreach (var group in groups.Values)
            if (parameters.TryGetValue(group.parameter, out float volume)) group.volume = volume;
        return null;
    }

    /// <summary>Computes all short sounds now, on a worker, so that the first click answers at once.</summary>
    public static void prepare()
    {
        if (device == null) return;
        foreach (var sound in events.Values)
            if (!sound.isMusic) sound.prepare();
    }

    /// <summary>Computes a tune on a worker before it is needed.</summary>
    public static void prepare(Guid id)
    {
        if (device != null && events.TryGetValue(id, out var sound)) sound.prepareAhead();
    }

    internal static Playing play(SoundEvent sound)
    {
        sound.latest = new(sound, 1 + (random.NextDouble() * 2 - 1) * sound.vary);
        mixer.start(sound.latest);
        return sound.latest;
    }

    /// <summary>Once a frame: moves snapshots in and out, and lets time pass where there is no device.</summary>
    internal static void advance(IAudioOut? audio, double seconds)
    {
        begun.Clear();
        foreach (var snapshot in snapshots.Values) snapshot.advance(seconds);
        foreach (var group in groups.Values)
        {
            float scale = 1;
            foreach (var snapshot in snapshots.Values) scale *= snapshot.scaleOf(group);
            group.snapshot = scale;
        }
        if (audio != device)
        {
            device = audio;
            audio?.start(mixer.fill);
        }
        if (device == null) mixer.skip(seconds);
    }

    internal static void reset()
    {
        events.Clear();
        begun.Clear();
        snapshots.Clear();
        groups.Clear();
        parameters.Clear();
        mixer = new();
        device = null;
    }
}
