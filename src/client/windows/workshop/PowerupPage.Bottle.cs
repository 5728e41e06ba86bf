/*
 * Shows what filling bottles would bring, and plays the result as a row of bar movements. From the
 * counts before and after, createExpData queues one step for each bottle. Then playExpList takes a
 * step and starts its tween, whose end calls playExpList again until the queue is empty. The
 * workshop is blocked meanwhile, and expTweenId is 0 whenever no tween runs.
 */
using pb_monster;
using runtime.common;
using runtime.monster;

/// <summary>Experience can be kept in bottles. The bar shows how one after the other gets full.</summary>
public sealed partial class PowerupPage
{
    const float EXP_TWEEN_SECOND = 0.5f, EXP_TWEEN_SECOND_QUICK = 0.2f;

    readonly Queue<ExpPlayData> playList = [];
    ExpPlayData? curExpPlayData;
    int expTweenId;

    void refreshBottleInfo()
    {
        int capacity = DBC.constants.expBottleCapacity;
        // The started bottle counts too. With a capacity of 1000, 2300 new and 400 kept make 2
        // full bottles and 700 left, a bar at 0.7.
        var (full, rest) = Math.DivRem(calcMaterialExp() + (user.expBottle?.exp ?? 0), capacity);
        float share = rest / (float)capacity;
        workshop.showBar(share, strutil.percentize((int)(share * 100), true, false), full);
        workshop.showWords(texts.expbottle_powerup_tip);
        showBottles(user.expBottleCount, user.expBottleCount + full);
    }

    void showBottles(int count, int after) => workshop.showAttributes([new DisplayAttr(DISPLAY_TYPE.COUNT) { value = count, upgradeValue = after == count ? 0 : after }]);

    public void showPowerupBottle(S_POWERUP_BOTTLE message)
    {
        createExpData(message);
        playExpList();
    }

    void createExpData(S_POWERUP_BOTTLE message)
    {
        // The capacity is a float so that the division keeps its fraction.
        float capacity = DBC.constants.expBottleCapacity, from = message.Before.Exp / capacity;
        playList.Clear();
        // From 3 bottles and 0.4 to 5 bottles and 0.2 the steps are 0.4 to 1, 0 to 1 and 0 to 0.2;
        // only the first starts where the bar stood.
        for (int bottle = message.Before.Count; bottle < message.After.Count; bottle++, from = 0) playList.Enqueue(new() { startPct = from, endPct = 1, level = bottle });
        playList.Enqueue(new() { startPct = from, endPct = message.After.Exp / capacity, level = message.After.Count });
    }

    void playExpList()
    {
        if (!playList.TryDequeue(out curExpPlayData))
        {
            workshop.block(false);
            workshop.setBottleTarget();
            return;
        }
        // Each bottle anew: a whole row of them takes longer than any other show.
        workshop.block(true);
        // The step is already out of the queue, so this looks at those still waiting. With 2 more
        // to come, 0.4 to 1 takes 0.2 * 0.6 = 0.12 seconds.
        float seconds = (playList.Count > 1 ? EXP_TWEEN_SECOND_QUICK : EXP_TWEEN_SECOND) * (curExpPlayData.endPct - curExpPlayData.startPct);
        updateExpPercent(curExpPlayData.startPct);
        expTweenId = Tween.run(curExpPlayData.startPct, curExpPlayData.endPct, seconds, Ease.easeOutQuad, updateExpPercent, onExpTweenEnd);
    }

    void updateExpPercent(float share) => workshop.moveBar(share, strutil.percentize((int)Math.Round(share * 100), true, false));

    void onExpTweenEnd()
    {
        expTweenId = 0;
        // A step that reaches 1 has finished a bottle, so the count goes up; the last, partial one
        // leaves it.
        if (curExpPlayData!.endPct >= 1) showBottles(curExpPlayData.level + 1, curExpPlayData.level + 1);
        playExpList();
    }

    /// <summary>The player has turned to somebody else, to whom the bar belongs now.</summary>
    public void stopFilling()
    {
        // Without a running tween there is nothing to stop, and the block is left alone, as it may
        // belong to another show.
        if (expTweenId == 0) return;
        Tween.kill(expTweenId);
        expTweenId = 0;
        playList.Clear();
        workshop.block(false);
    }

    protected override void onRemoved()
    {
        // Otherwise the tween would go on calling into a page that has been removed.
        if (expTweenId != 0) Tween.kill(expTweenId);
    }
}
