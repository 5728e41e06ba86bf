namespace engine;

/// <summary>
/// Small lights and scraps that fly over the interface. Styles without an end start by themselves, with their particles
/// already on the way; the others wait for <see cref="play"/>.
/// </summary>
public sealed class Sparkle : Graphic
{
    struct Particle
    {
        public Vector2 place, speed;
        public float age, life, size, turn, spin, phase;
        public Color tint;
    }

    // The same seed for all, so that stored pictures of a view stay the same.
    readonly Random random = new(7);
    ParticleStyle? shown;
    Particle[] particles = [];
    Sprite? sprite;
    int flying;
    float owed, left;

    public ParticleStyle? style
    {
        get => shown;
        set
        {
            if (shown == value) return;
            shown = value;
            (particles, flying, owed, left) = (new Particle[value?.most ?? 0], 0, 0, 0);
            sprite = value == null ? null : Art.find(value.art);
            if (running) onEnable();
        }
    }

    /// <summary>How fast time passes for them; 0 holds them.</summary>
    public float speed { get; set; } = 1;

    public bool busy => flying > 0 || left > 0;

    [KeyFrame]
    public void play()
    {
        if (shown == null) return;
        left = shown.duration > 0 ? shown.duration : float.PositiveInfinity;
        for (int i = 0; i < shown.burst; i++) add();
        if (shown.rate <= 0) left = 0;
    }

    /// <summary>No new ones come; those that fly end their life.</summary>
    [KeyFrame]
    public void stop() => left = 0;

    protected override void onEnable()
    {
        if (shown is not { rate: > 0, duration: 0 } || left > 0) return;
        play();
        for (float time = 0; time < shown.life.high; time += 0.1f) move(0.1f);
    }

    protected override void onDisable() => (flying, left) = (0, 0);

    protected override void onAnimate()
    {
        if (!busy) return;
        move(Time.delta * Math.Max(0, speed));
        redraw();
    }

    void move(float seconds)
    {
        if (left > 0)
        {
            owed += shown!.rate * MathF.Min(seconds, left);
            left -= seconds;
            for (; owed >= 1; owed--) add();
        }
        float kept = MathF.Max(0, 1 - shown!.drag * seconds);
        for (int i = 0; i < flying; i++)
        {
            ref var one = ref particles[i];
            one.age += seconds;
            if (one.age >= one.life)
            {
                one = particles[--flying];
                i--;
                continue;
            }
            one.speed = one.speed * kept - new Vector2(0, shown.fall * seconds);
            one.place += one.speed * seconds;
            one.turn += one.spin * seconds;
        }
    }

    void add()
    {
        if (flying == particles.Length || shown == null) return;
        var area = box.rect;
        (float sine, float cosine) = MathF.SinCos(shown.angle.pick(random) * MathF.PI / 180);
        particles[flying++] = new()
        {
            place = new(area.x + area.w * (shown.from.x + shown.from.w * random.NextSingle()), area.y + area.h * (shown.from.y + shown.from.h * random.NextSingle())),
            speed = new Vector2(cosine, sine) * shown.speed.pick(random),
            life = shown.life.pick(random),
            size = shown.size.pick(random),
            spin = shown.spin.pick(random) * MathF.PI / 180,
            turn = shown.spin.high != 0 ? random.NextSingle() * MathF.Tau : 0,
            phase = random.NextSingle() * MathF.Tau,
            tint = shown.tints[random.Next(shown.tints.Length)],
        };
    }

    protected override void build(Quads into)
    {
        if (flying == 0 || sprite == null) return;
        var patch = into.art(sprite, new(shown!.size.high));
        for (int i = 0; i < flying; i++)
        {
            ref readonly var one = ref particles[i];
            (float sine, float cosine) = MathF.SinCos(one.turn);
            Vector2 right = new Vector2(cosine, sine) * one.size / 2, up = new(-right.Y, right.X);
            var middle = one.place + new Vector2(MathF.Sin(one.phase + one.age * 1.7f) * shown.sway, 0);
            into.add(patch, middle - right + up, middle - right - up, middle + right - up, middle + right + up, colorAt(one.age / one.life) * one.tint, shown.light);
        }
    }

    Color colorAt(float age)
    {
        var colors = shown!.colors;
        float at = age * (colors.Length - 1);
        int first = Math.Min((int)at, Math.Max(0, colors.Length - 2));
        return colors.Length == 1 ? colors[0] : Color.mix(colors[first], colors[first + 1], at - first);
    }
}
