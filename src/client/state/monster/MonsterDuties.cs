namespace runtime.monster;

/// <summary>Who cannot be spared.</summary>
public static class MonsterDuties
{
    /// <summary>Why it must stay; null if it may be used up.</summary>
    public static string? checkCanConsume(Monster monster) =>
        monster.isRep ? DBC.text.monster_is_rep
        : monster.inArena ? DBC.text.monster_in_arena_defense
        : monster.inAiarena ? DBC.text.monster_in_aiarena_defense
        : monster.inGwar ? DBC.text.monster_in_guild_defense
        : monster.inSiege ? DBC.text.monster_in_siege_defense
        : monster.mark >= 1 ? DBC.text.cannot_select_by_mark
        : monster.inBattle ? DBC.text.monster_in_battle : null;
}
