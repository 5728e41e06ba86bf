namespace engine;

/// <summary>Something that can be heard under a path, as a bank describes it.</summary>
sealed class SoundEvent(string path, SoundGroup group)
{
    public readonly string path = path;
    public readonly SoundGroup group = group;
    public float volume = 1;
    /// <summary>Each playing differs in pitch by up to this part, so that repeated sounds do not tire.</summary>
    public float vary;
    public bool loops;
    /// <summary>Takes a moment to be computed, and is not needed as soon as somebody clicks.</summary>
    public bool isMusic;
    public double fadeOut = 0.05;
    /// <summary>The global number that ends it, when that is set to more than nothing.</summary>
    public string? until;
    /// <summary>What has begun last.</summary>
    public Playing? latest;
    /// <summary>Where music was when it stopped: it goes on from there.</summary>
    public double place;
    public required Func<Sample> make;

    /// <summary>Lets one after the other be computed, since each tune takes up to eighty megabytes until it is finished.</summary>
    static readonly TaskFactory<Sample> turns = new(new ConcurrentExclusiveSchedulerPair().ExclusiveScheduler);

    Task<Sample>? sample;

    /// <summary>Computed once, on a worker; nobody waits for it.</summary>
    public Task<Sample> prepare() => sample ??= Task.Run(make);

    /// <summary>The same for what is heard later: it waits for its turn.</summary>
    public void prepareAhead() => sample ??= turns.StartNew(make);

    /// <summary>A tune takes 18 MB and a third of a second: what nobody hears is computed anew.</summary>
    public void forget() => sample = null;
}
