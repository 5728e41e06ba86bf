/// <summary>A row whose button shows that it is selected.</summary>
public abstract class ChoiceItem : ListItem
{
    protected override void updateSelect(bool value)
    {
        if (button != null) button.selected = value;
    }
}
