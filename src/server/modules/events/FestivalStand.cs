using commdef;
using dbc;

namespace server.modules.events;

/// <summary>Who attacks a stand that has no end. Each wave is stronger than the one before.</summary>
static class FestivalStand
{
    const int count = 3, levelsAWave = 2, wavesToLeaders = 5, levelsAStar = 10;

    /// <summary>Two families of the day. On each fifth wave those come who lead them.</summary>
    public static List<Enemy> wave(int set, int wave)
    {
        int[] families = DBC.festivalSurvivalEnemySets[set].families;
        int level = Math.Min(levelsAWave * wave, DBC.monsterStars.Values.Max(static star => star.maxLevel)),
            star = Math.Clamp(1 + level / levelsAStar, 1, DBC.monsterStars.Keys.Max());
        Enemy enemy(int family, SCHOOL school, UNIT_TYPE type) =>
            new() { template = DBC.getCollectableByFamilyAndSchool(families[family], school)!.id, type = type, star = star, level = level };
        return wave % wavesToLeaders == 0
            ? [enemy(0, SCHOOL.SCH_LIGHT, UNIT_TYPE.UNIT_BOSS), enemy(1, SCHOOL.SCH_DARK, UNIT_TYPE.UNIT_BOSS)]
            : [.. Enumerable.Range(wave, count).Select(i => enemy(i % 2, SCHOOL.SCH_WATER + i % 3, UNIT_TYPE.UNIT_NORMAL))];
    }
}
