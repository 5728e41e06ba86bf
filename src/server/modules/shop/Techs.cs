using commdef;
using dbc;
using pb_common;
using server.game;

namespace server.modules.shop;

/// <summary>What a player has learned for glory and guild points. Some of it helps outside of battles too.</summary>
static class Techs
{
    public static int levelOf(IEnumerable<Tech> learned, int id) => learned.FirstOrDefault(tech => tech.Id == id)?.Level ?? 0;

    /// <summary>All that the player's techs of one kind bring together.</summary>
    public static int bonus(Player player, TECH_TYPE type)
    {
        var shops = player.get<pb_shop.S_INIT>();
        return sum(shops.ArenatechList, DBC.gloryTeches, DBC.techLevelGlory, type) + sum(shops.GuildtechList, DBC.guildTeches, DBC.techLevelGuild, type);
    }

    static int sum(IEnumerable<Tech> learned, Dictionary<int, TechTemplate> techs, Dictionary<int, Dictionary<int, TechEffect>> levels, TECH_TYPE type) =>
        learned.Select(tech => techs.TryGetValue(tech.Id, out var row) ? levels[row.effect].GetValueOrDefault(tech.Level) : null)
            .Where(step => step?.type == type).Sum(static step => step!.param);
}
