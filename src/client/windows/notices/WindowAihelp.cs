/// <summary>How to reach the people behind the game. Their letters are read and written on phones only, so it says what else helps.</summary>
public sealed class WindowAihelp : WindowBase
{
    [Part] Button okBtn;

    protected override void onOpen()
    {
        AudioManager.setScale(0.5f);
        AIHelpManager.showAI();
        okBtn.onClick = Close;
    }

    protected override void onClose() => AudioManager.setScale(1);
}
