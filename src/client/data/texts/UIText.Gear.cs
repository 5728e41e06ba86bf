namespace dbc;

/// <summary>Of the windows for runes and relics.</summary>
public partial class UIText
{
    public string reinforce_powerup, inventory_stones, inventory_items, inventory_empty, inventory_none_fits, sell_n, plan_name_taken, gearmark_title, manage_unchanged,
        craft_brew, craft_fuse, craft_farewell, craft_farewell_tip, craft_needs, craft_left, craft_barter;
}
