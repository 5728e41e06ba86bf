namespace engine;

/// <summary>
/// Small lights and scraps that fly over the interface. Styles without an end start by themselves, with their particles
/// already on the way; the others wait for <see cref="play"/>.
/// </summary>
public sealed class Sparkle : Graphic
{
    Swarm? swarm;

    public ParticleStyle? style
    {
        get => swarm?.style;
        set
        {
            if (style == value) return;
            swarm = value == null ? null : new(value);
            if (running) onEnable();
        }
    }

    /// <summary>How fast time passes for them; 0 holds them.</summary>
    public float speed { get; set; } = 1;

    public bool busy => swarm is { busy: true };

    [KeyFrame]
    public void play() => swarm?.play(box.rect);

    /// <summary>No new ones come; those that fly end their life.</summary>
    [KeyFrame]
    public void stop() => swarm?.stop();

    protected override void onEnable() => swarm?.begin(box.rect);
    protected override void onDisable() => swarm?.clear();

    protected override void onAnimate()
    {
        if (!busy) return;
        swarm!.move(Time.delta * Math.Max(0, speed), box.rect);
        redraw();
    }

    protected override void build(Quads into)
    {
        if (swarm is not { flying: > 0, sprite: not null }) return;
        var patch = into.art(swarm.sprite, new(swarm.style.size.high));
        for (int i = 0; i < swarm.flying; i++)
        {
            var (middle, right, color) = swarm[i];
            var up = new Vector2(-right.Y, right.X);
            into.add(patch, middle - right + up, middle - right - up, middle + right - up, middle + right + up, color, swarm.style.light);
        }
    }
}
