namespace engine;

/// <summary>A sound or a snapshot that somebody holds: it can be started, stopped and let go.</summary>
public sealed class Voice
{
    readonly SoundEvent? sound;
    readonly SoundSnapshot? snapshot;
    Playing? playing;

    internal Voice(SoundEvent? sound, SoundSnapshot? snapshot) => (this.sound, this.snapshot) = (sound, snapshot);

    /// <summary>False for an unknown sound and after <see cref="release"/>.</summary>
    public bool valid { get; private set; } = true;

    public bool plays => playing is { ended: false };

    internal static Voice none { get; } = new(null, null) { valid = false };

    /// <summary>Plays from the beginning.</summary>
    public void start()
    {
        if (!valid) return;
        if (snapshot != null) snapshot.on = true;
        if (sound == null) return;
        stop(fade: false);
        playing = Sounds.play(sound);
    }

    public void stop(bool fade)
    {
        if (!valid) return;
        if (snapshot != null && fade) snapshot.on = false;
        else snapshot?.leave();
        playing?.stop(fade);
    }

    /// <summary>Lets it stand still, or go on from there.</summary>
    public void wait(bool value) => playing?.waits = value;

    /// <summary>Lets it go; what plays goes on to its end.</summary>
    public void release() => valid = false;
}
