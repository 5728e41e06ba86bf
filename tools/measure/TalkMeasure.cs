/*
 * Opens the chat for 20 and for 500 lines, three times in turns, and times frames while it is
 * scrolled and while lines are added. framesOf gives the medians of one opened room. run keeps the
 * quickest round of each and returns the larger of the two ratios, so 1 means that a long talk
 * costs no more than a short one.
 */
using System.Diagnostics;
using System.Globalization;
using pictures;
using runtime.chat;

namespace measure;

/// <summary>A frame of a room of the chat in which 500 lines were said, beside one with 20: while somebody reads up and down, and when a line is added.</summary>
static class TalkMeasure
{
    const int frames = 600, rounds = 3;

    public static double run()
    {
        Views.load("en");
        var (few, many) = (new List<(double reading, double adding)>(), new List<(double reading, double adding)>());
        for (int i = 0; i < rounds; i++)
        {
            few.Add(framesOf(20));
            many.Add(framesOf(500));
        }
        return Math.Max(compare("reading", static times => times.reading), compare("a new line", static times => times.adding));

        double compare(string what, Func<(double reading, double adding), double> time)
        {
            double short20 = few.Min(time), long500 = many.Min(time);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{what}: 20 lines: {short20:0.000} ms; 500 lines: {long500:0.000} ms"));
            return long500 / short20;
        }
    }

    static (double reading, double adding) framesOf(int count)
    {
        var loop = Views.open("chatWhisper", new BlankHost());
        for (int i = 0; i < 60; i++) loop.frame(1 / 60.0);
        var room = View.getOpenedWindow(WINDOW_ID.CHAT)!.node.below<ChatPage>().First();
        for (int i = 0; i < count; i++) say(i);
        var scroll = room.node.below<ScrollView>().First();
        double reading = median(i => scroll.position += new Vector2(0, (i / 75 % 2 == 0 ? 8f : -8f) / (count * 98)), frames);
        scroll.position = default;
        // The 20 untimed turns add lines too, so 80 are said here: the rooms end with 100 and 580.
        return (reading, median(say, 60));

        void say(int i) => room.add(new ChannelMessage(2, "Maren", $"Line {i}: the kettle is on, and there is room by the fire for everybody who likes long evenings."));

        double median(Action<int> change, int frames)
        {
            var times = new double[frames];
            // Turns below zero run in full but are not recorded, which keeps the first frames
            // after a change of scene out of the median.
            for (int i = -20; i < frames; i++)
            {
                long start = Stopwatch.GetTimestamp();
                change(i);
                loop.frame(1 / 60.0);
                if (i >= 0) times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            }
            Array.Sort(times);
            return times[frames / 2];
        }
    }
}
