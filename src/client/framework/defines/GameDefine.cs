/// <summary>
/// Holds fixed numbers that the rest of the program reads: divisors for amounts, and the limits for
/// monsters, runes, floors, waves and repeated battles. The divisors are floats so that whole
/// numbers keep their fraction: 12345 / WAN_F is 1.2345, not 1. Nothing here checks a limit; the
/// code that uses it must.
/// </summary>
public static class Constants { public const float HUNDRED_F = 100, WAN_F = 10000, MILLION_F = 1000000; }

/// <summary>The limits of the game.</summary>
public static class GameDefine
{
    public const float SCREEN_RATE_DIVISION = 1.777f;

    /// <summary>
    /// SpriteConfig.getEvolvemon has one arm for each star from 2 to 5, so a wider range needs a
    /// new arm and picture there.
    /// </summary>
    public const int EVOLVEMON_MIN_STAR = 2, EVOLVEMON_MAX_STAR = 5, MONSTER_MAX_NAT_STAR = 5, MONSTER_MAX_STAR = 6, MONSTER_MAX_LEVEL = 60;
    public const int RUNE_MAX_STAR = 5, RUNE_MAX_LEVEL = 15;
    public const int AI_SPELL_COUNT_MAX = 3, EXTRA_SPELL_NUMBER = 10;

    public const int SCENARIO_MAX_FLOOR = 7, DUNGEON_NORMAL_MAX_FLOOR = 10, DUNGEON_MAX_FLOOR = 11, ATTRDUNGEON_MAX_FLOOR = 10,
        RELIGEON_MAX_FLOOR = 10, TOWER_MAX_FLOOR = 100, DUNGEON_UNLOCK_WATER_FLOOR = 5;
    public const int SCENARIO_MAX_WAVE = 3, DUNGEON_MID_WAVE = 2, DUNGEON_MAX_WAVE = 4, ATTRGEON_MAX_WAVE = 3, SECRET_MAX_WAVE = 10,
        TOWER_MAX_WAVE = 3, RELIGEON_MID_WAVE = 2, RELIGEON_MAX_WAVE = 4, TAGTEAM_MAX_WAVE = 5, SURVIVAL_MAX_ENEMY = 5;

    public const int ENERGY_GAIN_THRESHOULD = 5, INVITATION_GAIN_THRESHOULD = 2;
    /// <summary>Seconds.</summary>
    public const int REPLAY_RETRIEVE_INTERVAL = 10, RTA_DATA_RETRIEVE_INTERVAL = 60;

    /// <summary>
    /// Equal to the largest entry of REPEAT_TIMES but not tied to it, so a change to one leaves the
    /// other as it was.
    /// </summary>
    public const int MAX_MULTI_TIMES = 20;
    /// <summary>The counts offered for repeated battles.</summary>
    public static readonly int[] REPEAT_TIMES = [5, 10, 20];
}
