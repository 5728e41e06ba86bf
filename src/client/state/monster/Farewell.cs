using commdef;
using dbc;

namespace runtime.monster;

/// <summary>What the player is asked before good monsters go for good, whatever he gets for them.</summary>
public static class Farewell
{
    const int goodBornStar = 4;

    /// <summary>Names those who were born with many stars or of a rare element, and those who have won many. Null if nobody would miss them.</summary>
    /// <param name="stored">Of those in the bank only the kind is known.</param>
    public static string? question(IReadOnlyCollection<Monster> monsters, IEnumerable<MonsterTemplate> stored)
    {
        var good = monsters.Select(static monster => monster.template).Concat(stored).Where(static template => template.defaultStar >= goodBornStar).ToList();
        var rare = good.Where(static template => template.defaultStar >= MonsterHelper.bestBornStar || template.school is SCHOOL.SCH_LIGHT or SCHOOL.SCH_DARK).Distinct().ToList();
        var grown = monsters.Where(static monster => monster.isFarGrown).ToList();
        string[] names = [.. rare.Except(grown.Select(static monster => monster.template))
            .Select(static template => strutil.warp(template.name, Config.color.getSchoolTextColor(template.school))), .. grown.Select(static monster => monster.farewellName)];
        return names.Length > 0 ? strutil.param(DBC.text.material_rare_confirm, string.Join(" ", names)) : good.Count > 0 ? DBC.text.nat4_material_confirm : null;
    }
}
