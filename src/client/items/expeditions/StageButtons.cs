using commdef;
using dbc;
using pb_continuous;
using runtime.user;

/// <summary>What the buttons of all stages do.</summary>
static class StageButtons
{
    /// <summary>While battles repeat by themselves, no other one can be prepared.</summary>
    public static bool isBusy => Runtime.continuous?.isRunning == true;

    public static void explainBusy()
    {
        if (!offerResults()) View.alert(DBC.text.continuous_prevent_new_battle);
    }

    /// <summary>A team that is back only waits for somebody who looks at what it has found.</summary>
    public static bool offerResults()
    {
        if (Runtime.continuous is not { isBackgroundRunning: true, stopReason: not STOP_REASON.SR_NONE }) return false;
        View.confirm(DBC.text.continuous_results_first, Handler.make(static () => View.open(WINDOW_ID.BACKGROUND)));
        return true;
    }

    public static void open(WINDOW_ID window, object? stage)
    {
        if (isBusy) explainBusy();
        else if (stage != null) View.open(window, stage);
    }

    public static void showReward(TrainTemplate train)
    {
        switch (train.rewardType)
        {
            case TRAIN_REWARD.TRR_MONSTER: View.open(WINDOW_ID.MONSTER_BRIEF, train.rewardParam); break;
            case TRAIN_REWARD.TRR_SCROLL: showScroll(train.rewardParam, train.rewardCount); break;
            case TRAIN_REWARD.TRR_DIAMOND: View.open(WINDOW_ID.ITEMHELP, new UserCurrency { type = CURRENCY_TYPE.DIAMOND, count = train.rewardCount }); break;
        }
    }

    public static void showScroll(int id, int count) =>
        View.open(WINDOW_ID.ITEMHELP, new UserItem { type = USER_ITEM_TYPE.SCROLL, param = id, count = count });
}
