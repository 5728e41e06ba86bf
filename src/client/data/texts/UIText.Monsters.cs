namespace dbc;

/// <summary>The tabs of the windows about monsters, which are named by their keys.</summary>
public partial class UIText
{
    public string monsters_info, monsters_relics, monsters_skills, monsters_talents, mondetail_strength, mondetail_orders;
}
