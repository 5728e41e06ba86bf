/// <summary>A window at whose edge the newest of the chat goes by, with the number of messages that the player should not miss.</summary>
public abstract class ChatWindow : WindowBase
{
    [Part] WidgetChat chat;
    [Part] Button chatBtn;

    protected override void onAwake()
    {
        base.onAwake();
        chat.button = chatBtn;
    }

    public void initChat()
    {
        showNewChat();
        showImportantChat();
    }

    public virtual void showNewChat()
    {
        if (visiblity) chat.playLast();
    }

    public void showImportantChat() => chat.countImportant();
}
