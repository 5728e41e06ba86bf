/*
 * Turns an XML element into a Motion, one state for each child element. Each state gathers its
 * tracks from <move> and <pose>, and its calls from what is left. Seconds in the content become
 * parts of the state's length for value tracks, while calls keep seconds. Unknown names and
 * ill-fitting values end in a FormatException, and each element is read inside the tell of its own
 * FileLine.
 */
using System.Globalization;
using System.Xml.Linq;

namespace engine;

/// <summary>
/// Reads motions from content. Values stand one after the other and are spread evenly over the state, unless <c>at</c>
/// gives their seconds.
/// </summary>
public static class MotionReader
{
    /// <summary>
    /// Must stand above ofMove, which spreads these keys: static fields are set in the order of the
    /// text.
    /// </summary>
    static readonly Dictionary<string, Channel> channels = Enum.GetValues<Channel>().ToDictionary(c => c.ToString());
    static readonly string[] ofState = ["name", "length", "loop", "then", "next", "when", "phase", "speed"];
    static readonly string[] ofMove = [.. channels.Keys, "node", "pace", "at"], ofCall = ["at", "key", "method", "value", "optional", "sure"];

    /// <summary>Takes the states of an element; its own attributes, besides <c>otherwise</c>, belong to the caller.</summary>
    public static Motion read(string file, XElement e) => read(file, e, Art.colors);

    /// <summary>
    /// All states are read before the constructor of Motion looks up the names in then, next and
    /// otherwise, so a state may name a later one.
    /// </summary>
    internal static Motion read(string file, XElement e, Colors colors) => FileLine.of(file, e).tell(() =>
        new Motion([.. e.Elements().Select(s => FileLine.of(file, s).tell(() => state(file, s, colors)))], e.Attribute("otherwise")?.Value));

    static MotionState state(string file, XElement e, Colors colors)
    {
        if (e.Name != "state") throw new FormatException($"a motion consists of <state>, not <{e.Name}>");
        e.only(ofState);
        string? word(string name) => e.Attribute(name)?.Value;
        string own = word("name") ?? throw new FormatException("a state needs a name");
        float length = e.number("length", 0);
        // Whatever is neither move nor pose goes to call, which refuses unknown elements. OrderBy
        // is stable, so calls at the same time keep their order in the content.
        return new(own, length)
        {
            loop = word("loop") == "yes",
            then = words(word("then")),
            next = word("next"),
            when = word("when") is { } when ? condition(when) : null,
            phase = word("phase"),
            speed = word("speed"),
            tracks = [.. e.Elements("move").SelectMany(m => FileLine.of(file, m).tell(() => tracks(m, length, colors))), .. PoseTrack.read(file, e, length)],
            calls = [.. e.Elements().Where(c => c.Name != "move" && c.Name != "pose").Select(c => FileLine.of(file, c).tell(() => call(c, length))).OrderBy(c => c.at)],
        };
    }

    static string[] words(string? text) => text?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];

    /// <summary>"pressed" or "stance=2".</summary>
    static Condition condition(string text)
    {
        // "stance=2" is cut at 6 into "stance" and 2; "pressed" has no sign and takes the default
        // value 1 of Condition.
        int cut = text.IndexOf('=');
        if (cut < 0) return new(text);
        return float.TryParse(text.AsSpan(cut + 1), CultureInfo.InvariantCulture, out float value) ? new(text[..cut], value)
            : throw new FormatException($"'{text}' should compare with a number, as in 'stance=2'");
    }

    static List<Track> tracks(XElement e, float length, Colors colors)
    {
        e.only(ofMove);
        string node = e.Attribute("node")?.Value ?? "";
        string pace = e.Attribute("pace")?.Value ?? nameof(Pace.smooth);
        if (!Enum.TryParse(pace, out Pace way)) throw new FormatException($"there is no pace '{pace}'{Guess.among(pace, Enum.GetNames<Pace>())}");
        // With a length of 2, "0 0.5 2" becomes 0, 0.25 and 1. A length of 0 would divide by zero,
        // so each time becomes 1 there.
        float[]? times = e.numbers("at")?.Select(t => length > 0 ? t / length : 1).ToArray();
        var found = new List<Track>();
        foreach (var a in e.Attributes())
        {
            string name = a.Name.LocalName;
            // Passes over node, pace and at; each channel among the attributes gives a track of
            // its own with the same node and times.
            if (!channels.TryGetValue(name, out var channel)) continue;
            Vector4[] keys = channel == Channel.color ? [.. words(a.Value).Select(colors.get).Select(c => new Vector4(c.r, c.g, c.b, c.a))]
                : [.. e.numbers(name)!.Select(n => new Vector4(n))];
            // ValueTrack reads its last key and indexes times by key, so an empty or uneven list
            // would fail there.
            if (keys.Length == 0 || (times != null && times.Length != keys.Length)) throw new FormatException($"'{name}' needs a value for each time in 'at'");
            // The active channel jumps whatever pace says, so no values between two keys are
            // written.
            found.Add(new ValueTrack(node, channel, keys, channel == Channel.active ? Pace.jump : way, times));
        }
        return found;
    }

    /// <summary><c>key</c> is what an animation listener is told; <c>method</c> and <c>value</c> reach any other key-frame method.</summary>
    static KeyCall call(XElement e, float length)
    {
        if (e.Name != "call") throw new FormatException($"a state consists of <move>, <pose> and <call>, not <{e.Name}>");
        e.only(ofCall);
        // Without at, the call comes at the end of the state.
        float at = e.number("at", length);
        if (at > length) throw new FormatException($"the call at {at} comes after the end of the state");
        // If key is present, method and value are not read.
        var (method, value) = e.Attribute("key") is { } key ? ("onFrameEvent", key.Value)
            : (e.Attribute("method")?.Value ?? throw new FormatException("a call needs 'key' or 'method'"), e.Attribute("value")?.Value ?? "");
        return new(at, method, value) { optional = e.Attribute("optional") != null, sure = e.Attribute("sure") != null };
    }
}
