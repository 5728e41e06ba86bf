using commdef;
using dbc;

/// <summary>What a quest of the fair brings.</summary>
public sealed class QuestRewardRenderer : ListItem
{
    [Part] Image iconImage;
    [Part] Text countLabel;

    public override void refresh()
    {
        if (data is not LoopeventQuestReward reward || reward.type == LOOPEVENT_QUEST_REWARD.LEQR_NONE) return;
        iconImage.sprite = ThingIcons.of(reward.type, reward.param);
        countLabel.text = ThingIcons.amount(reward.type, reward.count);
    }
}
