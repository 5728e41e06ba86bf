using System.Globalization;
using System.Xml.Linq;

namespace engine;

/// <summary>
/// Shows a template with invented data, so that it can be judged and corrected before its class exists. The file
/// "preview/mail" names ids of "window/mail" and gives them values; elements in it fill parts, or add rows to lists.
/// </summary>
public sealed class Preview : IDisposable
{
    /// <summary>All copies that were made, with what they were made from.</summary>
    internal readonly List<(TemplateReader plan, Box[] made)> copies = [];
    /// <summary>Its data goes to every window that has such parts.</summary>
    const string common = "preview/common";
    const string windows = "window/", samples = "preview/";

    readonly Preview? below;
    string file = "";

    public Box? root { get; }

    /// <summary>Opens a window, or a view of another folder such as "component/tooltip", at the root of the scene, on a canvas if it brings none.</summary>
    public Preview(string name)
    {
        if (Templates.find(name.Contains('/') ? name : windows + name) is not { } template) return;
        file = samples + name;
        var data = Templates.file(file);
        // A dialog is judged above the window that it covers.
        if (data?.Attribute("over") is { } covered) below = new(covered.Value);
        Box? canvas = null;
        if (!template.plan.pieces[0].types.Contains(typeof(Canvas)))
        {
            canvas = new("canvas");
            canvas.add<Canvas>();
            canvas.layout = canvas.add<Overlay>();
        }
        root = copy(template, canvas);
        Screen.resized += match;
        match();
        if (root == null) return;
        if (data != null) fill(data, template.plan.scope, copies[0].made, root);
        file = common;
        if (Templates.file(common) is { } shared) fill(shared, template.plan.scope, copies[0].made, root);
    }

    /// <summary>Takes the view away at once.</summary>
    public void Dispose()
    {
        Screen.resized -= match;
        root?.above<Canvas>()?.node.end();
        below?.Dispose();
    }

    /// <summary>On screens less wide than 16 to 9 the whole width has to fit, on all others the height.</summary>
    void match()
    {
        if (root?.above<Canvas>() is { } canvas) canvas.match = Screen.size.X * 9 < Screen.size.Y * 16 ? 0 : 1;
    }

    /// <summary>All windows, and what else has sample data.</summary>
    public static IEnumerable<string> names => Templates.names.Where(static name => name.StartsWith(windows, StringComparison.Ordinal))
        .Select(static name => name[windows.Length..])
        .Concat(Templates.names.Where(static name => name.StartsWith(samples, StringComparison.Ordinal) && name.IndexOf('/', samples.Length) > 0)
            .Select(static name => name[samples.Length..]))
        .Order(StringComparer.Ordinal);

    Box? copy(Template template, Node? parent)
    {
        if (Templates.copy(template, parent, out var made) is not Box box) return null;
        copies.Add((template.plan, made));
        foreach (var piece in template.plan.pieces)
            if (piece.kind is "toggle" or "radio") made[piece.place].add(new SamplePress { radio = piece.kind == "radio" });
        return box;
    }

    void fill(XElement data, Scope scope, Box[] made, Box root)
    {
        foreach (var value in data.Attributes())
            if (value.Name == "on") turn(root, true);
            else if (value.Name != "row" && value.Name != "over" && find(data, scope, value.Name.LocalName) is { } piece) set(made[piece.place], value.Value);
        foreach (var e in data.Elements())
        {
            int number = e.ElementsBeforeSelf(e.Name).Count();
            if (find(e, scope, e.Name.LocalName, number) is not { } piece) continue;
            var box = made[piece.place];
            if (box.get<ButtonFace>() != null && e.Attribute("text") is { } label) box.below<Text>().First().text = label.Value;
            else if (piece.inside != null) fill(e, piece.inside, made, box);
            else if ((e.Attribute("row")?.Value ?? box.get<RowList>()?.row) is { } name && Templates.find(name) is { } row && copy(row, box) is { } added)
                fill(e, row.plan.scope, copies[^1].made, added);
        }
    }

    Piece? find(XElement data, Scope scope, string id, int number = 0)
    {
        if (scope.ids.TryGetValue(id, out var one) || scope.offered.TryGetValue(id, out one)) return one[0];
        if (scope.ids.TryGetValue(id + "[]", out var many) && number < many.Count) return many[number];
        if (file != common) Log.error(FileLine.of(file + ".xml", data).error($"{scope.file} has no id '{id}'{Guess.among(id, scope.ids.Keys)}").Message);
        return null;
    }

    static void turn(Box box, bool on)
    {
        if (box.get<ButtonFace>() is { } button) button.on = on;
        else if (box.get<Frame>() is { } frame) frame.on = on;
    }

    /// <summary>What a value means depends on the element: a text, a picture, a look, a number, a motion, or whether it can be seen.</summary>
    static void set(Box box, string value)
    {
        bool isNumber = float.TryParse(value, CultureInfo.InvariantCulture, out float number);
        if (value is "yes" or "no") box.active = value == "yes";
        else if (value == "on") turn(box, true);
        else if (box.get<Animator>() is { } moving && moving.has(value)) moving.play(value);
        else if (value == "disabled" && box.get<ButtonFace>() is { } button) button.disabled = true;
        else if (box.get<Text>() is { } text) text.text = value;
        else if (box.get<TextInput>() is { } field) field.text = value;
        else if (box.get<Image>() is { } image) image.sprite = Art.find(value);
        else if (isNumber && box.get<Bar>() is { } bar) bar.value = number;
        else if (isNumber && box.get<ScrollView>() is { } scroll) scroll.position = new(number);
        else if (isNumber) for (int i = 0; i < box.children.Count; i++) box.children[i].active = i < number;
        else if (box.get<Frame>() is { } frame) frame.look = Theme.look(value);
    }
}
