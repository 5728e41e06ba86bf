namespace dbc;

/// <summary>What stands in the house of a guild, and in its wars.</summary>
public partial class UIText
{
    public string guild_house, guild_members, guild_errands, guild_door, guild_street, guild_knocked, guild_found, war_mark, war_unmark;
}
