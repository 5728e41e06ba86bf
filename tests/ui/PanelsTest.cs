namespace tests.ui;

public sealed class PanelsTest
{
    readonly TestClient t = new();
    static readonly List<string> heard = [];

    public sealed class PanelSample : PanelBase
    {
        protected override void onOpen()
        {
            heard.Add("open");
            invoke(0.3, () => heard.Add("own"));
        }
        protected override void onClose() => heard.Add("close");
    }

    readonly PanelSample panel;

    public PanelsTest()
    {
        heard.Clear();
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        TemplateClasses.add(typeof(PanelSample));
        Templates.load(new Dictionary<string, string>
        {
            ["panel/sample"] = "<panel class='PanelSample' size='400 200' at='center' motion='window' hit='yes' show='no'> <button id='closeBtn' at='top right'/> </panel>",
            ["panel/card"] = "<panel class='PanelSample' size='400 200' at='top 0 30'/>",
        });
        sys.init();
        new Node("clock").add<UIClock>();
        panel = Templates.copy(Templates.find("panel/sample")!, t.canvas)!.get<PanelSample>()!;
        t.run();
    }

    [Fact]
    public void a_panel_opens_over_its_dark_layer_and_closes_once()
    {
        var behind = new Box("behind", t.canvas);
        (panel.modal, panel.modalClose) = (true, true);
        panel.setParent(t.canvas);
        panel.popup();
        Assert.False(panel.completlyVisible);
        Assert.Equal(["behind", "panel-modal", "panel"], t.canvas.children.Select(child => child.name));
        t.run(0.6);
        Assert.True(panel.completlyVisible);
        t.host.events.Enqueue(new(HostEventKind.pointerDown, new(100, 100)));
        t.host.events.Enqueue(new(HostEventKind.pointerUp, new(100, 100)));
        t.run();
        Assert.Equal((false, 2), (panel.visible, t.canvas.children.Count));
        panel.show();
        t.run(0.1);
        t.tap("closeBtn");
        t.run(1);
        Assert.Equal(["open", "own", "close", "open", "close"], heard);
        Assert.True(behind.alive);
    }

    [Fact]
    public void a_panel_hangs_where_its_template_says()
    {
        var card = Templates.copy(Templates.find("panel/card")!, t.canvas)!.get<PanelSample>()!;
        card.setParent(t.canvas);
        t.run();
        Assert.Equal(410, card.node.localPosition.Y);
    }

    [Fact]
    public void a_panel_keeps_its_distance_from_a_side()
    {
        panel.setParent(t.canvas);
        panel.show();
        var box = (Box)panel.node;
        (panel.left, panel.top) = (20, 30);
        t.run();
        Assert.Equal((new Vector2(-940, 310), new Vector2(400, 200)), (new Vector2(box.localPosition.X, box.localPosition.Y) - box.size / 2, box.size));
        panel.right = 20;
        Assert.Equal(740, box.localPosition.X, 0.01f);
        panel.fullfill(10);
        Assert.Equal(new Vector2(1900, 1060), box.size);
    }
}
