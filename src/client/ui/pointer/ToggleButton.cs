/// <summary>Each click turns it on or off.</summary>
public sealed class ToggleButton : Button
{
    protected override void onClicked()
    {
        if (!disabled) selected = !selected;
        base.onClicked();
    }
}
