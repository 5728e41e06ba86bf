namespace tests.templates;

public sealed class LayoutTest
{
    readonly TestClient t = new();

    public LayoutTest() => ContentFolder.load(Path.Combine(Project.folder, "content"));

    Box open(string xml)
    {
        Templates.load(new Dictionary<string, string> { ["item/a"] = xml });
        var root = Templates.copy(Templates.find("item/a")!, t.canvas);
        Assert.NotNull(root);
        return (Box)root;
    }

    /// <summary>Each box with an id as "a left top width height", counted from the upper left corner of the root.</summary>
    static string places(Box root)
    {
        var corner = root.toScreen(new(root.rect.x, root.rect.top));
        var found = new List<string>();
        void visit(Node node)
        {
            if (node is Box { name: [var letter] } box && char.IsAsciiLetter(letter))
            {
                var at = box.toScreen(new(box.rect.x, box.rect.top)) - corner;
                found.Add($"{box.name} {(int)MathF.Round(at.X)} {(int)MathF.Round(-at.Y)} {box.size.X:0} {box.size.Y:0}");
            }
            foreach (var child in node.children) visit(child);
        }
        visit(root);
        return string.Join(", ", found);
    }

    [Theory]
    [InlineData("<row size='400 100' pad='10' gap='5'> <layer id='a' width='85'/> <layer id='b' grow='1'/> <layer id='c' grow='2'/> </row>",
        "a 10 10 85 80, b 100 10 95 80, c 200 10 190 80")]
    [InlineData("<row size='400 100' gap='4' align='right middle'> <image id='a' size='30'/> <image id='b' size='20 60'/> </row>",
        "a 346 35 30 30, b 380 20 20 60")]
    [InlineData("<col size='200 300' pad='20 10'> <image id='a'/> <row id='b' height='50'/> <layer id='c' grow='1'/> </col>",
        "a 80 10 40 40, b 20 50 160 50, c 20 100 160 190")]
    [InlineData("<grid size='320 200' cols='3' gap='10'> <image id='a'/> <layer id='b' height='60'/> <image id='c'/> <image id='d'/> </grid>",
        "a 0 0 100 60, b 110 0 100 60, c 220 0 100 60, d 0 70 100 40")]
    [InlineData("<grid size='250 200' cell='100 50' gap='10' align='center'> <image id='a'/> <image id='b'/> <image id='c'/> </grid>",
        "a 20 0 100 50, b 130 0 100 50, c 20 60 100 50")]
    [InlineData("""
        <layer size='400 200'> <image id='a' at='top right 20 16'/> <image id='b' at='center 0 40'/> <layer id='c' at='fill 24 8'/>
        <row id='d' height='30' at='bottom fill 10'/> <layer id='e' at='fill 1 2 3 4'/> </layer>
        """, "a 340 16 40 40, b 180 120 40 40, c 24 8 352 184, d 10 160 380 30, e 1 2 396 194")]
    [InlineData("<row size='300 40' gap='10'> <text text=''/> <image id='a'/> <image show='no'/> <image id='b'/> </row>", "a 0 0 40 40, b 50 0 40 40")]
    public void children_stand_where_the_template_says(string xml, string expected) => Assert.Equal(expected, places(open(xml)));

    [Fact]
    public void a_size_is_right_as_soon_as_a_text_has_changed()
    {
        var root = open("<row size='600 40' gap='10'> <text id='a' text='Go'/> <image id='b'/> </row>");
        Box words = t.find("a"), after = t.find("b");
        float before = words.size.X;
        words.get<Text>()!.text = "Go home now";
        Assert.True(words.rect.w > before * 3);
        Assert.Equal(words.size.X + 10 + 20, after.anchored.X, 0.01f);
        words.get<Text>()!.text = new string('m', 100);
        Assert.Equal(550, words.size.X, 0.01f);
        words.active = false;
        Assert.Equal(20, after.anchored.X, 0.01f);
        Assert.Equal(600, root.size.X);
    }

    [Fact]
    public void what_is_switched_on_in_something_hidden_has_its_places_when_that_is_shown()
    {
        var root = open("<layer size='200 60'> <layer id='bar' at='fill' show='no'> <image id='a' size='44' at='center'/> </layer> </layer>");
        t.run();
        t.canvas.active = false;
        root.children[0].active = true;
        t.canvas.active = true;
        Assert.Equal(new Vector2(44), t.find("a").size);
    }

    [Fact]
    public void what_code_has_moved_or_sized_stays_so()
    {
        open("<layer size='600 400'> <text id='a' text='Go' at='top left 20 20'/> <row id='r' at='bottom left'> <image id='b'/> <image id='c'/> </row> </layer>");
        Box words = t.find("a"), first = t.find("b"), row = t.find("r");
        words.anchored += new Vector2(50, 0);
        float left = words.anchored.X - words.size.X / 2;
        words.get<Text>()!.text = "Go home";
        Assert.Equal(left, words.anchored.X - words.size.X / 2, 0.01f);
        first.sizeDelta = new(100, 40);
        Assert.Equal((140, 100), (row.size.X, first.size.X));
    }

    [Fact]
    public void a_manual_group_is_laid_out_once_and_then_only_when_told()
    {
        open("<hgroup gap='10' at='left'> <image id='a'/> <image id='b'/> </hgroup>");
        Box first = t.find("a"), second = t.find("b");
        Assert.Equal(70, second.anchored.X);
        first.active = false;
        t.run();
        Assert.Equal(70, second.anchored.X);
        first.parent!.get<Layout>()!.layoutNow();
        Assert.Equal(20, second.anchored.X);
    }

    [Fact]
    public void a_list_scrolls_its_rows_behind_its_frame()
    {
        open("<scroll id='s' look='well' size='300 400'> <list id='l' gap='10'/> </scroll>");
        for (int i = 0; i < 20; i++) new Box($"row{i}", t.find("l")) { sizeDelta = new(100, 50) };
        Assert.Equal(20 * 60 - 10, t.find("l").size.Y);
        t.drag("s", new(0, 300));
        t.run(3);
        Assert.InRange(t.find("s").get<ScrollView>()!.position.Y, 0, 0.7f);
    }

    [Fact]
    public void nothing_is_laid_out_or_allocated_while_nothing_changes()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        _ = new Preview("mail");
        t.run(2);
        long before = GC.GetAllocatedBytesForCurrentThread();
        t.run(1);
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }
}
