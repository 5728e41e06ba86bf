using runtime.aiarena;

/// <summary>The rewards for quiet duels, one after the other.</summary>
public sealed class WindowAiareward : WindowBase
{
    [Part] DataListVirtual rewardList;

    protected override void onAwake()
    {
        base.onAwake();
        rewardList.onItemClick = static row => View.open(WINDOW_ID.ITEMHELP, (row as AiarenaRewardVO)?.template);
    }

    protected override void onOpen()
    {
        refreshReward();
        scrollToCurrent();
    }

    public void refreshReward()
    {
        rewardList.fill(Runtime.aiarena.rewards);
    }

    public void scrollToCurrent() => rewardList.scrollTo(Math.Min(Runtime.aiarena.rewardData.number, rewardList.length - 1));
}
