using commdef;

/// <summary>The numbers on the buttons. A record that is not there yet has nothing waiting.</summary>
public partial class CanvasHall
{
    public void checkAllHints()
    {
        checkQuestHint();
        checkMissionHint();
        checkMailHint();
        checkPaymentHint();
        checkEventHint();
        checkChallengeHint();
        checkWelfareHint();
        checkGuildHint();
        checkSocialHint();
    }

    static int one(bool? waits) => waits == true ? 1 : 0;

    public void checkQuestHint() => questBtn.hint = Runtime.quest?.weekly?.getCollectableCount() ?? 0;
    public void checkMissionHint() => missionBtn.hint = Runtime.quest?.mission.getCollectableCount() ?? 0;
    public void checkMailHint() => mailBtn.hint = (Runtime.mail?.letterCount() ?? 0) + (Runtime.loot?.getBoxCount() ?? 0);
    public void showNewChat()
    {
        if (visiblity) widgetChat.playLast();
    }

    public void showImportantChat() => widgetChat.countImportant();

    public void checkPaymentHint()
    {
        if (Runtime.payment is { } payment) paymentBtn.hint = one(payment.hasTodayGift()) + payment.newGoodsCount(PAYMENT_ITEM_TYPE.PIT_NONE);
    }

    public void checkEventHint() => eventBtn.hint = one(Runtime.loopevent?.hasQuestReward()) + one(Runtime.loopevent?.hasPointReward())
        + one(Runtime.flashevent?.hasReward()) + one(Runtime.festival?.hasReward());

    public void checkChallengeHint() => challengeBtn.hint = Runtime.quest?.battlepasses.Values.Where(static pass => pass.isUnlock)
        .Sum(static pass => pass.freeRewardCount + (pass.paymentActive ? pass.paymentRewardCount : 0)) ?? 0;

    public void checkWelfareHint() =>
        welfareBtn.hint = one(Runtime.reward?.getUnclaimedURLCount() > 0) + one(Runtime.welfare?.newCount() > 0) + one(Runtime.reward?.hasCheckinReward());

    public void checkGuildHint()
    {
        var guild = Runtime.guild;
        bool leads = guild?.getMember(Runtime.user.id) is { official: GUILD_OFFICIAL.GO_LEADER or GUILD_OFFICIAL.GO_VICE_LEADER };
        guildBtn.hint = guild is not { inGuild: true } ? 0
            : one(Runtime.gquest != null && (Runtime.gquest.hasReward() || Runtime.gquest.hasProgressReward())) + (leads ? guild.requesters.Count : 0);
    }

    public void checkSocialHint()
    {
        if (Runtime.social is not { } social) return;
        bool energy = Runtime.user.isNewbie() ? social.hasMenteeEnergy() : social.hasMentorEnergy();
        socialBtn.hint = social.friendRequests.Count + social.menteeRequests.Count + one(social.hasReward()) + one(energy);
    }
}
