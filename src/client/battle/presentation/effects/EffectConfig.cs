/// <summary>A play of lights and things. It follows the speed of the battle, and may end by itself.</summary>
[Templated]
public sealed class EffectConfig : Component
{
    /// <summary>Of all effects, in percent.</summary>
    public static int speed = 100;

    /// <summary>Off: it keeps its own pace, and only stands still with the battle.</summary>
    public bool speedScale = true;
    /// <summary>How long it lives; 0 for as long as its parts move.</summary>
    public float destroyTime;
    /// <summary>It ends by itself.</summary>
    public bool autoDestroy;

    [Part] public Node[]? chainLinks;

    Animator[] animators = [];
    SpaceSparkle[] particles = [];
    CodeEffect[] scripts = [];
    SoundEffect[] sounds = [];
    ChainConfig[] chains = [];
    int curSpeed = 100;
    float fspd = 1, curDuration;

    public float maxDuration { get; private set; }

    protected override void onAwake()
    {
        animators = [.. node.below<Animator>(hidden: true)];
        particles = [.. node.below<SpaceSparkle>(hidden: true)];
        scripts = [.. node.below<CodeEffect>(hidden: true)];
        sounds = [.. node.below<SoundEffect>(hidden: true)];
        chains = [.. node.below<ChainConfig>(hidden: true)];
        maxDuration = destroyTime > 0 ? destroyTime : animators.SelectMany(static a => a.clips).Select(static clip => clip.length)
            .Concat(particles.Select(static p => p.style == null ? 0 : p.style.duration + p.style.life.high)).Concat(chains.Select(static c => c.duration))
            .DefaultIfEmpty().Max();
    }

    public void play()
    {
        curDuration = 0;
        foreach (var animator in animators) animator.play(animator.clips[0].name);
        foreach (var particle in particles) (particle.enabled, particle.enabled) = (false, true);
        foreach (var script in scripts) script.play();
        foreach (var chain in chains) chain.play();
        foreach (var sound in sounds) sound.play();
    }

    public void stop()
    {
        foreach (var particle in particles) particle.enabled = false;
        foreach (var script in scripts) script.stop();
    }

    /// <summary>Some show how often they lie on a fighter.</summary>
    public void setStack(int count)
    {
        foreach (var script in scripts) script.setStack(count);
    }

    public void setSpeed(float value)
    {
        fspd = value;
        foreach (var animator in animators) animator.speed = value;
        foreach (var particle in particles) particle.speed = value;
        foreach (var script in scripts) script.setSpeed(value);
        foreach (var sound in sounds) sound.speed = value;
    }

    public void setSpeedScale(bool value)
    {
        speedScale = value;
        changeSpeed();
    }

    public void changeSpeed()
    {
        curSpeed = speed;
        setSpeed(speedScale ? speed / 100f : speed == 0 ? 0 : 1);
    }

    protected override void onFrame()
    {
        if (curSpeed != speed) changeSpeed();
        curDuration += Time.delta * fspd;
        if (autoDestroy && curDuration >= maxDuration) node.destroy();
    }
}
