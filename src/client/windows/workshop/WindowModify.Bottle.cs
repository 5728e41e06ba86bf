/*
 * Shows what the materials add to the experience bottles, and plays the filling once the server
 * has answered. refreshBottleInfo draws the forecast. showPowerupBottle blocks the window, cuts
 * the gain into one clip per bottle and starts playExpList, which calls itself again through
 * onExpTweenEnd until the queue is empty and then lifts the block.
 */
using pb_monster;
using runtime.common;
using runtime.monster;

/// <summary>Experience can be kept in bottles. The bar shows how one after the other gets full.</summary>
public sealed partial class WindowModify
{
    const float EXP_TWEEN_SECOND = 0.5f, EXP_TWEEN_SECOND_QUICK = 0.2f;

    readonly Queue<ExpPlayData> playList = [];
    ExpPlayData? curExpPlayData;
    int expTweenId;

    void refreshBottleInfo()
    {
        showGroups(true, true, texts.expbottle_powerup_tip);
        fillBtn.disabled = false;
        // Whole bottles and what is left for the bar: with a capacity of 100, 250 experience makes
        // 2 bottles and a bar at 50%.
        var (full, rest) = Math.DivRem(calcMaterialExp() + (user.expBottle?.exp ?? 0), DBC.constants.expBottleCapacity);
        float share = rest / (float)DBC.constants.expBottleCapacity;
        setExpBar(share);
        expLabel.text = strutil.percentize((int)(share * 100), true, false);
        powerupCountLabel.text = $"+{full}";
        showBottles(user.expBottleCount, user.expBottleCount + full);
    }

    void showBottles(int count, int after) => showAttributes([new DisplayAttr(DISPLAY_TYPE.COUNT) { value = count, upgradeValue = after == count ? 0 : after }]);

    public void showPowerupBottle(S_POWERUP_BOTTLE message)
    {
        block(true);
        clearMaterials();
        refreshList();
        createExpData(message);
        playExpList();
    }

    void createExpData(S_POWERUP_BOTTLE message)
    {
        float capacity = DBC.constants.expBottleCapacity, from = message.Before.Exp / capacity;
        playList.Clear();
        // From 3 bottles and a half to 5 and a fifth: 0.5 to 1, 0 to 1, and then 0 to 0.2 from the
        // line below.
        for (int bottle = message.Before.Count; bottle < message.After.Count; bottle++, from = 0) playList.Enqueue(new() { startPct = from, endPct = 1, level = bottle });
        playList.Enqueue(new() { startPct = from, endPct = message.After.Exp / capacity, level = message.After.Count });
    }

    void playExpList()
    {
        if (!playList.TryDequeue(out curExpPlayData))
        {
            block(false);
            setBottleTarget();
            return;
        }
        // Scaled by the distance, so that a half-filled bar takes half the time. The quick pace
        // holds while at least two more clips wait.
        float seconds = (playList.Count > 1 ? EXP_TWEEN_SECOND_QUICK : EXP_TWEEN_SECOND) * (curExpPlayData.endPct - curExpPlayData.startPct);
        updateExpPercent(curExpPlayData.startPct);
        expTweenId = Tween.run(curExpPlayData.startPct, curExpPlayData.endPct, seconds, Ease.easeOutQuad, updateExpPercent, onExpTweenEnd);
    }

    void updateExpPercent(float share)
    {
        expBar.set(share);
        expLabel.text = strutil.percentize((int)Math.Round(share * 100), true, false);
    }

    void onExpTweenEnd()
    {
        // Has to come before playExpList, which stores the id of the next tween here.
        expTweenId = 0;
        if (expBar.complete) showBottles(curExpPlayData!.level + 1, curExpPlayData.level + 1);
        playExpList();
    }
}
