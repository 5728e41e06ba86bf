namespace runtime.monster;

/// <summary>Who cannot be spared, and why.</summary>
public static class MonsterDuties
{
    static dbc.UIText texts => DBC.text;

    /// <summary>Null if it may be used up in the workshop.</summary>
    public static string? checkCanConsume(Monster monster) =>
        monster.isRep ? texts.monster_is_rep : checkNeed(monster)
            ?? (monster.mark >= 1 ? texts.cannot_select_by_mark : monster.inBattle ? texts.monster_in_battle : null);

    /// <summary>Null if it may leave the player just as it is.</summary>
    public static string? checkCanLeave(Monster monster) =>
        monster.mark != 0 ? texts.cannot_select_by_mark
        : monster.hasGear ? texts.cannot_select_by_rune
        : checkNeed(monster) ?? (monster.isRep ? texts.cannot_select_by_rep : monster.inBattle ? texts.monster_in_battle : null);

    /// <summary>A new build that was paid for goes with its monster.</summary>
    static string? checkNeed(Monster monster) =>
        Runtime.monster.pendingPhysique?.monsterId == monster.id ? texts.physique_pending_alert
        : monster.inArena ? texts.monster_in_arena_defense
        : monster.inAiarena ? texts.monster_in_aiarena_defense
        : monster.inGwar ? texts.monster_in_guild_defense
        : monster.inSiege ? texts.monster_in_siege_defense : null;
}
