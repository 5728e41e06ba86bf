using runtime.quest;

/// <summary>The banner of a pass: how far the player is, and how many rewards wait.</summary>
[Templated]
public sealed class ChallengeBtn : Component
{
    [Part] public Button button;
    [Part] Text nameLabel, progressLabel;
    [Part] Box blockImage;

    public void setData(BattlepassVO pass)
    {
        nameLabel.text = pass.template.name;
        blockImage.active = !pass.isUnlock;
        button.hint = !pass.isUnlock ? 0 : pass.freeRewardCount + (pass.paymentActive ? pass.paymentRewardCount : 0);
        bool isAll = pass.isUnlock && pass.isAllComplete;
        progressLabel.text = isAll ? DBC.text.challenge_all_complete : $"({(pass.isUnlock ? pass.completeCount : 0)}/{pass.totalCount})";
        progressLabel.color = isAll ? Config.color.green : Config.color.golden;
    }
}
