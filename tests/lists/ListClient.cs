namespace tests.lists;

/// <summary>A test client whose templates have the game's controls.</summary>
public abstract class ListClient
{
    protected const string row = "<button look='plain' class='SampleRow' height='50'> <text id='label' text=''/> </button>";

    protected readonly TestClient t = new();

    protected ListClient()
    {
        ContentFolder.load(Path.Combine(Project.folder, "content"));
        InterfaceClasses.register();
        TemplateClasses.add(typeof(SampleRow));
        PrefabUtil.init();
        PrefabHelper.init();
        new Node("tweens").add<Tween>();
    }

    protected Box open(string xml)
    {
        Templates.load(new Dictionary<string, string> { ["panel/a"] = xml, ["renderer/row"] = row, ["renderer/cell"] = row.Replace("height='50'", "size='100'") });
        var template = Templates.find("panel/a")!;
        Assert.Empty(template.mistakes);
        return (Box)Templates.copy(template, t.canvas)!;
    }

    protected static List<object?> numbers(int count) => [.. Enumerable.Range(0, count).Select(i => (object)$"row {i}")];
}
