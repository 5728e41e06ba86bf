/// <summary>Tells what was just won, and how much of it there is now.</summary>
[Templated]
public sealed class CurrencyPop : Component
{
    /// <summary>The part of its way that it goes in a second, at first.</summary>
    const float slide = 14;

    [Part] Image icon;
    [Part] Text countLabel, nameLabel, ownLabel;
    [Part] Animator anim;

    /// <summary>Where it slides to when others come below it.</summary>
    public float height { get; set; }

    protected override void onFrame()
    {
        var place = node.localPosition;
        if (place.Y != height) node.localPosition = place with { Y = float.Lerp(place.Y, height, MathF.Min(1, Time.delta * slide)) };
    }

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
