namespace engine;

/// <summary>The particles of one kind on their way through a rectangle.</summary>
sealed class Swarm(ParticleStyle style)
{
    struct Particle
    {
        public Vector2 place, speed;
        public float age, life, size, turn, spin, phase;
        public int seed;
        public Color tint;
    }

    // The same seed for all, so that stored pictures of a view stay the same.
    readonly Random random = new(7);
    readonly Particle[] particles = new Particle[style.most];
    float owed, left;
    int born;

    public ParticleStyle style { get; } = style;
    public Sprite? sprite { get; } = Art.find(style.art);
    public int flying { get; private set; }
    public bool busy => flying > 0 || left > 0;

    public void play(Area area)
    {
        left = style.duration > 0 ? style.duration : float.PositiveInfinity;
        for (int i = 0; i < style.burst; i++) add(area);
        if (style.rate <= 0) left = 0;
    }

    /// <summary>Kinds without an end begin by themselves, with their particles already on the way.</summary>
    public void begin(Area area)
    {
        if (style is not { rate: > 0, duration: 0 } || left > 0) return;
        play(area);
        for (float time = 0; time < style.life.high; time += 0.1f) move(0.1f, area);
    }

    /// <summary>No new ones come; those that fly end their life.</summary>
    public void stop() => left = 0;

    public void clear() => (flying, left) = (0, 0);

    public void move(float seconds, Area area)
    {
        if (left > 0)
        {
            owed += style.rate * MathF.Min(seconds, left);
            left -= seconds;
            for (; owed >= 1; owed--) add(area);
        }
        float kept = MathF.Max(0, 1 - style.drag * seconds);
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
            one.speed = one.speed * kept - new Vector2(0, style.fall * seconds);
            one.place += one.speed * seconds;
            one.turn += one.spin * seconds;
        }
    }

    void add(Area area)
    {
        if (flying == particles.Length) return;
        (float sine, float cosine) = MathF.SinCos(style.angle.pick(random) * MathF.PI / 180);
        particles[flying++] = new()
        {
            place = new(area.x + area.w * (style.from.x + style.from.w * random.NextSingle()), area.y + area.h * (style.from.y + style.from.h * random.NextSingle())),
            speed = new Vector2(cosine, sine) * style.speed.pick(random),
            life = style.life.pick(random),
            size = style.size.pick(random),
            spin = style.spin.pick(random) * MathF.PI / 180,
            turn = style.spin.high != 0 ? random.NextSingle() * MathF.Tau : 0,
            phase = random.NextSingle() * MathF.Tau,
            seed = ++born,
            tint = style.tints[random.Next(style.tints.Length)],
        };
    }

    /// <summary>The number of a particle, unlike all others of its swarm, and the seconds that it has left.</summary>
    public (int seed, float remaining) fateOf(int index) => (particles[index].seed, particles[index].life - particles[index].age);

    public void put(int index, Vector2 place) => particles[index].place = place;

    /// <summary>Where one is now: its middle, the way from there to its right edge, and its colour.</summary>
    public (Vector2 middle, Vector2 right, Color color) this[int index]
    {
        get
        {
            ref readonly var one = ref particles[index];
            (float sine, float cosine) = MathF.SinCos(one.turn);
            return (one.place + new Vector2(MathF.Sin(one.phase + one.age * 1.7f) * style.sway, 0), new Vector2(cosine, sine) * one.size / 2,
                colorAt(one.age / one.life) * one.tint);
        }
    }

    Color colorAt(float age)
    {
        var colors = style.colors;
        float at = age * (colors.Length - 1);
        int first = Math.Min((int)at, Math.Max(0, colors.Length - 2));
        return colors.Length == 1 ? colors[0] : Color.mix(colors[first], colors[first + 1], at - first);
    }
}
