using runtime.chat;

/// <summary>One thing that was said or told in the chat. The chat shows many, the ticker of the hall the newest.</summary>
[Templated]
public abstract class ChatBaseRenderer : Component
{
    /// <summary>Of a bubble: that of others, and that of the player. The ticker has none.</summary>
    [Part] readonly Box? othersLook = null, ownLook = null;

    /// <summary>It takes taps. In the ticker they belong to the ticker itself.</summary>
    public bool clickable { get => fader.input; set => fader.input = value; }

    Fader fader => node.get<Fader>() ?? node.add<Fader>();

    /// <summary>The player's own words stand on the other side.</summary>
    protected void face(Said said)
    {
        if (node.get<Stack>() is not { vertical: true } column) return;
        bool own = said.userId == Runtime.user.id;
        column.align = new(own ? Side.end : Side.start);
        if (ownLook != null && othersLook != null) (ownLook.active, othersLook.active) = (own, !own);
    }

    protected static string nameOf(Said said) => $"[{said.userName}]";

    protected static string after(string text, string age) => $"{text}{strutil.warp($" <size=25>({age})</size>", Config.color.chatTime)}";

    /// <summary>How long ago something from the past was.</summary>
    protected static string aged(string text, long time) => after(text, strutil.param(DBC.text.time_ago, timeutil.dayfmt(Runtime.time.utc - time)));

    /// <summary>The colour of a camp in the war; white without one.</summary>
    protected static Color colorOf(int campId) => Runtime.siege?.warInfo is { } war ? SiegeHelper.getRealColorByCamp(war.getCampType(campId)) : Color.white;

    /// <summary>Who speaks can be looked at.</summary>
    protected static void showSpeaker(Speaking? said)
    {
        if (said == null) return;
        if (said.userId == Runtime.user.id) sys.dispatch(UserEvent.QUERY_BRIEF, said.userId);
        else View.open(WINDOW_ID.USERINFO, said);
    }
}
