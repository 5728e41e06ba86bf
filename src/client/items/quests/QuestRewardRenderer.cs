using runtime.common;
using runtime.user;

/// <summary>What a quest of the fair, of a festival or of a short event brings.</summary>
public sealed class QuestRewardRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Text countLabel;

    public override void refresh()
    {
        if (Reward.of(data) is { } reward)
        {
            if (Convert.ToInt32(reward.kind, System.Globalization.CultureInfo.InvariantCulture) == 0) return;
            (iconImage.sprite, countLabel.text) = (ThingIcons.of(reward.kind, reward.param), ThingIcons.amount(reward.kind, reward.count));
        }
        else if (data is UserCurrency points) (iconImage.sprite, countLabel.text) = (CurrencyTexts.icon(points.type, points.id), strutil.times(points.count));
    }
}
