/// <summary>The rewards for quiet duels, one after the other.</summary>
public sealed class WindowAiareward : WindowBase
{
    [Part] DataListVirtual rewardList;

    protected override void onOpen()
    {
        refreshReward();
        scrollToCurrent();
    }

    protected override void onClose() { }

    public void refreshReward()
    {
        rewardList.datas = Runtime.aiarena.rewards;
        rewardList.refresh();
    }

    public void scrollToCurrent() => rewardList.scrollTo(Math.Min(Runtime.aiarena.rewardData.number, rewardList.length - 1));
}
