using runtime.chat;

/// <summary>
/// The newest line of the chat. An ordinary one gives way to the next after a second; news and things that are shown stay
/// for five. What comes meanwhile is not kept but for the last.
/// </summary>
[Templated]
public sealed partial class WidgetChat : Component
{
    const double showing = 1, staying = 5, pause = 6;

    [Part] Animator anim;
    [Part] Box container;
    [Part] Button btn;

    Button? chatBtn;
    ChatMessage? nextMessage;
    bool animComplete = true, curImportant;
    double completeTime, hideTime, nextTime;

    protected override void onAwake()
    {
        btn.onClick = onOpenChat;
        btn.node.active = false;
    }

    /// <summary>The button that stands near it in many views: it counts what waits for an answer, and opens the chat too.</summary>
    public Button button
    {
        set
        {
            chatBtn = value;
            value.onClick = onChatClick;
        }
    }

    /// <summary>What nobody has shown yet. The first view that asks for it has it.</summary>
    public void playLast()
    {
        if (Runtime.chat?.getLast() is { } message) play(message);
    }

    public void countImportant()
    {
        if (chatBtn != null) chatBtn.hint = Runtime.chat?.importantCount() ?? 0;
    }

    void onChatClick()
    {
        chatBtn!.hint = 0;
        onOpenChat();
    }

    public void play(ChatMessage message)
    {
        nextMessage = message;
        checkNext();
    }

    public void checkNext()
    {
        if (!curImportant && animComplete) playNext();
    }

    void playNext()
    {
        if (nextMessage is not { } message) return;
        nextMessage = null;
        removePrevRenderer();
        show(message);
        animComplete = false;
        btn.node.active = true;
        anim.trigger(Trigger.Show);
        completeTime = Time.real + showing;
        hideTime = Time.real + staying;
        nextTime = Time.real + pause;
    }

    protected override void onFrame()
    {
        if (reached(ref completeTime))
        {
            animComplete = true;
            checkNext();
        }
        if (reached(ref hideTime))
        {
            curImportant = false;
            anim.trigger(Trigger.Hide);
        }
        if (!reached(ref nextTime)) return;
        // It takes no touches while there is nothing to be seen.
        btn.node.active = false;
        checkNext();
    }

    /// <summary>True once, when the time has come.</summary>
    static bool reached(ref double time)
    {
        if (time <= 0 || Time.real < time) return false;
        time = 0;
        return true;
    }

    protected override void onDisable()
    {
        removePrevRenderer();
        btn.node.active = false;
        completeTime = hideTime = nextTime = 0;
        (animComplete, curImportant) = (true, false);
    }

    void removePrevRenderer()
    {
        foreach (var row in container.children) row.destroy();
    }

    static void onOpenChat() => View.open(WINDOW_ID.CHAT);
}
