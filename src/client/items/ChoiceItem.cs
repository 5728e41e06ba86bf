/// <summary>A row whose button shows that it is selected.</summary>
[Templated(on = typeof(Button))]
public abstract class ChoiceItem : ListItem
{
    protected override void updateSelect(bool value) => button!.selected = value;
}
