using runtime.common;

/// <summary>How the player has done in the seasons of a contest.</summary>
public sealed class HistoryTooltip : BaseTooltip
{
    [Part] DataList list;

    public void setData(List<PvpHistory> seasons, TOOLTIP_POSITION position)
    {
        setArrow(position);
        list.fill(seasons);
    }
}
