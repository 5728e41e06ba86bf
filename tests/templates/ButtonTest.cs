namespace tests.templates;

public sealed class ButtonTest
{
    readonly TestClient t = new();

    public ButtonTest() => ContentFolder.load(Path.Combine(Project.folder, "content"));

    [Fact]
    public void a_button_gives_under_the_finger_and_springs_back()
    {
        _ = new Preview("login");
        var look = t.find("guestBtn").get<Fader>()!;
        t.run(0.5);
        Assert.Equal((1, 1), (look.zoom, look.light));
        t.drag("guestBtn", default, lift: false);
        Assert.Equal(0.94f, look.zoom, 0.001f);
        var at = t.find("guestBtn").toScreen(default);
        t.host.events.Enqueue(new(HostEventKind.pointerUp, at));
        float largest = 0;
        for (int i = 0; i < 30; i++)
        {
            t.run();
            largest = MathF.Max(largest, look.zoom);
        }
        Assert.True(largest > look.zoom);
        Assert.Equal(1.015f, look.zoom, 0.001f);
        t.host.events.Enqueue(new(HostEventKind.pointerMoved, default));
        t.run(0.5);
        Assert.Equal((1, 1), (look.zoom, look.light));
    }

    [Fact]
    public void a_tab_that_is_pressed_takes_over_from_its_neighbour()
    {
        Templates.load(new Dictionary<string, string>
        {
            ["window/a"] = "<canvas> <row at='center'> <radio id='a' look='tab' text='One' on='yes'/> <radio id='b' look='tab' text='Two'/> <toggle id='c'/> </row> </canvas>",
        });
        _ = new Preview("a");
        ButtonFace face(string id) => t.find(id).get<ButtonFace>()!;
        Text words(string id) => t.find(id).below<Text>().Single();
        var (quiet, loud) = (words("b").style, words("a").style);
        t.tap("b");
        t.tap("c");
        Assert.Equal((false, true, true), (face("a").on, face("b").on, face("c").on));
        Assert.Equal((quiet, loud), (words("a").style, words("b").style));
        face("c").disabled = true;
        t.tap("c");
        Assert.True(face("c").on);
    }
}
