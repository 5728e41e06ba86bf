using commdef;
using samples;

namespace tests.ui;

public sealed class AnsweringTest
{
    /// <summary>What comes by itself waits until he is back from the duel.</summary>
    [Fact]
    public void who_chooses_for_a_live_duel_gets_at_once_what_he_himself_asks_for()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        SampleGame.load(GameTables.content, LANGUAGE_TYPE.LANG_EN);
        var t = new TestClient();
        SampleView.all["prerta"].play();
        do t.run(0.5);
        while (Samples.steps > 0);
        View.open(WINDOW_ID.NAME, new runtime.common.InputData());
        t.run(0.2);
        Assert.False(View.isOpen(WINDOW_ID.NAME));
        Input.released += static key => View.open(WINDOW_ID.NAME, new runtime.common.InputData());
        t.press(Key.enter);
        Assert.True(View.isOpen(WINDOW_ID.NAME));
    }

    [Fact]
    public void who_has_read_why_a_name_cannot_be_had_types_on()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        SampleGame.load(GameTables.content, LANGUAGE_TYPE.LANG_EN);
        var t = new TestClient();
        SampleView.all["name"].play();
        do t.run(0.5);
        while (Samples.steps > 0);
        t.run(0.5);
        string name = "";
        var asked = (runtime.common.InputData)View.getOpenedWindow(WINDOW_ID.NAME)!.initParam!;
        asked.closeAfterDone = false;
        asked.onYes = text =>
        {
            name = text;
            View.open(WINDOW_ID.ALERT, "No blanks, please.");
        };
        foreach (string more in (string[])[" of", " Moss"])
        {
            t.type(more);
            t.press(Key.enter);
            t.run(0.1);
            // Pressed twice, it closes nothing unread.
            t.press(Key.enter);
            t.run(0.5);
            Assert.True(View.isOpen(WINDOW_ID.ALERT));
            t.press(Key.enter);
            t.run(0.5);
            Assert.False(View.isOpen(WINDOW_ID.ALERT));
        }
        Assert.Equal("Aldemar of Moss", name);
    }
}
