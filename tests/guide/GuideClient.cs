using dbc;

namespace tests.guide;

/// <summary>A beginner with one guide, in front of a window with two buttons.</summary>
public abstract class GuideClient
{
    protected readonly TestClient player = new();
    protected readonly List<int> saved = [];
    protected bool tapped;

    protected GuideClient()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        TemplateClasses.add(typeof(WindowSample));
        TemplateClasses.add(typeof(Tutorial));
        var files = new Dictionary<string, string>
        {
            ["window/sample"] = "<window class='WindowSample' frame='plain'> <button id='okBtn' size='300 100' at='center -300 100'/> <button id='closeBtn' size='200 80' at='top right 20 20'/> </window>",
            ["parts/plain"] = "<layer> <image art='dusk' at='fill'/> <slot/> </layer>",
            ["canvas/tutorial"] = "<canvas class='Tutorial'> <use part='guide_board'/> <use part='guide'/> </canvas>",
        };
        string folder = Path.Combine(Project.folder, "content", "templates");
        foreach (string name in (string[])["parts/guide", "parts/guide_board", "parts/arrows", "renderer/guide_objective", "component/desc_tooltip"])
            files[name] = File.ReadAllText(Path.Combine(folder, name + ".xml"));
        Templates.load(files);

        sys.init();
        Setting.device = new();
        (Runtime.dataInited, Runtime.newbie) = (true, new());
        DBC.windows = new() { [WINDOW_ID.MONSTER] = new() { id = WINDOW_ID.MONSTER, prefab = "sample", canEsc = true } };
        DBC.guides = new() { [7] = new() { id = 7, name = "First steps", completions = [when(GUIDE_CONDITION.MONSTER_POWERUP_SUCCESS)] } };
        PrefabHelper.init();
        new Node("copies").add<PrefabHelper>();
        new Node("clock").add<UIClock>();
        new Node("views").add<View>();
        View.init();
        var canvas = Templates.copy(Templates.find("canvas/tutorial")!)!.get<Canvas>()!;
        (canvas.order, canvas.camera) = (1000, View.TOP_CAMERA);
        canvas.node.layer = View.uiLayer;
        GuideManager.guideBoard = canvas.node.below<GuideBoard>().Single();
        player.run();
        sys.listen(GuideEvent.SAVE_COMPLETE, (Action<int>)saved.Add);
    }

    protected static GuideTrigger when(GUIDE_CONDITION condition, int param = 0, bool isOrNot = true) => new() { condition = condition, param1 = param, isOrNot = isOrNot };

    /// <summary>Begins the guide in front of the open window.</summary>
    protected WindowSample begin(params GuideStep[] steps)
    {
        foreach (var step in steps) (step.guideId, step.windowId) = (7, WINDOW_ID.MONSTER);
        DBC.guideSteps = new() { [7] = [.. steps] };
        View.open(WINDOW_ID.MONSTER);
        player.run(0.5);
        var window = (WindowSample)View.getFirstWindow()!;
        window.okBtn.onClick = () => tapped = true;
        GuideManager.init();
        GuideManager.refresh();
        player.run();
        return window;
    }

    /// <summary>Touches the screen wherever that is, without asking whether something would answer.</summary>
    protected void touch(Vector2 at)
    {
        player.host.events.Enqueue(new(HostEventKind.pointerDown, at));
        player.run();
        player.host.events.Enqueue(new(HostEventKind.pointerUp, at));
        player.run();
        player.run();
    }
}

public sealed class WindowSample : WindowBase
{
    [Part] public Button okBtn = null!;

    public override Box? getGuideRect(GuideStep step) => step.element == GUIDE_ELEMENT.BTN_OK ? (Box)okBtn.node : null;
    protected override void onOpen() { }
}

[Templated]
public sealed class Tutorial : Component;
