using System.Diagnostics;
using System.Globalization;
using pictures;
using runtime.chat;

namespace measure;

/// <summary>A frame of a room of the chat in which 500 lines were said, beside one with 20, while somebody reads up and down.</summary>
static class TalkMeasure
{
    const int frames = 600, rounds = 3;

    public static double run()
    {
        Views.load("en");
        var (few, many) = (new List<double>(), new List<double>());
        for (int i = 0; i < rounds; i++)
        {
            few.Add(frameOf(20));
            many.Add(frameOf(500));
        }
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"20 lines: {few.Min():0.000} ms; 500 lines: {many.Min():0.000} ms"));
        return many.Min() / few.Min();
    }

    static double frameOf(int count)
    {
        var loop = Views.open("chatWhisper", new BlankHost());
        for (int i = 0; i < 60; i++) loop.frame(1 / 60.0);
        var room = View.getOpenedWindow(WINDOW_ID.CHAT)!.node.below<ChatPage>().First();
        for (int i = 0; i < count; i++) room.add(new ChannelMessage(2, "Maren", $"Line {i}: the kettle is on, and there is room by the fire for everybody who likes long evenings."));
        var scroll = room.node.below<ScrollView>().First();
        var times = new double[frames];
        for (int i = -60; i < frames; i++)
        {
            scroll.position += new Vector2(0, (i / 75 % 2 == 0 ? 8f : -8f) / (count * 98));
            long start = Stopwatch.GetTimestamp();
            loop.frame(1 / 60.0);
            if (i >= 0) times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        Array.Sort(times);
        return times[frames / 2];
    }
}
