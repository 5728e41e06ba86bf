namespace tests.sound;

public sealed class SoundsTest
{
    const string bank = """
        group music parameter=bgm_volume
        snapshot snapshot:/hush fade=0.1
          music volume=0
        sound event:/beep group=music volume=1
          sine pitch=a4 length=0.2
        instrument bell
          sine length=0.2
        music event:/tune group=music tempo=240 fade=0.1
          chords: C
          bell: 1 3 5 -
        """;

    sealed class Ear : IAudioOut
    {
        Action<Span<float>>? fill;
        readonly float[] pairs = new float[960];
        public void start(Action<Span<float>> from) => fill = from;
        /// <summary>The loudest sample of the next hundredth of a second.</summary>
        public float hear()
        {
            fill!(pairs);
            return pairs.Max(MathF.Abs);
        }
    }

    readonly TestHost host = new();
    readonly Loop loop;

    public SoundsTest()
    {
        loop = new(host);
        Assert.Null(Sounds.addBank(bank, "test.bank"));
    }

    void frame() => loop.frame(0.02);

    static float listen(Ear ear, Func<float, bool> until)
    {
        float loudness = 0;
        Patience.until(() => until(loudness = ear.hear()), static () => Thread.Sleep(1));
        return loudness;
    }

    [Fact]
    public void a_sound_plays_once_at_the_volume_of_its_group()
    {
        var ear = new Ear();
        host.audio = ear;
        frame();
        Sounds.once(Sounds.find("event:/beep"));
        float loud = listen(ear, l => l > 0);
        listen(ear, l => l == 0);
        frame();
        for (int i = 0; i < 4; i++) Sounds.once(Sounds.find("event:/beep"));
        Assert.InRange(listen(ear, l => l > 0), 0, loud * 1.5f);
        listen(ear, l => l == 0);
        Sounds.set("bgm_volume", 0.1f);
        frame();
        Sounds.once(Sounds.find("event:/beep"));
        Assert.InRange(listen(ear, l => l > 0), 0.0001f, loud / 4);
        Sounds.once(Guid.Empty);
        Assert.False(Sounds.make(Sounds.numberOf("event:/nothing")).valid);
    }

    [Fact]
    public void music_goes_round_until_it_fades_and_a_snapshot_hushes_it()
    {
        var ear = new Ear();
        host.audio = ear;
        frame();
        var tune = Sounds.make(Sounds.find("event:/tune"));
        tune.start();
        listen(ear, l => l > 0);
        for (int i = 0; i < 300; i++) ear.hear();
        Assert.True(tune.plays);
        var hush = Sounds.make(Sounds.find("snapshot:/hush"));
        hush.start();
        for (int i = 0; i < 10; i++) frame();
        listen(ear, l => l == 0);
        hush.stop(fade: false);
        frame();
        listen(ear, l => l > 0);
        tune.stop(fade: true);
        ear.hear();
        Assert.True(tune.plays);
        for (int i = 0; i < 12; i++) ear.hear();
        Assert.False(tune.plays);
    }

    [Theory]
    [InlineData("a4 - | - -", true)]
    [InlineData("a4 - | . .", false)]
    public void a_note_can_be_held_over_the_end_of_its_bar(string notes, bool sounds)
    {
        Assert.Null(Sounds.addBank($"group music\ninstrument hum\n  sine sustain=1 length=0.1\nmusic event:/held group=music tempo=60 beats=2 loop=no\n  chords: C C\n  hum step=4 room=0: {notes}", "held.bank"));
        var ear = new Ear();
        host.audio = ear;
        frame();
        Sounds.once(Sounds.find("event:/held"));
        listen(ear, l => l > 0);
        float loudest = 0;
        for (int i = 0; i < 350; i++)
        {
            float now = ear.hear();
            if (i > 250) loudest = Math.Max(loudest, now);
        }
        Assert.Equal(sounds, loudest > 0.01f);
    }

    [Fact]
    public void music_goes_on_where_it_left_off()
    {
        var ear = new Ear();
        host.audio = ear;
        frame();
        var tune = Sounds.make(Sounds.find("event:/tune"));
        tune.start();
        listen(ear, l => l > 0);
        // The first three quarters of the bar sound, the last one is nearly silent.
        for (int i = 0; i < 84; i++) ear.hear();
        tune.stop(fade: false);
        ear.hear();
        Assert.False(tune.plays);
        tune.start();
        Assert.InRange(listen(ear, l => l > 0), 0, 0.01f);
    }

    [Fact]
    public void music_that_waits_is_silent_and_misses_nothing()
    {
        var ear = new Ear();
        host.audio = ear;
        frame();
        var tune = Sounds.make(Sounds.find("event:/tune"));
        tune.start();
        listen(ear, l => l > 0.01f);
        tune.wait(true);
        for (int i = 0; i < 84; i++) ear.hear();
        Assert.Equal(0, ear.hear());
        tune.wait(false);
        for (int i = 0; i < 10; i++) ear.hear();
        Assert.InRange(ear.hear(), 0.01f, 1);
        tune.wait(true);
        ear.hear();
        tune.stop(fade: true);
        ear.hear();
        Assert.False(tune.plays);
    }

    [Fact]
    public async Task a_tune_stays_whole_whoever_comes_and_goes()
    {
        var reader = new BankReader("test.bank", []);
        reader.read(bank + "\nmusic event:/other group=music tempo=200\n  chords: G\n  bell: 5 3 1 5");
        SoundEvent tune = reader.events[^2], other = reader.events[^1];
        var alone = await listen(null);
        Assert.Contains(alone, static value => value > 0.1f);
        Assert.Equal(alone, await listen(other));

        // Twice round. The guests are silent, but the other tune is forgotten with each of its own, and computed anew for the next.
        async Task<float[]> listen(SoundEvent? guest)
        {
            tune.place = 0;
            await tune.prepare();
            var mixer = new Mixer();
            mixer.start(new(tune, 1));
            var heard = new float[Sample.rate * 4];
            Playing? last = null;
            for (int at = 0; at < heard.Length; at += Sample.rate / 5)
            {
                last?.stop(fade: false);
                if (guest != null)
                {
                    await guest.prepare();
                    mixer.start(last = new(guest, 1) { waits = true });
                    guest = guest == tune ? other : tune;
                }
                mixer.fill(heard.AsSpan(at, Sample.rate / 5));
            }
            return heard;
        }
    }

    [Fact]
    public void a_call_that_is_skipped_falls_silent()
    {
        Assert.Null(Sounds.addBank(File.ReadAllText(Path.Combine(Project.folder, "content/sounds/main.bank")), "main.bank"));
        var ear = new Ear();
        host.audio = ear;
        frame();
        Sounds.once(Sounds.find("event:/summon/rise"));
        listen(ear, l => l > 0.001f);
        Sounds.set("summon_skip", 1);
        for (int i = 0; i < 30; i++) ear.hear();
        Assert.Equal(0, ear.hear());
    }

    [Fact]
    public void without_a_device_a_sound_still_ends()
    {
        var beep = Sounds.make(Sounds.find("event:/beep"));
        beep.start();
        Patience.until(() => !beep.plays, () =>
        {
            frame();
            Thread.Sleep(1);
        });
    }

    [Theory]
    [InlineData("sound event:/a group=music\n  sinus pitch=a4", "x.bank(2): unknown wave 'sinus'")]
    [InlineData("sound event:/a group=music\n  sine pitsch=a4", "x.bank(2): unknown setting 'pitsch'")]
    [InlineData("sound event:/a group=musik\n  sine", "x.bank(1): unknown group 'musik'")]
    [InlineData("music event:/a group=music\n  chords: D/F# H", "x.bank(2): unknown chord 'H'")]
    [InlineData("instrument bell\n  sine\nmusic event:/a group=music\n  chords: C\n  bell: 1 x", "x.bank(3): unknown note 'x'")]
    public void a_mistake_in_a_bank_is_named_with_its_line(string text, string error) => Assert.Equal(error, Sounds.addBank(text, "x.bank"));

    [Fact]
    public void the_shipped_banks_have_no_mistakes()
    {
        foreach (string file in Directory.GetFiles(Path.Combine(Project.folder, "content/sounds"), "*.bank")) Assert.Null(Sounds.addBank(File.ReadAllText(file), file));
        Assert.True(Sounds.make(Sounds.find("event:/music/town")).valid);
    }
}
