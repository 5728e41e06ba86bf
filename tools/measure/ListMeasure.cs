using System.Diagnostics;
using System.Globalization;
using pictures;

namespace measure;

/// <summary>A frame of a list of 10,000 rows that scrolls, beside one of 50, drawing left out.</summary>
static class ListMeasure
{
    const int frames = 600, rounds = 5;

    /// <summary>A row like many: a frame, a picture and three texts.</summary>
    const string row = """
        <row class="Row" look="row" height="76" align="middle"> <image id="icon" art="coin"/>
          <text id="nameLabel" grow="1"/> <text id="numberLabel" look="value"/> <text id="noteLabel" look="note"/> </row>
        """;

    public sealed class Row : ListItem
    {
        [Part] Text nameLabel = null!, numberLabel = null!, noteLabel = null!;
        [Part] Image icon = null!;

        public override void refresh()
        {
            (nameLabel.text, numberLabel.text) = ((string)data!, index.ToString(CultureInfo.InvariantCulture));
            noteLabel.text = index % 2 == 0 ? "even" : "odd";
            icon.sprite = Art.find(index % 3 == 0 ? "coin" : "gem");
        }
    }

    public static double run()
    {
        Views.load("en");
        InterfaceClasses.register();
        TemplateClasses.add(typeof(Row));
        Templates.load(new Dictionary<string, string>
        {
            ["renderer/row"] = row,
            ["panel/list"] = "<scroll look='well' size='900 800' at='center' pad='m'> <list id='list' row='renderer/row' gap='s'/> </scroll>",
        });
        // Taken in turns, so that what else the machine does harms both alike.
        var few = new List<double>();
        var many = new List<double>();
        var (fewRows, manyRows) = (0, 0);
        for (int i = 0; i < rounds; i++)
        {
            few.Add(frameOf(50, out fewRows));
            many.Add(frameOf(10_000, out manyRows));
        }
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"50 rows: {few.Min():0.000} ms, {fewRows} row objects; 10,000 rows: {many.Min():0.000} ms, {manyRows} row objects"));
        return manyRows > fewRows ? manyRows : many.Min() / few.Min();
    }

    /// <summary>The middle frame while the wheel turns down and up again.</summary>
    static double frameOf(int count, out int rows)
    {
        Loop.reset();
        PrefabUtil.init();
        var loop = new Loop(new BlankHost());
        var canvas = new Box("canvas");
        canvas.add<Canvas>();
        var view = Templates.copy(Templates.find("panel/list")!, canvas)!.get<ScrollView>()!;
        var list = view.node.below<DataListVirtual>().First();
        list.datas = [.. Enumerable.Range(0, count).Select(i => $"Row {i}")];
        list.refresh();
        float length = list.length * 84, way = 30 / length;
        var times = new double[frames];
        for (int i = -60; i < frames; i++)
        {
            view.position += new Vector2(0, i / 75 % 2 == 0 ? -way : way);
            long start = Stopwatch.GetTimestamp();
            loop.frame(1 / 60.0);
            if (i >= 0) times[i] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        rows = list.node.children.Count;
        Array.Sort(times);
        return times[frames / 2];
    }
}
