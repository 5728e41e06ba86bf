using runtime.chat;

/// <summary>One thing that was said or told in the chat. The chat shows many, the ticker of the hall the newest.</summary>
[Templated]
public abstract class ChatBaseRenderer : Component
{
    /// <summary>It takes taps. In the ticker they belong to the ticker itself.</summary>
    public bool clickable { get => fader.input; set => fader.input = value; }

    Fader fader => node.get<Fader>() ?? node.add<Fader>();

    protected static string nameOf(Said said) => $"[{said.userName}]";

    protected static string after(string text, string age) => $"{text}{strutil.warp($" <size=25>({age})</size>", Config.color.chatTime)}";

    /// <summary>How long ago something from the past was.</summary>
    protected static string aged(string text, long time) => after(text, strutil.param(DBC.text.time_ago, timeutil.dayfmt(Runtime.time.utc - time)));

    /// <summary>The colour of a camp in the war; white without one.</summary>
    protected static Color colorOf(int campId) => Runtime.siege?.warInfo is { } war ? SiegeHelper.getRealColorByCamp(war.getCampType(campId)) : Color.white;
}
