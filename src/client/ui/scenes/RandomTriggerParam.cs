/// <summary>Something happens once, some time after it is shown.</summary>
[Templated]
public sealed class RandomTriggerParam : Component
{
    public string triggerName = "";
    public float minTime;
    public int maxTime = 1;

    protected override void onEnable() => later(float.Lerp(minTime, maxTime, Random.Shared.NextSingle()), setTrigger);
    protected override void onDisable() => cancel(setTrigger);

    public void setTrigger() => node.below<Animator>().FirstOrDefault()?.trigger(triggerName);
}
