/// <summary>Tells young players when and how long they may play.</summary>
public sealed class WindowChild : WindowBase
{
    [Part] Button okBtn;

    protected override void onOpen() => okBtn.onClick = Close;
}
