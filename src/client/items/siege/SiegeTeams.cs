using runtime.monster;

/// <summary>How rows of the siege show a team.</summary>
static class SiegeTeams
{
    /// <summary>The first monster leads, if what it knows helps in a siege.</summary>
    public static void show(DataListVirtual list, Monster?[] monsters)
    {
        list.fill(monsters);
        list.decorateAll("major", 0);
        if (monsters.ElementAtOrDefault(0) is { leaderEffect: { } effect } first && MonsterHelper.checkLeaderAffect(BATTLE_SCENE.SIEGE, effect.scope))
            list.decorate(first, "major", 1);
    }
}
