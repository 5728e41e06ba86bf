/// <summary>A sound that comes some time after its effect has begun.</summary>
[Templated]
public sealed class SoundEffect : Component
{
    public Guid sound;
    public float delay;
    public float speed { get; set; } = 1;

    float remainTime;
    bool waiting;

    public void play() => (remainTime, waiting) = (delay, true);

    protected override void onFrame()
    {
        if (!waiting) return;
        // Counts real time times the speed that EffectConfig sets, so a speed of 0 holds the sound
        // back.
        remainTime -= Time.realDelta * speed;
        if (remainTime > 0) return;
        waiting = false;
        AudioManager.playBattleSound(sound);
    }

    /// <summary>
    /// A sound still waiting is dropped, not played later.
    /// </summary>
    protected override void onDisable() => waiting = false;
}
