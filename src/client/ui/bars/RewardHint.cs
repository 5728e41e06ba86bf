/// <summary>Tells how many rewards wait; hides without any.</summary>
[Templated]
public sealed class RewardHint : Component
{
    [Part] Text countLabel;

    public void setCount(int count)
    {
        node.active = count > 0;
        if (count > 0) countLabel.text = strutil.hint_count(count);
    }
}
