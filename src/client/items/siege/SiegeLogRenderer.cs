using runtime.siege;

/// <summary>A past siege with its three guilds.</summary>
public sealed class SiegeLogRenderer : ListItem
{
    [Part] DataListVirtual list;

    public override void refresh()
    {
        if (data is not WarSummary war) return;
        list.fill(war.guilds);
    }
}
