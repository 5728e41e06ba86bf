using dbc;

/// <summary>A day of a guest book. It shines while its reward waits.</summary>
public sealed class CheckinRenderer : VisitDay
{
    [Part] Node highlightBg, highlightObj;

    public override void refresh()
    {
        if (data is not CheckinReward reward) return;
        draw(reward.day, reward.rewardType, reward.rewardParam, reward.rewardCount);
        var book = Runtime.reward.getCheckin(reward.id);
        bool claimed = book?.dayClaimed(reward.day) == true;
        checkeIcon.active = claimed;
        highlightBg.active = highlightObj.active = !claimed && book?.day >= reward.day;
    }
}
