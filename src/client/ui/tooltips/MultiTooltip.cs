using runtime.common;

/// <summary>Several things with their icons: the effects of a skill, the kinds that a monster belongs to.</summary>
public sealed class MultiTooltip : BaseTooltip
{
    [Part] DataList buffList;

    public override void setData(TooltipData data)
    {
        buffList.fill(data.items);
        base.setData(data);
    }
}
