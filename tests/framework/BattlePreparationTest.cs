using dbc;
using pb_common;
using runtime.monster;

namespace tests.framework;

public sealed class BattlePreparationTest
{
    sealed class Service : module.ServiceBase
    {
        public override void start() { }
        public static string team(int[] monsters, AidInfo? aid) => string.Join(", ", parseFormation(new() { monsters = monsters }, aid).Select(tell));
        static string tell(FormationMonster m) => m.HasAidId ? $"{m.Position}: aid {m.AidId}" : $"{m.Position}: {m.MonsterId}";
        public static IEnumerable<string> items(MonsterTemplate of) => duplicatePreloadRemove(getMonsterPreloadItems(of)).Select(i => $"{i.type}/{i.name} x{i.count}");
    }

    [Fact]
    public void a_team_goes_to_the_server_without_gaps_and_with_its_lent_monster()
    {
        Assert.Equal("1: 11, 3: 12", Service.team([11, 0, 12, 0, 0], null));
        Runtime.aid = new() { dict = { [5] = new(0, 1, 1) { aidData = new(AID_TYPE.FRIEND, 5) } } };
        Assert.Equal("1: 11, 2: aid 5, 3: 12", Service.team([11, 9, 12], new() { position = 1, aidId = 5 }));
    }

    /// <summary>Two monsters that summon each other would otherwise be listed without end.</summary>
    [Fact]
    public void a_monster_brings_its_effects_and_whom_it_summons()
    {
        var family = new MonsterFamily { prefab = "imp", skillUri = "imp" };
        MonsterTemplate first = new() { id = 1, family = family, skills = [7] }, second = new() { id = 2, family = family, skills = [7] };
        (DBC.monsters, DBC.skills, DBC.skillResources) =
            (new() { [1] = first, [2] = second }, new() { [7] = new() { effect = "bite" } }, new() { [7] = new() { monsters = [1, 2, 0] } });
        string model = first.getPrefabName();
        string[] items = [.. Service.items(first)];
        Assert.Equal([$"character/{model} x1", "effect/imp x0", "skill/imp/bite_pure x1"], items);
    }
}
