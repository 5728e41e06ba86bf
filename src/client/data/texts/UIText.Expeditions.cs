namespace dbc;

/// <summary>Of the windows around battles.</summary>
public partial class UIText
{
    public string expedition_stop, expedition_go_on, expedition_unknown, expedition_boss, expedition_minions, expedition_stages, expedition_strange;
}
