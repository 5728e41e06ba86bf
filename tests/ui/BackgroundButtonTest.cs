using commdef;
using samples;

namespace tests.ui;

/// <summary>Battles go on behind the screen wherever the player looks.</summary>
public sealed class BackgroundButtonTest
{
    /// <summary>Such areas catch touches beside everything; they show nothing themselves.</summary>
    const float largest = 700;

    readonly TestHost host = new();
    Loop loop = null!;

    void run(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 1 / 30.0) loop.frame(1 / 30.0);
    }

    [Theory]
    [InlineData(LANGUAGE_TYPE.LANG_EN, 1920, 1080)]
    [InlineData(LANGUAGE_TYPE.LANG_CHS, 1728, 1080)]
    [InlineData(LANGUAGE_TYPE.LANG_AR, 1440, 1080)]
    public void its_button_covers_nothing_in_any_window(LANGUAGE_TYPE language, int width, int height)
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"), language.ToString()["LANG_".Length..].ToLowerInvariant());
        SampleGame.load(GameTables.content, language);
        host.size = new(width, height);
        var faults = new List<string>();
        foreach (var sample in SampleView.all.Values)
        {
            Loop.reset();
            loop = new(host);
            sample.play();
            do run(0.5);
            while (Samples.steps > 0);
            AwayTeam.send();
            do run(0.3);
            while (Samples.steps > 0);
            if (!AwayTeam.button.shown) continue;
            var button = AwayTeam.button.areaOnScreen(AwayTeam.button.rect);
            foreach (var view in seen())
                foreach (var (name, area) in things(view))
                    if (!area.cut(button).empty) faults.Add($"{sample.name}: {name} lies under the button");
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults.Distinct()));
    }

    /// <summary>From the front as far as the view that has given the place: it covers or dims whatever lies behind it.</summary>
    static IEnumerable<ViewBase> seen()
    {
        foreach (var (id, row) in DBC.windows.Where(static row => View.isOpen(row.Key)).OrderBy(static row => View.getOpenedWindow(row.Key)!.stackIndex))
        {
            var window = View.getOpenedWindow(id)!;
            yield return window;
            if (window.backgroundPlace != null || row.isFullscreen) yield break;
        }
        foreach (var loader in LevelManager.loaders.Values)
            if (loader.canvas is { } canvas) yield return canvas;
    }

    static IEnumerable<(string, Area)> things(ViewBase view)
    {
        foreach (var text in view.node.below<Text>())
            if (text.text != "" && text.node.shown) yield return ($"'{text.text}'", cut(text.box, written(text)));
        foreach (var button in view.node.below<Button>())
            if (button.node is Box { shown: true, size: { X: < largest, Y: < largest } } box) yield return (box.path, cut(box, box.rect));
        // Somebody may say something at any moment.
        foreach (var news in view.node.below<WidgetChat>())
            if (news.node is Box { shown: true } box) yield return (box.path, box.areaOnScreen(box.rect));
    }

    /// <summary>Without what is scrolled away.</summary>
    static Area cut(Box box, Area area) => box.above<ScrollView>() is { view: var view } ? box.areaOnScreen(area).cut(view.areaOnScreen(view.rect)) : box.areaOnScreen(area);

    static Area written(Text text)
    {
        Vector2 size = text.lines.size, room = text.box.rect.size - size;
        return new(text.box.rect.x + room.X * text.align.X, text.box.rect.y + room.Y * text.align.Y, size.X, size.Y);
    }
}
