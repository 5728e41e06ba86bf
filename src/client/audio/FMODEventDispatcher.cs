/// <summary>A sound that comes some seconds after its node has appeared.</summary>
public sealed record FMODDelayEvent(float time, Guid evt);

/// <summary>Plays sounds one after another as soon as its node is shown. In a battle they keep to the speed of the battle.</summary>
[Templated]
public sealed class FMODEventDispatcher : Component
{
    /// <summary>In percent, outside of battles.</summary>
    public static int speed = 100;

    /// <summary>In the order of their times.</summary>
    public FMODDelayEvent[] sequence = [];

    double? enableTime;
    int playedIndex = -1;

    /// <summary>How a template writes them: "0.2 event:/ui/popup 0.6 event:/ui/coins".</summary>
    public string[] sounds
    {
        set => sequence = [.. value.Chunk(2).Select(static pair => new FMODDelayEvent(float.Parse(pair[0], System.Globalization.CultureInfo.InvariantCulture),
            Sounds.numberOf(pair[1])))];
    }

    protected override void onEnable()
    {
        playedIndex = -1;
        if (!BattleClock.isActive) enableTime = Time.real;
        else foreach (var sound in sequence) BattleClock.invoke(true, sound.time, dispatch, sound);
    }

    protected override void onDisable() => enableTime = null;

    protected override void onFrame()
    {
        if (enableTime is not { } start) return;
        for (int i = playedIndex + 1; i < sequence.Length; i++)
        {
            if (Time.real < start + sequence[i].time * 100 / speed) continue;
            playedIndex = i;
            dispatch(sequence[i]);
        }
    }

    static void dispatch(FMODDelayEvent sound) => AudioManager.playSound(sound.evt);
}
