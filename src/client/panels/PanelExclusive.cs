/// <summary>The chosen monsters of this week and of the weeks to come.</summary>
public sealed class PanelExclusive : PanelBase
{
    [Part] DataListVirtual list;

    public void refresh()
    {
        list.fill(Runtime.summon.exclusiveSummons);
    }
}
