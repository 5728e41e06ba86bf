namespace dbc;

/// <summary>Short names of what the windows about monsters show.</summary>
public partial class UIText
{
    public string monsters_info, monsters_relics, monsters_skills, monsters_talents, mondetail_strength, mondetail_orders, modify_talent_star, montainer_bag,
        montainer_bank, summon_rates, summon_luck, skillorder_empty;
}
