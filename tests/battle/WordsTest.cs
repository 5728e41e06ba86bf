using commdef;
using samples;

namespace tests.battle;

/// <summary>What players read in a battle, and what it speaks of.</summary>
public sealed class WordsTest
{
    readonly TestHost host = new();

    public WordsTest()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        SampleGame.load(GameTables.content, LANGUAGE_TYPE.LANG_EN);
    }

    /// <summary>Its letters: lines are higher than these.</summary>
    static Area seen(BeatElement word)
    {
        var box = (Box)word.label.node;
        var line = box.areaOnScreen(box.rect);
        return line.grow(line.h * -0.15f);
    }

    /// <summary>Looks at all words until the last has gone, and tells how many there were at once.</summary>
    int read(Loop loop, Action? onFirst = null)
    {
        int most = 0;
        for (double passed = 0; passed < 20 && (most == 0 || BattleHelper.floatingLayer!.below<BeatElement>().Any()); passed += 1 / 30.0)
        {
            loop.frame(1 / 30.0);
            if (BattleHelper.floatingLayer is not { alive: true } layer) continue;
            // Neither coming up nor fading away.
            var words = layer.below<BeatElement>().Where(static word => word.isShown && word.node.localScale.X is > 0.99f and < 1.01f && word.node.get<Fader>() is { alpha: > 0.9f }).ToList();
            if (most == 0 && words.Count > 0) onFirst?.Invoke();
            most = Math.Max(most, words.Count);
            foreach (var word in words)
            {
                var place = seen(word);
                Assert.True(place.x >= 0 && place.right <= host.size.X && place.top <= host.size.Y, $"{word.label.text} is cut off.");
                foreach (var other in words)
                    Assert.True(word == other || place.cut(seen(other)).empty, $"{word.label.text} and {other.label.text} lie on top of each other.");
            }
        }
        return most;
    }

    /// <summary>While the camera moves towards somebody, as it does for great skills.</summary>
    [Theory]
    [InlineData(1920, 1080)]
    [InlineData(3440, 1440)]
    [InlineData(1280, 1024)]
    public void what_one_skill_does_to_a_whole_team_can_be_read(int width, int height)
    {
        host.size = new(width, height);
        var loop = new Loop(host);
        SampleView.all["battleWords"].play();
        int most = read(loop, static () => BattleHelper.terrain!.cameraFocusOn(BattleHelper.scene!.getRole(103)!.node.position, []));
        Assert.True(most >= 12, $"Only {most} words were seen at once.");
    }

    /// <summary>Enemies come one after the other, and the words of one who still grows would sink onto those beside him.</summary>
    [Fact]
    public void what_happens_as_a_battle_begins_can_be_read()
    {
        host.size = new(1920, 1080);
        var loop = new Loop(host);
        SampleView.all["field4"].play();
        for (int i = 0; i < 300 && Runtime.battle.frameQueues.Count == 0; i++) loop.frame(1 / 30.0);
        var frames = Runtime.battle.frameQueues[1].frames;
        var camps = frames.Find(static frame => frame.init != null)!.init!.data.camps;
        foreach (var frame in frames)
        {
            frame.init?.isRecover = false;
            frame.enter?.isRecover = false;
            frame.begin?.bubbles = [.. camps.ally.units.Concat(camps.enemy.units)
                .Select(static unit => pb_battle.Bubble.CreateBuilder().SetUnitId(unit.id).AddBuff(BUFF_TYPE.SPBUFF_DODGE).AddTriggerSpell(31).Build())];
        }
        Assert.Equal(16, read(loop));
    }

    [Fact]
    public void a_lesson_shines_on_its_subjects_also_in_a_window_of_another_size()
    {
        var loop = new Loop(host);
        void run(double seconds)
        {
            for (double passed = 0; passed < seconds; passed += 1 / 30.0) loop.frame(1 / 30.0);
        }
        static Vector2 middle(Box box) => box.toScreen(box.rect.center);
        SampleView.all["fightLesson"].play();
        do run(0.5);
        while (Samples.steps > 0);
        run(1);
        host.size = new(1280, 1024);
        run(0.5);
        var canvas = ((CanvasBattle)FramePlayer.canvas!).node;
        var rings = canvas.below<IntroMasker>().Single().node.children.OfType<Box>().Where(static box => box.shown && box.name == "borders").ToList();
        var subjects = canvas.below<UnitBar>().Select(static bar => bar.getAttrRect()).OfType<Box>().Select(middle).ToList();
        Assert.Equal(2, rings.Count);
        Assert.All(rings, ring => Assert.Contains(subjects, subject => Vector2.Distance(subject, middle(ring)) < 2));

        // Words over a monster rise to where the lesson's own stand.
        var masker = canvas.below<IntroMasker>().Single();
        var (room, words) = (((Box)masker.node).rect, (Box)masker.node.children.Single(static part => part.name == "continueObj"));
        foreach (float side in (float[])[-1, 1])
        {
            masker.hideSelf();
            masker.setDesc("A glancing hit");
            masker.show(0, side * (room.h / 2 - 100), 80);
            run(1);
            Assert.Equal(-side, Math.Sign(words.localPosition.Y));
        }

        // What is long stands out of its circle.
        var word = new Box("word", masker.node) { localPosition = new(words.rect.w / 2 + 150, room.h / 2 - 100, 0) };
        word.setSize(new(400, 60));
        masker.hideSelf();
        masker.setDesc("A glancing hit");
        masker.show(word.localPosition.X, word.localPosition.Y, 80, word);
        run(1);
        Assert.Equal(-1, Math.Sign(words.localPosition.Y));
    }
}
