/// <summary>Tells what was just won, and how much of it there is now.</summary>
[Templated]
public sealed class CurrencyPop : Component
{
    [Part] Image icon;
    [Part] Text countLabel, nameLabel, ownLabel;
    [Part] Animator anim;

    public void show(POPITEM_TYPE type, int value, int param)
    {
        if (Winnings.describe(type, value, param) is { } won)
        {
            icon.sprite = won.icon;
            countLabel.text = won.count;
            nameLabel.text = won.name;
            nameLabel.color = won.color;
            ownLabel.text = won.own;
        }
        anim.trigger(Trigger.Pop);
    }
}
