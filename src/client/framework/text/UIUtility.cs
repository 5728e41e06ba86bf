/// <summary>Colours as numbers and as markup, and small steps with nodes.</summary>
public static class UIUtility
{
    public static Color RGBToColor(byte r, byte g, byte b) => new Color32(r, g, b);
    public static Color RGBAToColor(byte r, byte g, byte b, byte a) => new Color32(r, g, b, a);

    /// <summary>
    /// Red goes into the top byte and alpha into the lowest, so opaque red is 0xFF0000FF. A red of
    /// 128 or more sets the sign bit and makes the number negative; IntToColor takes it apart
    /// again.
    /// </summary>
    public static int ColorToInt(Color color)
    {
        var c = Color32.from(color);
        return c.r << 24 | c.g << 16 | c.b << 8 | c.a;
    }

    /// <summary>
    /// Each cast keeps the low eight bits of its shift, so the sign bits that &gt;&gt; draws in for
    /// a negative number fall away.
    /// </summary>
    public static Color IntToColor(int val) => new Color32((byte)(val >> 24), (byte)(val >> 16), (byte)(val >> 8), (byte)val);
    public static Color HexToColor(uint val) => IntToColor((int)val);

    public static string EncodeColor32(Color color) => ColorToInt(color).ToString("X8");
    /// <summary>
    /// The shift drops alpha and must be &gt;&gt;&gt;: with &gt;&gt; the sign would come along, and
    /// opaque red would give FFFF0000 instead of FF0000.
    /// </summary>
    public static string EncodeColor24(Color color) => (ColorToInt(color) >>> 8).ToString("X6");

    /// <summary>
    /// Takes the digits with or without the leading #, and does not check them.
    /// </summary>
    public static string EncodeColor(string c, string s) => $"<color={(c.StartsWith('#') ? "" : "#")}{c}>{s}</color>";
    public static string EncodeColor(Color c, string s) => EncodeColor(EncodeColor32(c), s);
    public static string EncodeColor(byte r, byte g, byte b, string s) => EncodeColor(r, g, b, 255, s);
    public static string EncodeColor(byte r, byte g, byte b, byte a, string s) => EncodeColor(RGBAToColor(r, g, b, a), s);

    public static string EncodeColorNSize(byte r, byte g, byte b, int size, string s) => EncodeColorNSize(r, g, b, 255, size, s);
    public static string EncodeColorNSize(byte r, byte g, byte b, byte a, int size, string s) => $"<size={size}>{EncodeColor(r, g, b, a, s)}</size>";

    public static void SetActive(Node go, bool value) => go.active = value;

    public static void SetLayer(Node go, string layer)
    {
        go.layer = layer;
        foreach (var child in go.children) SetLayer(child, layer);
    }

    /// <summary>The first of this name anywhere below, branch after branch.</summary>
    public static Node? FindChild(Node parent, string name)
    {
        // A match deep in an earlier branch wins over a direct child further on; the parent itself
        // is not tested.
        foreach (var child in parent.children)
            if (child.name == name) return child;
            else if (FindChild(child, name) is { } deeper) return deeper;
        return null;
    }

    public static T GetOrAddComponent<T>(Node go) where T : Component, new() => go.get<T>() ?? go.add<T>();
}
