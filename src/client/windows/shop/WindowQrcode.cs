using runtime.payment;

/// <summary>A code for the camera of a phone. Where no phone can follow it, a touch does.</summary>
public sealed class WindowQrcode : WindowBase
{
    [Part] Image codeImage;
    [Part] Button codeBtn;

    protected override void onOpen()
    {
        if (initParam is not CodeMatrix code) return;
        codeImage.sprite = new BitSprite(code.width, code.height, (column, row) => code[column, row]);
        codeBtn.onClick = () => PayPage.open(code.text);
    }
}
