namespace dbc;

/// <summary>Of the windows for runes and relics.</summary>
public partial class UIText
{
    public string reinforce_powerup, inventory_stones, inventory_items, inventory_empty, inventory_none_fits, sell_n;
}
